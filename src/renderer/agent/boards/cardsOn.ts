/*
 * Looks up the cards of a board with the rectangles they are drawn with, and turns new placements
 * into commands. Lookups by id either give every card asked for or refuse as a whole, so callers
 * test for a refusal before they go on. The placement held with each card lets them change its
 * spot and keep the rest.
 */
import { nodeFigure, placementRect } from '#renderer/geometry/cardFigures.ts'
import type { Rect } from '#renderer/geometry/rectangles.ts'
import { boundaryRect, isSubject } from '#renderer/model/boards/applicationBoundary.ts'
import { placeCards } from '#renderer/model/boards/placeCards.ts'
import { withContainers } from '#renderer/model/boards/withContainers.ts'
import type { Command } from '#renderer/model/commands/command.ts'
import type { Element } from '#renderer/model/kinds/element.ts'
import type { Placement } from '#renderer/model/kinds/placements.ts'
import { type Diagram, fromDiagram, placedList, placedOn } from '#renderer/model/kinds/workingBoard.ts'
import { type Model, storedForm } from '#renderer/model/kinds/workingModel.ts'
import { type AgentRefusal, refused } from '#shared/agentTools/agentAnswer.ts'

export interface Card extends Rect {
  readonly id: string
  readonly placement: Placement
}

/** The cards of a board that a call names, as large as they are drawn. */
export function cardsOn(
  board: Diagram,
  ids: readonly string[] | null | undefined,
  { elements }: Model,
): readonly Card[] | AgentRefusal {
  const cards: Card[] = []
  // The set drops repeated ids, so a card named twice moves once. With null or undefined the set
  // is empty and the answer is no cards, not a refusal.
  for (const id of new Set(ids)) {
    const element = elements.get(id)
    if (!element) return refused('agent.unknownId', `element ${id}`)
    const placement = placedOn(board, id)
    if (!placement) return refused('agent.notDrawn', id)
    cards.push(cardAt(placement, element, board, elements))
  }
  return cards
}

/** Every card of a board, in the order of its members. */
export function everyCard(board: Diagram, { elements }: Model): readonly Card[] {
  return placedList(board).flatMap((placement) => {
    const element = elements.get(placement.id)
    // Here a member without an element is passed over, where a lookup by id would refuse.
    return element ? [cardAt(placement, element, board, elements)] : []
  })
}

function cardAt(placement: Placement, element: Element, board: Diagram, elements: Model['elements']): Card {
  const { id } = placement
  const stored = fromDiagram(board)
  // The subject of an application board is drawn as the boundary around its containers, so its
  // rectangle is derived from them and not from a fixed card size.
  const { x, y, width, height } = isSubject(stored, id)
    ? boundaryRect(stored, elements, board.showDeployment)
    : placementRect(nodeFigure(element, placement.zone), placement)
  return { id, x, y, width, height, placement }
}

export function cardOn(board: Diagram, id: string | null, model: Model): Card | AgentRefusal {
  const cards = cardsOn(board, [id ?? ''], model)
  // One id gives either a refusal or exactly one card, so the first entry is there.
  return 'refusal' in cards ? cards : cards[0]!
}

/** Moves cards as a person's hand does, with all that goes along. */
export function moving(board: Diagram, cards: readonly Placement[], model: Model): readonly Command[] {
  const at = { model: storedForm(model), diagram: fromDiagram(board) }
  const showsDeployment = board.showDeployment === true
  // The containers join the list before the commands are made, so that an application and its
  // contents move in one step.
  return placeCards(at, withContainers({ ...at, showsDeployment }, cards))
}
