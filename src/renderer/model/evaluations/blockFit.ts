import type { BlockLevel, SolutionBuildingBlock } from '../kinds/buildingBlock.ts'
import type { Element } from '../kinds/element.ts'
import type { Evaluation } from '../kinds/evaluation.ts'

/** What makes a building block. */
export type Block = Pick<Element, 'capabilities' | 'contexts' | 'sbbs'>

export const FULL: BlockLevel = 4

/** How well one solution covers what the contexts of an evaluation need of the block. */
export interface Fit {
  /** The covered part of all that is needed; absent when nothing is. */
  readonly fit?: number
  /** The capabilities that it must cover fully and does not. */
  readonly failsMust: readonly string[]
  readonly terms: readonly FitTerm[]
}

interface FitTerm {
  readonly capability: string
  readonly need: BlockLevel
  readonly coverage: BlockLevel
  /** Cover beyond the need counts for nothing. */
  readonly counted: BlockLevel
}

/** By capability, the most that any of the chosen contexts needs of it; nothing where none needs it. */
export function needsOf(block: Block, contexts: readonly string[]): ReadonlyMap<string, BlockLevel> {
  const needs = new Map<string, BlockLevel>()
  for (const context of chosenContexts(block, contexts)) {
    for (const [capability, level] of Object.entries(context.needs)) {
      if (level > (needs.get(capability) ?? 0)) needs.set(capability, level)
    }
  }
  return needs
}

/** The names of the chosen contexts that need the capability most. */
export function drivenBy(block: Block, contexts: readonly string[], capability: string): string[] {
  const highest = needsOf(block, contexts).get(capability)
  if (highest === undefined) return []
  return chosenContexts(block, contexts)
    .filter(({ needs }) => Object.hasOwn(needs, capability) && needs[capability] === highest)
    .map(({ name }) => name)
}

export function fitOf(
  block: Block,
  { contexts, coverage }: Pick<Evaluation, 'contexts' | 'coverage'>,
  option: string,
): Fit {
  const needs = needsOf(block, contexts)
  const covered = new Map(Object.entries(Object.hasOwn(coverage, option) ? (coverage[option] ?? {}) : {}))
  const needed = (block.capabilities ?? []).flatMap(({ id, must }) => {
    const need = needs.get(id)
    if (need === undefined) return []
    const level = covered.get(id)?.level ?? 0
    return [{ must, capability: id, need, coverage: level, counted: level < need ? level : need }]
  })
  const total = sum(needed.map(({ need }) => need))
  return {
    ...(total > 0 && { fit: sum(needed.map(({ counted }) => counted)) / total }),
    failsMust: needed.filter((term) => term.must && term.coverage < FULL).map(({ capability }) => capability),
    terms: needed.map(({ must: _must, ...term }) => term),
  }
}

export function percent(fit: number): number {
  return Math.round(fit * 100)
}

/** The weighed solutions, best first; those that miss what they must cover come last. */
export function ranking(
  block: Block,
  evaluation: Pick<Evaluation, 'contexts' | 'coverage' | 'options'>,
): { readonly sbb: SolutionBuildingBlock; readonly fit: Fit }[] {
  const known = new Map((block.sbbs ?? []).map((sbb) => [sbb.id, sbb]))
  return evaluation.options
    .flatMap((option) => {
      const sbb = known.get(option)
      return sbb ? [{ sbb, fit: fitOf(block, evaluation, option) }] : []
    })
    .toSorted(
      ({ fit: one }, { fit: other }) => fails(one) - fails(other) || (other.fit ?? 0) - (one.fit ?? 0),
    )
}

const fails = ({ failsMust }: Fit) => Number(failsMust.length > 0)

const sum = (numbers: readonly number[]) => numbers.reduce((total, number) => total + number, 0)

const chosenContexts = ({ contexts = [] }: Block, chosen: readonly string[]) =>
  contexts.filter(({ id }) => chosen.includes(id))
