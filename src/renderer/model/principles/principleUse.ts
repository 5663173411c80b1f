/*
 * Counts how the given citations treat one principle. Those that cite the reference are picked out
 * first, then tallied by stance and, separately, by whether an observation made them.
 */
import type { Citation, CitationStance } from '../kinds/citation.ts'
import type { PrincipleReference } from '../kinds/principle.ts'
import { cites } from './citationRefusal.ts'

/** How often records take each stance on a principle. */
export interface PrincipleUse {
  readonly cited: number
  readonly departed: number
  /** By observations, whatever they say of it. */
  readonly tested: number
  readonly holds: number
  readonly chafes: number
  readonly missing: number
}

export function principleUse(
  reference: PrincipleReference,
  citations: readonly Pick<Citation, 'about' | 'principle' | 'stance'>[],
): PrincipleUse {
  const own = citations.filter((citation) => cites(citation, reference))
  const count = (stance: CitationStance) => own.filter((citation) => citation.stance === stance).length
  // The counts overlap and must not be summed: an observation with the stance "holds" adds one to
  // both tested and holds.
  return {
    cited: count('supports'),
    departed: count('deviates'),
    tested: own.filter(({ about }) => about.kind === 'observation').length,
    holds: count('holds'),
    chafes: count('chafes'),
    missing: count('missing'),
  }
}
