import type { SolutionBuildingBlock } from '#renderer/model/kinds/buildingBlock.ts'
import type { BlockChange } from '#renderer/records/buildingBlocks/blockWrites.ts'

/** Changes one solution of a block; nothing where the block no longer has it. */
export function solutionChanged(
  id: string,
  change: (solution: SolutionBuildingBlock) => SolutionBuildingBlock,
): BlockChange {
  return ({ sbbs = [] }) =>
    sbbs.some((solution) => solution.id === id)
      ? { sbbs: sbbs.map((solution) => (solution.id === id ? change(solution) : solution)) }
      : undefined
}
