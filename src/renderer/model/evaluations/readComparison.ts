import type { BlockCapability, BlockLevel, SolutionBuildingBlock } from '../kinds/buildingBlock.ts'
import type { CoverageCell, Evaluation } from '../kinds/evaluation.ts'
import { type Block, type Fit, FULL, needsOf, ranking } from './blockFit.ts'

/** An evaluation as it reads beside its block: the options from the best on, and how each covers each capability. */
export interface Comparison {
  readonly options: readonly ComparedOption[]
  /** In the order of the block. */
  readonly capabilities: readonly ComparedCapability[]
}

export interface ComparedOption {
  readonly sbb: SolutionBuildingBlock
  readonly fit: Fit
  /** 1 for the best. */
  readonly rank: number
  readonly chosen: boolean
}

interface ComparedCapability {
  readonly capability: BlockCapability
  readonly need: BlockLevel
  /** By option. */
  readonly cells: ReadonlyMap<string, ComparedCell>
  /** No option falls short. */
  readonly covered: boolean
}

export interface ComparedCell extends CoverageCell {
  /** How many levels are missing; what must be covered is to be covered fully. */
  readonly short: number
  readonly failsMust: boolean
}

export function readComparison(block: Block, evaluation: Evaluation): Comparison {
  const needs = needsOf(block, evaluation.contexts)
  const options = ranking(block, evaluation).map(({ sbb, fit }, at) => ({
    sbb,
    fit,
    rank: at + 1,
    chosen: sbb.id === evaluation.chosen,
  }))
  return {
    options,
    capabilities: (block.capabilities ?? []).map((capability) => {
      const need = needs.get(capability.id) ?? 0
      const target = capability.must && need > 0 ? FULL : need
      const cells = new Map(
        options.map(({ sbb }) => {
          const cell = cellOf(evaluation, sbb.id, capability.id)
          const short = Math.max(0, target - cell.level)
          return [sbb.id, { ...cell, short, failsMust: capability.must === true && short > 0 }]
        }),
      )
      return { capability, need, cells, covered: [...cells.values()].every(({ short }) => short === 0) }
    }),
  }
}

/** The ids come from outside, and one may name what every record inherits. */
export function cellOf(
  { coverage }: Pick<Evaluation, 'coverage'>,
  option: string,
  capability: string,
): CoverageCell {
  const cells = new Map(Object.entries(new Map(Object.entries(coverage)).get(option) ?? {}))
  return cells.get(capability) ?? { level: 0 }
}

export function withCell(
  evaluation: Evaluation,
  option: string,
  capability: string,
  { level, how }: CoverageCell,
): Evaluation {
  const coverage = new Map(Object.entries(evaluation.coverage))
  const words = how?.trim()
  const cell = { level, ...(words && { how: words }) }
  coverage.set(option, { ...coverage.get(option), [capability]: cell })
  return { ...evaluation, coverage: Object.fromEntries(coverage) }
}
