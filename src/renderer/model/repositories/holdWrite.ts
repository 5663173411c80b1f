import type { HeldRefusal, NewRefusal } from '../refusedWrites/refusedWrites.ts'
import type { ScopeRepository } from './repositories.ts'
import { storeBehind } from './watchRepositories.ts'

/** Counts several reads and writes that belong together as one write under way, and gives back their outcome. */
export function holdWrite<Outcome>(scopes: ScopeRepository, write: Promise<Outcome>): Promise<Outcome> {
  return storeBehind(scopes)?.hold(write) ?? write
}

/** Runs once the held write lands on another try; never where none is held. */
export function whenLanded(repository: object, id: number | undefined, action: () => void): void {
  if (id !== undefined) storeBehind(repository)?.whenLanded(id, action)
}

export function handOverRefused(repository: object, refusals: readonly NewRefusal[]): void {
  storeBehind(repository)?.handOver(refusals)
}

export function watchLanded(
  repository: object,
  listener: (landed: readonly HeldRefusal[]) => void,
): () => void {
  return storeBehind(repository)?.watchLanded(listener) ?? (() => {})
}
