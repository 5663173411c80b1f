import { desktopFiles } from '#renderer/host/bridge.ts'
import type { StoredPreferences } from '#renderer/shell/preferences/storedPreferences.ts'
import type { RecentSource } from '#renderer/shell/sources/sourceProvider.ts'
import type { FolderOpening } from '#renderer/storage/folder/opening/folderOpening.ts'

import { readFolders, readWorkingDirectory } from './rememberedFolder.ts'
import { canChooseDirectory, chooseDirectory, mayUse, rememberedDirectory } from './rememberedHandle.ts'
import { unopenedFolder } from './unopenedFolder.ts'

type Opened = Promise<FolderOpening | undefined>

export const loadFolderStorage = async () => (await import('./folderStorage.ts')).FOLDER_STORAGE

/** Asks the person for a folder; nothing where they chose none. */
export async function chooseFolderOpening(): Opened {
  const files = desktopFiles()
  if (files) {
    const chosen = await files.chooseDirectory()
    if (!chosen) return undefined
    return { ...(await loadFolderStorage()).desktopOpening(files, chosen), chosen: true }
  }
  const handle = canChooseDirectory() ? await chooseDirectory() : undefined
  return handle && { ...(await loadFolderStorage()).browserOpening(handle), chosen: true }
}

/** The folder of the page before; not one into which work was being copied when that page ended. */
export async function resumeFolder(preferences: StoredPreferences): Opened {
  const remembered = await rememberedFolder(preferences)
  if (!remembered || readFolders(preferences, 'adoptingFolders').includes(remembered.root)) return undefined
  if (!remembered.open) unopenedFolder.say(nameOf(remembered.root))
  return remembered.open?.()
}

interface RememberedFolder {
  readonly root: string
  /** Absent where the folder is away, or the browser would first ask whether this page may use it. */
  readonly open?: () => Opened
}

async function rememberedFolder(preferences: StoredPreferences): Promise<RememberedFolder | undefined> {
  const files = desktopFiles()
  if (!files) {
    const handle = canChooseDirectory() ? await rememberedDirectory() : undefined
    if (!handle) return undefined
    const open = async () => (await loadFolderStorage()).browserOpening(handle)
    return { root: handle.name, ...((await mayUse(handle)) && { open }) }
  }
  const root = readWorkingDirectory(preferences)
  if (root === undefined) return undefined
  const recent = (await files.recentDirectories()).find((folder) => folder.root === root)
  const open = recent && (async () => (await loadFolderStorage()).desktopOpening(files, recent))
  return { root, ...(open && { open }) }
}

/** Only the host remembers folders by their path. */
export async function reopenFolder(root: string): Opened {
  const files = desktopFiles()
  if (!files) return undefined
  const recent = (await files.recentDirectories()).find((folder) => folder.root === root)
  const { desktopOpening } = await loadFolderStorage()
  return { ...desktopOpening(files, recent ?? { root, name: nameOf(root) }), chosen: true }
}

export async function recentFolders(): Promise<readonly RecentSource[]> {
  const recent = (await desktopFiles()?.recentDirectories()) ?? []
  return recent.map(({ root, name }) => ({ key: root, label: name }))
}

const nameOf = (root: string) => root.split(/[/\\]/).findLast((name) => name !== '') ?? root
