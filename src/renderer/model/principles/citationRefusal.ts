import type { Citation, CitationStance } from '../kinds/citation.ts'
import type { Principle, PrincipleReference } from '../kinds/principle.ts'
import { stancesOf } from './citable.ts'
import { citationPrincipleRefusal } from './principleRefusal.ts'

export type CitationRefusal = 'principleFixed' | 'principleRetired' | 'reasonMissing' | 'stanceNotHere'

/** Why a record of this kind may not cite the principle so. */
export function citationRefusal(
  principle: Pick<Principle, 'mergedInto' | 'regime' | 'status'>,
  kind: string,
  stance: CitationStance,
  reason = '',
): CitationRefusal | undefined {
  if (!stancesOf(kind).includes(stance)) return 'stanceNotHere'
  const refusal = citationPrincipleRefusal(principle, stance)
  if (refusal) return refusal
  return stance === 'deviates' && reason.trim() === '' ? 'reasonMissing' : undefined
}

export function cites(
  { principle }: Pick<Citation, 'principle'>,
  { scope, id }: PrincipleReference,
): boolean {
  return principle.scope === scope && principle.id === id
}

/** Only a principle that nothing cites may go, so the citations have to be those of every scope. */
export function mayRemove(
  { id }: Pick<Principle, 'id'>,
  scope: string,
  citations: readonly Pick<Citation, 'principle'>[],
): boolean {
  return !citations.some((citation) => cites(citation, { scope, id }))
}
