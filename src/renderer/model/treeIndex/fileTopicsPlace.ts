import { ensureScope } from '../repositories/changeScopes.ts'
import type { ScopeRepository } from '../repositories/repositories.ts'
import { TOPICS_PLACE } from './topics.ts'

/** Makes the scope under which topics are filed, where none stands there yet. */
export async function fileTopicsPlace(scopes: ScopeRepository, name: string): Promise<void> {
  await ensureScope(scopes, TOPICS_PLACE, { name, kind: 'domain' })
}
