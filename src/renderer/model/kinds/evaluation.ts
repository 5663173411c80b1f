import type { BlockLevel } from './buildingBlock.ts'

/** How a scope weighs the solutions of one building block. */
export interface Evaluation {
  /** Made from the block, so that a scope holds one evaluation of it at most. */
  readonly id: string
  readonly block: BlockReference
  /** The usage contexts of the block that apply here. */
  readonly contexts: readonly string[]
  /** The solutions weighed, in the order added. */
  readonly options: readonly string[]
  /** By solution, then by capability. */
  readonly coverage: { readonly [solution: string]: { readonly [capability: string]: CoverageCell } }
  readonly chosen?: string
  /** The decision that chose it. */
  readonly decidedBy?: string
}

export interface BlockReference {
  /** The scope that keeps the block; the empty text is the organisation. */
  readonly scope: string
  readonly id: string
}

export interface CoverageCell {
  readonly level: BlockLevel
  readonly how?: string
}
