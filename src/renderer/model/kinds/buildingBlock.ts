import { SOLUTION_SORTS, SOLUTION_STATUSES } from '#shared/vocabulary.ts'

/** How much a context needs of a capability, and how well a solution covers it. */
export const BLOCK_LEVELS = [0, 1, 2, 3, 4] as const

export type BlockLevel = (typeof BLOCK_LEVELS)[number]
type SolutionSort = (typeof SOLUTION_SORTS)[number]
type SolutionStatus = (typeof SOLUTION_STATUSES)[number]

/** What a building block must provide. */
export interface BlockCapability {
  readonly id: string
  readonly text: string
  /** A solution that does not cover it fully fails, however well it fits. */
  readonly must?: true
  /** The function of a sheet that it serves. */
  readonly function?: string
  readonly aspect?: PrincipleAspectReference
}

/** One aspect of a principle, which another scope may keep. */
interface PrincipleAspectReference {
  readonly scope: string
  readonly id: string
  readonly number: number
}

/** A use that the block serves. */
export interface UsageContext {
  readonly id: string
  readonly name: string
  readonly description?: string
  /** By capability; what is missing is not needed. */
  readonly needs: { readonly [capability: string]: BlockLevel }
}

/** A candidate solution; how well it fits is said by an evaluation. */
export interface SolutionBuildingBlock {
  readonly id: string
  readonly name: string
  readonly supplier?: string
  readonly sort: SolutionSort
  readonly status: SolutionStatus
  /** The elements of the landscape that are this solution. */
  readonly elements?: readonly string[]
}
