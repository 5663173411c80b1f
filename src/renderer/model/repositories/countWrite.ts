import { ShellError } from '#shared/words/shellError.ts'

import type { ActivityLine } from '../history/activityLine.ts'
import type { NewRefusedWrite, RefusedWrite } from '../refusedWrites/refusedWrites.ts'
import { tagRefusal } from './refusalTags.ts'
import type { ScopeRepository } from './repositories.ts'
import { isAnswer, storeBehind } from './watchRepositories.ts'

/** Counts several reads and writes that belong together as one write under way, and gives back their outcome. */
export function countWrite<Outcome>(scopes: ScopeRepository, write: Promise<Outcome>): Promise<Outcome> {
  return storeBehind(scopes)?.countWrite(write) ?? write
}

/**
 * Makes something in several writes, and answers whether it stands. Where that fails, all of it is kept for another try,
 * and not the first write alone.
 */
export async function makeWhole(
  repository: object,
  summary: ActivityLine,
  make: () => Promise<boolean>,
): Promise<boolean> {
  try {
    return await make()
  } catch (cause) {
    keepFailed(repository, { cause, summary, retry: make })
    throw cause
  }
}

/** Keeps what failed for another try, unless it was answered with a no. */
export function keepFailed(repository: object, failed: NewRefusedWrite): void {
  const { cause } = failed
  if (cause instanceof ShellError && isAnswer(cause.key)) return
  const id = storeBehind(repository)?.add(failed)
  if (id !== undefined) tagRefusal(cause, id)
}

/** Runs once the refused write lands on another try; never where none was refused. */
export function whenLanded(repository: object, id: number | undefined, action: () => void): void {
  if (id !== undefined) storeBehind(repository)?.whenLanded(id, action)
}

export function handOverRefused(repository: object, refusals: readonly NewRefusedWrite[]): void {
  storeBehind(repository)?.handOver(refusals)
}

export function watchLanded(
  repository: object,
  listener: (landed: readonly RefusedWrite[]) => void,
): () => void {
  return storeBehind(repository)?.watchLanded(listener) ?? (() => {})
}
