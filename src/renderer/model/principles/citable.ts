import type { Citation, CitationStance } from '../kinds/citation.ts'
import type { RecordReference } from '../kinds/recordReference.ts'

interface Citing {
  /** The first is the one that a quick citation takes. */
  readonly stances: readonly CitationStance[]
  /** The command that removes such a record. */
  readonly removedBy: string
}

/** The kinds of record that cite principles. */
export const CITABLE = {
  decision: { stances: ['supports', 'deviates'], removedBy: 'decision.remove' },
  element: { stances: ['supports'], removedBy: 'element.delete' },
  transition: { stances: ['supports'], removedBy: 'transition.remove' },
  solution: { stances: ['supports'], removedBy: 'solution.remove' },
  observation: { stances: ['holds', 'chafes', 'missing'], removedBy: 'observation.remove' },
} as const satisfies { readonly [kind: string]: Citing }

export type CitingKind = keyof typeof CITABLE

export const CITING_KINDS = Object.keys(CITABLE) as readonly CitingKind[]

export function isCiting(kind: unknown): kind is CitingKind {
  return CITING_KINDS.some((each) => each === kind)
}

export function stancesOf(kind: string): readonly CitationStance[] {
  return isCiting(kind) ? CITABLE[kind].stances : []
}

export function isAboutRecord({ about }: Pick<Citation, 'about'>, { kind, id }: RecordReference): boolean {
  return about.kind === kind && about.id === id
}
