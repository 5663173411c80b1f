import type { Repositories } from '#renderer/model/repositories/repositories.ts'

import type { FolderGit } from '../git/folderGit.ts'
import { FolderHistory } from '../history/folderHistory.ts'
import { FolderPeopleRepository } from '../people/folderPeopleRepository.ts'
import { FolderImageRepository } from '../pictures/folderImageRepository.ts'
import { PictureStaging } from '../pictures/pictureStaging.ts'
import { FolderIndex } from '../scopes/folderIndexRepository.ts'
import { FolderScopeRepository } from '../scopes/folderScopeRepository.ts'
import type { FolderScopes } from '../scopes/folderScopes.ts'
import { FolderSettingsRepository } from '../scopes/folderSettingsRepository.ts'
import { StepMemory } from '../scopes/stepMemory.ts'
import type { FolderOpening } from './folderOpening.ts'
import { storeInMemory } from './localStore.ts'

/** All that is kept in a folder, seen through one tree of its scopes. */
export function folderRepositories(
  tree: FolderScopes,
  git: FolderGit,
  { steps = storeInMemory(), person }: Pick<FolderOpening, 'person' | 'steps'> = {},
): Repositories {
  const staging = new PictureStaging()
  const history = new FolderHistory(tree, git)
  return {
    scopes: new FolderScopeRepository(tree, new StepMemory(steps), staging, (...moved) =>
      history.recordMoves(...moved),
    ),
    index: new FolderIndex(tree),
    history,
    images: new FolderImageRepository(tree, staging),
    settings: new FolderSettingsRepository(tree, person),
    people: new FolderPeopleRepository(tree),
  }
}
