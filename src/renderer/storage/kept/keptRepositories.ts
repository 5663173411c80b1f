import type { Repositories } from '#renderer/model/repositories/repositories.ts'

import { KeptHistory } from '../history/keptHistory.ts'
import type { TransactionalStore } from '../transactions/transactionalStore.ts'
import { KeptImages } from './keptImages.ts'
import { KeptIndex } from './keptIndex.ts'
import { KeptPeople } from './keptPeople.ts'
import { KeptScopes } from './keptScopes.ts'
import { KeptSettings } from './keptSettings.ts'
import { Source } from './source.ts'

/** The six repositories over one source. */
export function repositoriesOver(source: Source): Repositories {
  return {
    scopes: new KeptScopes(source),
    index: new KeptIndex(source),
    history: new KeptHistory(source),
    images: new KeptImages(source),
    settings: new KeptSettings(source),
    people: new KeptPeople(source),
  }
}

export function repositoriesIn(store: TransactionalStore, id: string, by: string) {
  return repositoriesOver(new Source(store, { id, by }))
}
