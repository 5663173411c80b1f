import { given } from '#shared/given.ts'
import type { Translate } from '#shared/words/interpolate.ts'

import { changedRecord, titleOr } from '../analysis/changedRecord.ts'
import type { Decision, Signer } from '../kinds/decision.ts'
import { isBlankRef, personRefOf } from '../kinds/personReference.ts'
import { nextNumber, numberLabel } from '../kinds/recordLists.ts'
import { isAdrDeletable, isAdrLocked } from './decisionStatus.ts'
import { madrTemplate } from './madrTemplate.ts'
import { type NameOf, withSignedNames } from './withSignedNames.ts'

/** What a person writes of a decision while it is open; a field that is named without a value is cleared. */
export interface DecisionPatch {
  readonly title?: string
  readonly body?: string
  readonly signers?: readonly Signer[]
  readonly supersedes?: readonly string[] | undefined
  readonly proposedBy?: unknown
}

export function formatAdrNumber(number: number): string {
  return numberLabel('decision', number)
}

/** Given all decisions of the scope, whatever they are about. */
export const nextAdrNumber = (list: readonly Pick<Decision, 'number'>[]) => nextNumber(list)

/** The newest number first. Folders that were joined may bring one number twice; those keep their order. */
export function sortAdrs(list: readonly Decision[]): Decision[] {
  return list.toSorted((one, other) => other.number - one.number)
}

export interface NewDecision {
  readonly id: string
  readonly number: number
  readonly title: string
  readonly date: string
  readonly t: Translate
  readonly subjectId?: string | undefined
}

export function newAdr({ id, number, title, date, t, subjectId }: NewDecision): Decision {
  return given({
    id,
    number,
    title: title.trim(),
    status: 'proposed' as const,
    date,
    body: madrTemplate(t),
    subjectId,
    signers: [],
  })
}

export function edited(decision: Decision, patch: DecisionPatch): Decision {
  const { title, body = decision.body, signers = decision.signers, supersedes = [] } = patch
  const replaced = [...new Set(supersedes)].filter((id) => id !== decision.id)
  return given({
    ...decision,
    title: titleOr(title, decision),
    body,
    signers,
    ...('supersedes' in patch && { supersedes: replaced.length > 0 ? replaced : undefined }),
    ...('proposedBy' in patch && { proposedBy: personRefOf(patch.proposedBy) }),
  }) as Decision
}

/** The list with one decision edited; the very same list when that decision is locked or not there. */
export function updateAdr(
  list: readonly Decision[],
  id: string,
  patch: DecisionPatch,
  nameOf: NameOf,
): readonly Decision[] {
  return changedRecord(list, id, (held) => {
    if (isAdrLocked(held)) return held
    const next = edited(held, patch)
    const signers = next.signers.filter(({ name }) => !isBlankRef(name))
    return withSignedNames(held, { ...next, signers }, nameOf)
  })
}

/** A decision that goes is named as a successor no more. */
export function removeAdr(list: readonly Decision[], id: string): readonly Decision[] {
  if (!list.some((held) => held.id === id && isAdrDeletable(held))) return list
  return list.flatMap((held) => {
    if (held.id === id) return []
    const { supersededBy, ...rest } = held
    return supersededBy === id ? rest : held
  })
}
