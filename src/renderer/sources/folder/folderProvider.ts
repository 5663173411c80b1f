import { desktopFiles } from '#renderer/host/bridge.ts'
import type { SourceProvider } from '#renderer/shell/sources/sourceProvider.ts'
import type { FolderOpening } from '#renderer/storage/folder/opening/folderOpening.ts'

import {
  chooseFolderOpening,
  loadFolderStorage,
  recentFolders,
  reopenFolder,
  resumeFolder,
} from './chooseFolder.ts'
import { chooseFolderDestination } from './chooseFolderDestination.ts'
import { FolderChrome } from './FolderChrome.tsx'
import { FolderPreferences } from './FolderPreferences.tsx'
import { FolderYourWork } from './FolderYourWork.tsx'
import { withoutWorkingDirectory, withWorkingDirectory } from './rememberedFolder.ts'
import { canChooseDirectory, forgetDirectory, rememberDirectory } from './rememberedHandle.ts'
import { unopenedFolder } from './unopenedFolder.ts'

const isDesktop = () => desktopFiles() !== undefined

export const FOLDER_SOURCE: SourceProvider<FolderOpening> = {
  kind: 'folder',
  labelKey: 'shell.sourceFolder',
  describeKey: 'shell.sourceTipFolder',
  whereKey: 'folder.where',
  riskKey: 'folder.risk',
  keepFailedKey: 'folder.keepFailed',
  refusedWordKey: 'folder.refusedWord',
  removeKey: 'picker.deleteBodyFolder',
  unreadableKey: 'folder.unreadableScope',
  connect: {
    labelKey: 'picker.chooseFolder',
    firstLabelKey: 'folder.choose',
    introKey: 'folder.body',
    failedKey: 'shell.folderNotOpened',
    hostMenu: true,
    open: chooseFolderOpening,
    possible: () => isDesktop() || canChooseDirectory(),
    // The desktop keeps work in a folder or nowhere; a tab keeps it by itself.
    required: isDesktop,
    offer: ({ source }) => (source.provider === 'folder' ? { labelKey: 'picker.changeFolder' } : undefined),
    resume: resumeFolder,
    async remember(preferences, { root, handle }) {
      unopenedFolder.say(undefined)
      if (!isDesktop()) await rememberDirectory(handle)
      return withWorkingDirectory(preferences, root)
    },
    async forget(preferences) {
      unopenedFolder.say(undefined)
      if (!isDesktop()) await forgetDirectory()
      return withoutWorkingDirectory(preferences)
    },
    recent: recentFolders,
    reopen: reopenFolder,
  },
  open: async (opening, base) => (await loadFolderStorage()).openFolder(opening, base),
  chrome: FolderChrome,
  yourWork: FolderYourWork,
  preferencesPanel: FolderPreferences,
  destination: chooseFolderDestination,
}
