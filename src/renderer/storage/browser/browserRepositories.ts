import type { KeyValueStore } from '#renderer/host/browserStorage.ts'
import type { Repositories, ScopeRepository } from '#renderer/model/repositories/repositories.ts'
import { isRefused } from '#renderer/model/repositories/scopeWork.ts'
import { withApply } from '#renderer/model/repositories/withApply.ts'

import { repositoriesOver } from '../kept/keptRepositories.ts'
import { Source } from '../kept/source.ts'
import { type DatabaseAccess, IndexedDbStore, type Pressure } from '../transactions/indexedDbStore.ts'
import { type EarlierWords, type EarlierWork, bringingEarlier, earlierOf } from './earlierWork.ts'

/** What the rest of the page may ask of the database. */
export type DatabaseView = Pick<IndexedDbStore, 'keep' | 'onStanding' | 'persisted' | 'pressure' | 'standing'>

export interface BrowserRepositories {
  readonly repositories: Repositories
  readonly database: DatabaseView
  readonly earlier?: EarlierWork
}

const BROWSER_REPOSITORIES = 'browser storage'

/** The repositories in the browser's database, which takes over what earlier versions kept in its texts. */
export function browserRepositories(
  access: DatabaseAccess,
  {
    texts,
    name,
    by = 'this browser',
    earlier,
  }: {
    /** Where earlier versions kept work. */
    readonly texts?: KeyValueStore
    readonly name?: string
    /** The author in the history. */
    readonly by?: string | undefined
    readonly earlier?: EarlierWords | undefined
  } = {},
): BrowserRepositories {
  const database = new IndexedDbStore(access, name)
  const bring = texts && bringingEarlier(texts, earlier)
  const source = new Source(database, { id: BROWSER_REPOSITORIES, by, ...(bring && { bring }) })
  return {
    repositories: repositoriesOver(source),
    database,
    ...(texts && { earlier: earlierOf(source, texts, earlier) }),
  }
}

/**
 * The scopes with each landed write followed by a look at how full the storage is. After the first one the
 * browser is asked to keep this site's storage: not before, since it may put the question to the person.
 */
export function afterWrites(
  scopes: ScopeRepository,
  database: DatabaseView,
  heard: (fullness: Pressure) => void,
  notKept: (cause: unknown) => void,
): ScopeRepository {
  let hasAsked = false
  const look = async () => {
    const pressure = await database.pressure()
    if (pressure) heard(pressure)
  }
  return withApply(scopes, async (work) => {
    const answer = await scopes.apply(work)
    if (isRefused(answer)) return answer
    if (!hasAsked) {
      hasAsked = true
      database.keep().catch(notKept)
    }
    look().catch(() => undefined)
    return answer
  })
}
