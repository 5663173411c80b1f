import type { Translate } from '#shared/words/interpolate.ts'

import type { Cause } from '../kinds/cause.ts'
import { bodyOr, causeEvidence, causeTemplate, underHeading } from './bodySections.ts'
import { changedRecord, titleOr } from './changedRecord.ts'

/** A merged cause stays as history: it explains nothing any more. */
export function isCauseMerged({ history = [] }: Cause): boolean {
  return history.some(({ kind }) => kind === 'merged')
}

export function isRootCause({ root }: Pick<Cause, 'root'>): boolean {
  return root === true
}

export function liveCauses(causes: readonly Cause[]): Cause[] {
  return causes.filter((cause) => !isCauseMerged(cause))
}

export function rootCauses(causes: readonly Cause[]): Cause[] {
  return liveCauses(causes).filter(isRootCause)
}

/** In the order in which lists show them: the newest first. */
export function sortCauses(causes: readonly Cause[]): Cause[] {
  return causes.toSorted((one, other) => other.number - one.number)
}

export interface NewCause {
  readonly id: string
  readonly number: number
  readonly title: string
  readonly root?: boolean | undefined
  readonly body?: string | undefined
  readonly t: Translate
}

export function newCause({ id, number, title, root, body, t }: NewCause): Cause {
  return {
    id,
    number,
    title: title.trim(),
    state: 'assumed',
    ...(root && { root }),
    body: bodyOr(body, causeTemplate(t)),
    explains: [],
  }
}

/** Becoming verified takes a text that says why, and how it was checked; without one the state stays. */
export function updateCause(
  list: readonly Cause[],
  id: string,
  patch: Partial<Pick<Cause, 'title' | 'body' | 'state'>>,
): readonly Cause[] {
  return changedRecord(list, id, (held) => {
    const next = { ...held, ...patch, title: titleOr(patch.title, held) }
    const isUnproved =
      next.state === 'verified' && held.state !== 'verified' && !causeEvidence(next.body).complete
    return isUnproved ? { ...next, state: held.state } : next
  })
}

/** Verifies a cause by what its text says, or by a person's word, which is then written into the text. */
export function verifyCause(
  list: readonly Cause[],
  id: string,
  { confirmed = '', date, t }: { confirmed?: string | undefined; date: string; t: Translate },
): readonly Cause[] {
  return changedRecord(list, id, (held) => {
    if (held.state === 'verified') return held
    if (causeEvidence(held.body).complete) return { ...held, state: 'verified' }
    if (confirmed.trim() === '') return held
    const line = `${date}: ${confirmed.trim()}`
    return { ...held, state: 'verified', body: underHeading(held.body, 'observation.tplVerify', line, t) }
  })
}
