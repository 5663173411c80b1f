/*
 * Decides which files of a folder count for its history and lists them with size and time. The
 * rule is built from ".gitignore" and the paths kept already; it first steers the walk away from
 * whole folders and then sifts the files found. Contents are read only when `read` is called.
 */
import { isCopyBeside, isOutOfHistory } from '#shared/files/settingsFolder.ts'

import type { DirectoryHandleLike } from '../handles/directoryHandle.ts'
import { filesUnder, orAbsent, textAt } from '../handles/folderFiles.ts'
import { ignorePatterns, isIgnored } from './ignorePatterns.ts'

export interface WorkingFile {
  readonly path: string
  readonly size: number
  readonly lastModified: number
  read(): Promise<Uint8Array<ArrayBuffer>>
}

const NEVER_ENTERED: readonly string[] = ['.git', 'node_modules']
const LEFT_BY_DESKTOPS: readonly string[] = ['.DS_Store', 'Thumbs.db', 'desktop.ini']

/** The files of a folder that belong in its history; those in `kept` are there already, and stay. */
export async function workingIn(
  root: DirectoryHandleLike,
  kept: Iterable<string>,
): Promise<ReadonlyMap<string, WorkingFile>> {
  const rule = workingSetRule((await textAt(root, '.gitignore')) ?? '', kept)
  const found = await filesUnder(root, (name, within) =>
    rule.skipsFolder(within === '' ? name : `${within}/${name}`),
  )
  const files = await Promise.all(
    found
      .filter(({ path }) => !isOutOfHistory(path) && !rule.skipsFile(path))
      .map(async ({ path, handle }): Promise<WorkingFile[]> => {
        // A file that vanished since the folder was listed is left out; any other failure rejects
        // the whole list.
        const file = await orAbsent(handle.getFile())
        if (!file) return []
        // Asks the handle again when called, so the bytes can be newer than the size and time
        // beside them.
        const read = async () => new Uint8Array(await (await handle.getFile()).arrayBuffer())
        return [{ path, size: file.size, lastModified: file.lastModified, read }]
      }),
  )
  return new Map(files.flat().map((file) => [file.path, file]))
}

export function workingSetRule(gitignore: string, kept: Iterable<string>) {
  const patterns = ignorePatterns(gitignore)
  const keptFiles = new Set(kept)
  const keptFolders = new Set([...keptFiles].flatMap(foldersAbove))
  const isLeftOut = (folder: string) =>
    NEVER_ENTERED.includes(nameOf(folder)) || isIgnored(patterns, folder, true)

  return {
    // With "dist/" ignored and "dist/a.js" kept, "dist" is still entered so that the kept file is
    // found. Its neighbour "dist/b.js" is then dropped by `skipsFile`, through the folder above
    // it.
    skipsFolder: (path: string): boolean => isLeftOut(path) && !keptFolders.has(path),
    skipsFile: (path: string): boolean =>
      !keptFiles.has(path) &&
      (LEFT_BY_DESKTOPS.includes(nameOf(path)) ||
        isCopyBeside(path) ||
        isIgnored(patterns, path, false) ||
        foldersAbove(path).some(isLeftOut)),
  }
}

const nameOf = (path: string) => path.slice(path.lastIndexOf('/') + 1)

function foldersAbove(path: string): string[] {
  const segments = path.split('/')
  // "a/b/c.md" gives "a" and "a/b"; a file at the root gives none.
  return segments.slice(1).map((_, at) => segments.slice(0, at + 1).join('/'))
}
