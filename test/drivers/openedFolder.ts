import type { DiagnosticsReport } from '#renderer/host/diagnosticLines.ts'
import type { FolderGit } from '#renderer/storage/folder/git/folderGit.ts'
import { memoryGit } from '#renderer/storage/folder/git/memoryGit.ts'
import type { DirectoryHandleLike } from '#renderer/storage/folder/handles/directoryHandle.ts'
import { IpcDirectoryHandle } from '#renderer/storage/folder/handles/hostDirectoryHandle.ts'
import { readingOnce } from '#renderer/storage/folder/handles/readCache.ts'
import type {
  BegunLanding,
  FolderPlaces,
  FolderStamps,
  FolderSteps,
} from '#renderer/storage/folder/opening/folderOpening.ts'
import { folderRepositories } from '#renderer/storage/folder/opening/folderRepositories.ts'
import { storeInMemory } from '#renderer/storage/folder/opening/localStore.ts'
import { FolderScopes } from '#renderer/storage/folder/scopes/folderScopes.ts'

import { desktopFolder } from './desktopFolder.ts'
import { grantedFolder } from './grantedFolder.ts'

/** What this machine remembers of a folder from one opening to the next. */
export const folderMemory = () => ({
  steps: storeInMemory<FolderSteps>(),
  places: storeInMemory<FolderPlaces>(),
  stamps: storeInMemory<FolderStamps>(),
  landing: storeInMemory<BegunLanding | undefined>(),
})

/** The repositories of a folder as one opening has them, with what they report. */
export function openedFolder(
  root: DirectoryHandleLike,
  { steps, places, stamps, landing } = folderMemory(),
  git: FolderGit = memoryGit(root),
) {
  const reports: DiagnosticsReport[] = []
  const tree = new FolderScopes(root, { report: (report) => reports.push(report) }, places, stamps, landing)
  return { tree, reports, repositories: folderRepositories(tree, git, { steps }) }
}

/** How a person's folder is reached. */
export const FOLDER_HOMES: readonly { home: string; reach(root: string): Promise<DirectoryHandleLike> }[] = [
  {
    home: 'on the desktop',
    reach: async (root) =>
      new IpcDirectoryHandle(readingOnce((await desktopFolder(root)).files).files, root, 'work'),
  },
  { home: 'in a tab', reach: async (root) => grantedFolder(root) },
]
