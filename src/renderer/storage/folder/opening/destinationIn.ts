import { ROOT_SCOPE } from '#renderer/model/kinds/scopePaths.ts'
import type { BroughtIn, CarriedPeople, CarriedScope } from '#renderer/model/repositories/interchange.ts'
import { landedInPart } from '#renderer/model/repositories/landedInPart.ts'

import type { FolderSnapshot } from '../../folderFormat/folderSnapshot.ts'
import { bringPeopleIntoFolder } from '../people/folderPeopleRepository.ts'
import { FileSystemScopeStore } from '../scopes/folderScopeStore.ts'
import { declaredId, ID_KEY } from '../scopes/scopeIdentity.ts'
import type { FolderOpening, LandingStore } from './folderOpening.ts'

/** Another tab may keep the browser's database from answering. */
const ANSWERS_WITHIN_MS = 2000

/** A folder to put whole scopes into without opening it. */
export async function destinationIn(opening: FolderOpening) {
  const store = new FileSystemScopeStore(opening.handle, undefined, 'with', await freeLanding(opening))
  const { children, diagrams, unreadable = [] } = await store.list()
  const isListed = children.length > 0 || diagrams > 0 || unreadable.length > 0
  return {
    name: opening.name,
    opening,
    occupied: isListed || (await store.load(ROOT_SCOPE)) !== undefined,
    async place(scopes: readonly CarriedScope[], people: CarriedPeople = {}): Promise<BroughtIn> {
      const setAside = await store.saveTogether(
        await Promise.all(scopes.map(async (scope) => ({ scope: await asItself(store, scope) }))),
        { people },
      )
      try {
        await bringPeopleIntoFolder(opening.handle, people)
      } catch (cause) {
        throw landedInPart(cause)
      }
      return { setAside }
    },
    read: (path: string) => store.load(path),
  }
}

/** What a stop leaves half landed is finished when somebody opens the folder. An earlier one still waits for that. */
async function freeLanding({ landing }: FolderOpening): Promise<LandingStore | undefined> {
  const isFree = landing?.read().then(
    (begun) => begun === undefined,
    () => false,
  )
  const late = new Promise<boolean>((resolve) => setTimeout(() => resolve(false), ANSWERS_WITHIN_MS))
  return (await Promise.race([isFree, late])) ? landing : undefined
}

/** What is written over stays in the history of the scope that stood there, which goes by its identity. */
async function asItself(store: FileSystemScopeStore, scope: CarriedScope): Promise<FolderSnapshot> {
  const { carried = {} } = (await store.load(scope.path)) ?? {}
  const id = declaredId(carried)
  return id === undefined ? scope : { ...scope, carried: { [ID_KEY]: id } }
}
