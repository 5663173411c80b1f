import type { Repositories } from '#renderer/model/repositories/repositories.ts'
import { desktopFolder } from '#test/drivers/desktopFolder.ts'
import { grantedFolder } from '#test/drivers/grantedFolder.ts'
import { pageLocks } from '#test/drivers/pageLocks.ts'
import { storeContract, type StoreRepositories } from '#test/drivers/storeContract.ts'
import { temporaryFolder } from '#test/drivers/temporaryFolder.ts'

import type { DirectoryHandleLike } from '../handles/directoryHandle.ts'
import { IpcDirectoryHandle } from '../handles/hostDirectoryHandle.ts'
import { readingOnce } from '../handles/readCache.ts'
import { storeInMemory } from '../opening/localStore.ts'
import { FolderImageRepository } from '../pictures/folderImageRepository.ts'
import { PictureStaging } from '../pictures/pictureStaging.ts'
import { FolderIndex } from './folderIndexRepository.ts'
import { FolderScopeRepository } from './folderScopeRepository.ts'
import { FolderScopes } from './folderScopes.ts'
import { FolderSettingsRepository } from './folderSettingsRepository.ts'
import { StepMemory } from './stepMemory.ts'

const steps = storeInMemory({})

function repositoriesOf(root: DirectoryHandleLike): StoreRepositories {
  const tree = new FolderScopes(root, { report() {} })
  const staging = new PictureStaging()
  return {
    scopes: new FolderScopeRepository(tree, new StepMemory(steps), staging),
    images: new FolderImageRepository(tree, staging),
    index: new FolderIndex(tree),
    settings: new FolderSettingsRepository(tree),
    history: undefined as unknown as Repositories['history'],
  }
}

storeContract(
  'a folder on disk',
  async () => {
    pageLocks()
    const root = await temporaryFolder()
    const { files } = await desktopFolder(root)
    const open = () => repositoriesOf(new IpcDirectoryHandle(readingOnce(files).files, root, 'work'))
    return { repositories: open(), again: async () => open() }
  },
  { keepsHistory: false },
)

storeContract(
  'a folder that a browser granted',
  async () => {
    pageLocks()
    const root = await temporaryFolder()
    const open = () => repositoriesOf(grantedFolder(root))
    return { repositories: open(), again: async () => open() }
  },
  { keepsHistory: false },
)
