import type { CarriedPeople, CarriedScope } from '#renderer/model/repositories/interchange.ts'
import { ROOT_SCOPE } from '#renderer/model/scopes/scopePaths.ts'

import { bringPeopleIntoFolder } from '../people/folderPeopleRepository.ts'
import { FileSystemScopeStore } from '../scopes/folderScopeStore.ts'
import type { FolderOpening } from './folderOpening.ts'

/** A folder to put whole scopes into without opening it. */
export async function destinationIn(opening: FolderOpening) {
  const store = new FileSystemScopeStore(opening.handle)
  const { children, diagrams, unreadable = [] } = await store.list()
  const isListed = children.length > 0 || diagrams > 0 || unreadable.length > 0
  return {
    name: opening.name,
    opening,
    occupied: isListed || (await store.load(ROOT_SCOPE)) !== undefined,
    async place(scopes: readonly CarriedScope[], carried?: CarriedPeople): Promise<void> {
      await store.saveTogether(scopes.map((scope) => ({ scope })))
      const { people = [], removed = [], distinct } = carried ?? {}
      await bringPeopleIntoFolder(opening.handle, people, removed, distinct)
    },
    read: (path: string) => store.load(path),
  }
}
