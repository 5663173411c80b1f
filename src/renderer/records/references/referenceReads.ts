import type { Decision } from '#renderer/model/kinds/decision.ts'
import type { Element } from '#renderer/model/kinds/element.ts'
import type { Evaluation } from '#renderer/model/kinds/evaluation.ts'
import type { Observation } from '#renderer/model/kinds/observation.ts'
import type { Principle } from '#renderer/model/kinds/principle.ts'

/** Where references find their records, and how a person gets there. */
export interface ReferenceReads {
  /** The scope is where it was kept when it was referred to; it may have moved since, and its records with it. */
  principle(scope: string, id: string): Principle | undefined
  openPrinciple(scope: string, id: string): void
  block(id: string): { readonly scope: string; readonly block: Element } | undefined
  evaluation(
    blockId: string,
    scope: string,
  ): { readonly scope: string; readonly evaluation: Evaluation } | undefined
  openBlock(blockId: string, scope?: string): void
  /** How an evaluation stood at a revision of its scope; absent where no history can be asked. */
  readonly stoodAt?: StoodAt | undefined
  /** The records of the open scope; absent where none is open. */
  readonly records?: ReferredRecords | undefined
}

export type StoodAt = (
  scope: string,
  evaluation: Evaluation,
  revision: string,
  /** What it said then; absent in older texts. */
  print?: string,
) => Promise<'same' | 'changed' | Evaluation>

export interface ReferredRecords {
  decision(id: string): Decision | undefined
  observation(id: string): Observation | undefined
  openDecision(id: string): void
  openObservation(id: string): void
}
