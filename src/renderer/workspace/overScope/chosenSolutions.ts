import { ancestorScopes } from '#renderer/model/kinds/scopePaths.ts'
import type { Named } from '#renderer/model/technology/reportEnds.ts'
import type { TreeIndex } from '#renderer/model/treeIndex/treeIndex.ts'
import { readOnce } from '#shared/readOnce.ts'
import type { Translate } from '#shared/words/interpolate.ts'

/** A solution that an evaluation chose for a building block, and an element that is part of it. */
interface ChosenSolution {
  readonly element: string
  readonly block: Named
  /** The name of the solution. */
  readonly sbb: string
  /** Where it was evaluated. */
  readonly scope: string
}

/** Every choice of the organisation, once for each element that it names. */
const choices = readOnce((index: TreeIndex): readonly ChosenSolution[] => {
  const blocks = new Map(index.buildingBlocks().map(({ block }) => [block.id, block]))
  return index.evaluations().flatMap(({ scope, evaluation }) => {
    const block = blocks.get(evaluation.block.id)
    const solution = block?.sbbs?.find(({ id }) => id === evaluation.chosen)
    if (!block || !solution) return []
    const { id, name } = block
    return (solution.elements ?? []).map((element) => ({
      element,
      block: { id, name },
      sbb: solution.name,
      scope,
    }))
  })
})

export function solutionsChosenAs(index: TreeIndex, elementId: string): readonly ChosenSolution[] {
  return choices(index).filter(({ element }) => element === elementId)
}

/** What holds for a scope, by element: of each block the choice made nearest to it, here or above. */
export function chosenFor(index: TreeIndex, scope: string): ReadonlyMap<string, ChosenSolution> {
  const order = [scope, ...ancestorScopes(scope)]
  const inReach = choices(index).filter((choice) => order.includes(choice.scope))
  const nearest = new Map<string, number>()
  for (const { block, scope: at } of inReach) {
    nearest.set(block.id, Math.min(nearest.get(block.id) ?? Infinity, order.indexOf(at)))
  }
  return new Map(
    inReach
      .filter(({ block, scope: at }) => nearest.get(block.id) === order.indexOf(at))
      .map((choice) => [choice.element, choice]),
  )
}

/** The same as it is said where elements are offered. */
export function chosenWords(
  index: TreeIndex,
  scope: string,
  nameOfScope: (path: string) => string,
  t: Translate,
): ReadonlyMap<string, string> {
  return new Map(
    Array.from(chosenFor(index, scope), ([element, { block, scope: at }]) => [
      element,
      t('library.chosenAs', { block: block.name, scope: nameOfScope(at) }),
    ]),
  )
}
