import { boardsDrawing } from '#renderer/model/boards/containerBoards.ts'
import type { StoredDiagram } from '#renderer/model/kinds/diagram.ts'
import type { Transition } from '#renderer/model/kinds/transition.ts'
import type { StoredModel } from '#renderer/model/kinds/workingModel.ts'

export interface BoardOfPlan {
  readonly diagram: StoredDiagram
  /** How many of the plan's elements it draws. */
  readonly draws: number
  readonly total: number
}

/** The boards that draw what a plan names, those that draw most of it first. */
export function boardsOfPlan(
  model: Pick<StoredModel, 'diagrams' | 'elements'>,
  { elements }: Pick<Transition, 'elements'>,
  day: string,
): readonly BoardOfPlan[] {
  const counts = new Map<StoredDiagram, number>()
  for (const { elementId } of elements) {
    for (const diagram of boardsDrawing(model, elementId, day)) {
      counts.set(diagram, (counts.get(diagram) ?? 0) + 1)
    }
  }
  return Array.from(counts, ([diagram, draws]) => ({ diagram, draws, total: elements.length })).toSorted(
    (one, other) => other.draws - one.draws,
  )
}
