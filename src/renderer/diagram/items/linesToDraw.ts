import { hoistedEnd, landedInterfaces } from '#renderer/model/boards/containerBoards.ts'
import { isFlow } from '#renderer/model/elements/landings.ts'
import { isGoneOn, livenessOf } from '#renderer/model/elements/liveness.ts'
import type { Element } from '#renderer/model/kinds/element.ts'
import { placedNodes } from '#renderer/model/kinds/placements.ts'
import type { Relation } from '#renderer/model/kinds/relation.ts'

import type { BoardInputs } from './boardItems.ts'

export type Elements = ReadonlyMap<string, Element>

/** A relation between the two cards at which it is drawn. */
export interface DrawnLine {
  readonly relation: Relation
  readonly source: string
  readonly target: string
}

/** The flows of a board, each between the cards that stand for its ends. */
export function linesToDraw(
  { model, diagram, asOfDay }: BoardInputs,
  elements: Elements,
  placed: ReadonlySet<string>,
): DrawnLine[] {
  const { relations } = model
  const landed = landedInterfaces(relations, elements, diagram, placed)
  const liveness = livenessOf(model)
  const isThere = (relation: Relation) => asOfDay === undefined || liveness.windowHolds(relation, asOfDay)
  return relations
    .filter((relation) => isFlow(relation) && !landed.has(relation.id) && isThere(relation))
    .map((relation) => ({
      relation,
      source: hoistedEnd(elements, diagram, relation.sourceId),
      target: hoistedEnd(elements, diagram, relation.targetId),
    }))
    .filter(({ source, target }) => source !== target && placed.has(source) && placed.has(target))
}

/** The dotted lines from what is replaced to what comes after it. No record keeps their bends; they are only led. */
export function replacedLines(
  { model, showLifecycle = true }: BoardInputs,
  placed: ReadonlySet<string>,
): readonly DrawnLine[] {
  if (!showLifecycle) return []
  return model.elements.flatMap(({ id: source, successorId: target }): DrawnLine[] => {
    if (!target || !placed.has(source) || !placed.has(target)) return []
    const relation = {
      id: `replaces:${source}:${target}`,
      type: 'flow',
      sourceId: source,
      targetId: target,
    } as const
    return [{ relation, source, target }]
  })
}

/** The cards that are there on the day which the board shows. */
export function placedIds({ diagram, asOfDay }: BoardInputs, elements: Elements): ReadonlySet<string> {
  const standing = placedNodes(diagram).filter(({ id }) => {
    const element = elements.get(id)
    return element && !(asOfDay !== undefined && isGoneOn(element, asOfDay))
  })
  return new Set(standing.map(({ id }) => id))
}
