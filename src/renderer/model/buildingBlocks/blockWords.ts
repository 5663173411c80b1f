import type { BlockLevel, SolutionBuildingBlock } from '../kinds/buildingBlock.ts'

/** The text key of each level. */
export type LevelWords = { readonly [Level in BlockLevel]: string }

export const LEVEL_WORD: LevelWords = {
  0: 'blocks.level0',
  1: 'blocks.level1',
  2: 'blocks.level2',
  3: 'blocks.level3',
  4: 'blocks.level4',
}

/** How much is needed of a capability. */
export const NEED_WORD: LevelWords = {
  0: 'blocks.need0',
  1: 'blocks.need1',
  2: 'blocks.need2',
  3: 'blocks.need3',
  4: 'blocks.need4',
}

/** How much of a capability a solution covers. */
export const COVER_WORD: LevelWords = {
  0: 'blocks.cover0',
  1: 'blocks.cover1',
  2: 'blocks.cover2',
  3: 'blocks.cover3',
  4: 'blocks.cover4',
}

export const SORT_WORD: { readonly [Sort in SolutionBuildingBlock['sort']]: string } = {
  product: 'blocks.sortProduct',
  service: 'blocks.sortService',
  inHouse: 'blocks.sortInHouse',
}

export const SOLUTION_STATUS_WORD: { readonly [Status in SolutionBuildingBlock['status']]: string } = {
  candidate: 'blocks.statusCandidate',
  evaluated: 'blocks.statusEvaluated',
  inUse: 'blocks.statusInUse',
  retired: 'blocks.statusRetired',
}
