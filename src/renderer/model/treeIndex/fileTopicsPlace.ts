import { ensureScope } from '../repositories/changeScopes.ts'
import type { ScopeRepository } from '../repositories/repositories.ts'
import { repositoryBeneath } from '../repositories/watchRepositories.ts'
import { TOPICS_PLACE } from './topics.ts'

/** Makes the scope under which topics are filed, where none stands there yet. */
export async function fileTopicsPlace(scopes: ScopeRepository, name: string): Promise<void> {
  // Another try of this write would make an empty place, without what is to be filed there.
  await ensureScope(repositoryBeneath(scopes), TOPICS_PLACE, { name, kind: 'domain' })
}
