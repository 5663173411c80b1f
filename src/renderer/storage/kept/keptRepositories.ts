import type { Repositories } from '#renderer/model/repositories/repositories.ts'

import { KeptHistory } from '../history/keptHistory.ts'
import type { TransactionalStore } from '../transactions/transactionalStore.ts'
import { KeptImages } from './keptImages.ts'
import { KeptIndex } from './keptIndex.ts'
import { KeptScopes } from './keptScopes.ts'
import { KeptSettings } from './keptSettings.ts'
import { Source } from './source.ts'

/** The repositories over one source; the register of people joins them here. */
export function repositoriesOver(source: Source): Omit<Repositories, 'people'> {
  return {
    scopes: new KeptScopes(source),
    index: new KeptIndex(source),
    history: new KeptHistory(source),
    images: new KeptImages(source),
    settings: new KeptSettings(source),
  }
}

export function repositoriesIn(store: TransactionalStore, id: string, by: string) {
  return repositoriesOver(new Source(store, { id, by }))
}
