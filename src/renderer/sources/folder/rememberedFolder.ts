import type { StoredPreferences } from '#renderer/shell/preferences/storedPreferences.ts'
import { given } from '#shared/given.ts'

/** Lists of folders by their root. `migratedFolders` is what earlier versions read for `adoptedFolders`. */
type FolderList = 'adoptedFolders' | 'adoptingFolders' | 'declinedFolders' | 'migratedFolders'

export function readWorkingDirectory({ workingDirectory }: StoredPreferences): string | undefined {
  return typeof workingDirectory === 'string' && workingDirectory !== '' ? workingDirectory : undefined
}

/**
 * The last scope was one of the folder before. Whoever works in a folder goes on there at the next start, also where a
 * copy into it had once stopped.
 */
export function withWorkingDirectory(
  { lastScope: _scope, lastProject: _project, ...stored }: StoredPreferences,
  workingDirectory: string,
): StoredPreferences {
  const adoptingFolders = foldersWith(stored, 'adoptingFolders', workingDirectory, false)
  return given({ ...stored, workingDirectory, adoptingFolders })
}

export function withoutWorkingDirectory({
  workingDirectory: _folder,
  ...stored
}: StoredPreferences): StoredPreferences {
  return stored
}

export function readFolders(stored: StoredPreferences, list: FolderList): readonly string[] {
  const folders = stored[list]
  return Array.isArray(folders) ? folders.filter((root) => typeof root === 'string') : []
}

/** The list with the folder as its last, or without it; nothing in place of an empty list. */
export function foldersWith(
  stored: StoredPreferences,
  list: FolderList,
  root: string,
  isIn = true,
): readonly string[] | undefined {
  const others = readFolders(stored, list).filter((each) => each !== root)
  const next = isIn ? [...others, root] : others
  return next.length > 0 ? next : undefined
}

/** What is kept in the browser is copied into one folder only, and offered to none a second time. */
export function mayOfferAdoption(stored: StoredPreferences, root: string): boolean {
  return (
    readFolders(stored, 'adoptedFolders').length === 0 &&
    !readFolders(stored, 'declinedFolders').includes(root)
  )
}
