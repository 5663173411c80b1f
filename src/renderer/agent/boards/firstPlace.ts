/*
 * Decides where a card is first drawn on a board, and prepares the commands for it. The request
 * becomes a seed, the placement rules used for new cards turn that into a spot and perhaps a
 * larger sheet, and then the band or the domain group has its say. Cards coming from a band into
 * the landscape take a shorter path through the same rules. Nothing is changed here: callers get
 * the placement and its commands together and must run the commands themselves.
 */
import type { Zone } from '#renderer/geometry/boardLimits.ts'
import { nodeFigure, placementRect } from '#renderer/geometry/cardFigures.ts'
import { groupRectAround } from '#renderer/geometry/domainGroups.ts'
import type { Point } from '#renderer/geometry/rectangles.ts'
import type { BoardOfModel } from '#renderer/model/boards/followedRoutes.ts'
import { newCardCommands, placeForNewCard, sheetAround } from '#renderer/model/boards/landscapeSheet.ts'
import { figuresIn, type seedPlacement, slotObstaclesOn } from '#renderer/model/boards/seedPlacement.ts'
import type { Command } from '#renderer/model/commands/command.ts'
import type { Element } from '#renderer/model/kinds/element.ts'
import type { Placement } from '#renderer/model/kinds/placements.ts'
import { type Diagram, fromDiagram } from '#renderer/model/kinds/workingBoard.ts'
import { type Model, storedForm } from '#renderer/model/kinds/workingModel.ts'
import { type AgentRefusal, refused } from '#shared/agentTools/agentAnswer.ts'
import { given } from '#shared/given.ts'

import { groupNamed, grownGroup, keptInBand, newGroup, slotIn } from './landscapeRules.ts'

interface Asked {
  readonly x?: number | null
  readonly y?: number | null
  readonly zone?: Zone | null
  readonly domainGroup?: string | null
}

interface FirstPlace {
  readonly placement: Placement
  /** Draws the card, with the domain group that it is filed under. */
  readonly commands: readonly Command[]
}

/** Where an element is drawn that a board does not show yet: as asked, else where a person's new card would land. */
export function firstPlace(
  element: Element,
  asked: Asked,
  board: Diagram,
  model: Model,
): FirstPlace | AgentRefusal {
  const { zone, domainGroup } = asked
  if (board.kind !== 'layer7' && (zone || domainGroup)) {
    return refused('agent.badArguments', "bands and domain groups are a landscape's")
  }
  const position = spotOf(asked)
  // The element may be one that the same call is adding, so it is put into the model before
  // figures are looked up.
  const drawn = { model: withElement(model, element), diagram: fromDiagram(board) }
  const seed = { ...element, ...given({ position }), ...(zone && { zone }) }
  const { placement: place, sheet } = placeForNewCard(...seeded(seed, drawn))
  const name = domainGroup?.trim()
  if (!name) {
    // A sheet means that the board grows for this card. Holding the card to the present band would
    // then pull it back from its new place, so that is done only without one.
    const placement = sheet ? place : keptInBand(place, element, board, model)
    return { placement, commands: newCardCommands(drawn, { placement, ...given({ sheet }) }) }
  }
  // The band is tested after placing, since it may come from the kind of element and not from the
  // request: a platform lands in management and is refused here.
  if (place.zone !== 'landscape') {
    return refused('agent.badArguments', `${name} is a domain group; only landscape cards are grouped`)
  }

  const held = groupNamed(board, name)
  const group = held ?? newGroup(board, name)
  const slot = position ? undefined : slotIn(group, element, board, model)
  // A spot that was asked for wins, then a free slot in the group. If there is neither, the spread
  // adds nothing and the spot from the general placement stays.
  const placement = { ...place, ...(position ?? slot), group: group.id }
  const card = placementRect(nodeFigure(element, placement.zone), placement)
  const around = groupRectAround([card]) ?? card
  // The sheet from the general placement was worked out for another spot, so a slot in the group
  // needs its own, with room for the group's air around the card.
  const grown = slot ? sheetAround(drawn.diagram, around, figuresIn(drawn.model)) : sheet
  // A new group is set before the card that refers to it, and the box is fitted to the card last.
  return {
    placement,
    commands: [
      ...(held ? [] : [{ type: 'group.set', diagramId: board.id, groups: [group] }]),
      ...newCardCommands(drawn, { placement, ...given({ sheet: grown }) }),
      ...grownGroup(board, group.id, card),
    ],
  }
}

/** A spot has both its numbers. */
export function spotOf({ x, y }: Pick<Asked, 'x' | 'y'>): Point | undefined {
  // Zero is a valid coordinate, hence the test by type. With x 1 and no y there is no spot at all.
  return typeof x === 'number' && typeof y === 'number' ? { x, y } : undefined
}

type Seed = Element & { readonly zone?: Zone; readonly position?: Point }

/** A free place in the landscape for a card from a band; where the landscape is full it grows. */
export function placeFromBand(element: Element, held: Placement, board: Diagram, model: Model): FirstPlace {
  const drawn = { model: storedForm(model), diagram: fromDiagram(board) }
  const { placement: free, sheet } = placeForNewCard(...seeded({ ...element, zone: 'landscape' }, drawn))
  // Only the band and the spot are replaced; whatever else the held placement carries is kept.
  const placement: Placement = { ...held, zone: 'landscape', x: free.x, y: free.y }
  return { placement, commands: newCardCommands(drawn, { placement, ...given({ sheet }) }) }
}

/**
 * Builds the argument list of the seeding rules, so that both paths measure figures and obstacles
 * in the same way.
 */
function seeded(seed: Seed, { model, diagram }: BoardOfModel): Parameters<typeof seedPlacement> {
  const figureOf = figuresIn(model)
  return [seed, diagram, seed.id, figureOf, slotObstaclesOn(diagram, model.relations, figureOf)]
}

function withElement(model: Model, element: Element) {
  const stored = storedForm(model)
  // An element that the model knows already is not appended, as it would then be listed twice.
  return model.elements.has(element.id) ? stored : { ...stored, elements: [...stored.elements, element] }
}
