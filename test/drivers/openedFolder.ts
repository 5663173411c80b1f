import type { DiagnosticsReport } from '#renderer/host/diagnosticLines.ts'
import type { FolderGit } from '#renderer/storage/folder/git/folderGit.ts'
import { memoryGit } from '#renderer/storage/folder/git/memoryGit.ts'
import type { DirectoryHandleLike } from '#renderer/storage/folder/handles/directoryHandle.ts'
import { IpcDirectoryHandle } from '#renderer/storage/folder/handles/hostDirectoryHandle.ts'
import { readingOnce } from '#renderer/storage/folder/handles/readCache.ts'
import { FolderHistory } from '#renderer/storage/folder/history/folderHistory.ts'
import type {
  FolderPlaces,
  FolderStamps,
  FolderSteps,
} from '#renderer/storage/folder/opening/folderOpening.ts'
import { storeInMemory } from '#renderer/storage/folder/opening/localStore.ts'
import { FolderImageRepository } from '#renderer/storage/folder/pictures/folderImageRepository.ts'
import { PictureStaging } from '#renderer/storage/folder/pictures/pictureStaging.ts'
import { FolderIndex } from '#renderer/storage/folder/scopes/folderIndexRepository.ts'
import { FolderScopeRepository } from '#renderer/storage/folder/scopes/folderScopeRepository.ts'
import { FolderScopes } from '#renderer/storage/folder/scopes/folderScopes.ts'
import { FolderSettingsRepository } from '#renderer/storage/folder/scopes/folderSettingsRepository.ts'
import { StepMemory } from '#renderer/storage/folder/scopes/stepMemory.ts'

import { desktopFolder } from './desktopFolder.ts'
import { grantedFolder } from './grantedFolder.ts'

/** What this machine remembers of a folder from one opening to the next. */
export const folderMemory = () => ({
  steps: storeInMemory<FolderSteps>(),
  places: storeInMemory<FolderPlaces>(),
  stamps: storeInMemory<FolderStamps>(),
})

/** The repositories of a folder as one opening has them, with what they report. */
export function openedFolder(
  root: DirectoryHandleLike,
  { steps, places, stamps } = folderMemory(),
  git: FolderGit = memoryGit(root),
) {
  const reports: DiagnosticsReport[] = []
  const tree = new FolderScopes(root, { report: (report) => reports.push(report) }, places, stamps)
  const staging = new PictureStaging()
  const history = new FolderHistory(tree, git)
  return {
    tree,
    reports,
    repositories: {
      scopes: new FolderScopeRepository(tree, new StepMemory(steps), staging, (moves) =>
        history.recordMoves(moves),
      ),
      images: new FolderImageRepository(tree, staging),
      index: new FolderIndex(tree),
      settings: new FolderSettingsRepository(tree),
      history,
    },
  }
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
