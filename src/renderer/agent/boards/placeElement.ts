/*
 * Turns requests to draw, undraw and place a card into prepared commands, or into a refusal that
 * changes nothing. Each request first finds its view and its card or element, and stops at the
 * first refusal. Placing on a layer7 board runs in steps: inBand settles the band, inGroup the
 * domain group, and landed keeps the result inside the band and makes room in the group. Other
 * boards have neither bands nor groups and take the spot as given. placeSaid words the answer from
 * the final placement, so the caller reads where the card really went.
 */
import { nodeFigure, placementRect } from '#renderer/geometry/cardFigures.ts'
import { rectCenter } from '#renderer/geometry/rectangles.ts'
import { zoneForPoint } from '#renderer/geometry/zones.ts'
import { isSubject } from '#renderer/model/boards/applicationBoundary.ts'
import { canPlaceKind } from '#renderer/model/boards/canvasKinds.ts'
import { transaction } from '#renderer/model/commands/command.ts'
import type { Element } from '#renderer/model/kinds/element.ts'
import type { Placement } from '#renderer/model/kinds/placements.ts'
import { type Diagram, fromDiagram } from '#renderer/model/kinds/workingBoard.ts'
import type { Model } from '#renderer/model/kinds/workingModel.ts'
import { type AgentAnswer, type AgentRefusal, refused } from '#shared/agentTools/agentAnswer.ts'

import { type CallArguments, prepared, type Prepared } from '../calls/call.ts'
import type { WriteView } from '../session/toolView.ts'
import { placeOnSheet } from '../sheets/placingOnSheet.ts'
import { elementHere } from '../writes/elementHere.ts'
import { viewAsked } from '../writes/viewAsked.ts'
import { wrong } from '../writes/wrong.ts'
import { cardOn, moving } from './cardsOn.ts'
import { firstPlace, placeFromBand, spotOf } from './firstPlace.ts'
import { groupNamed, grownGroup, keptInBand, slotIn } from './landscapeRules.ts'

type Asked = CallArguments<'element.place'>

export function drawElement(args: CallArguments<'element.draw'>, view: WriteView): Prepared | AgentAnswer {
  const { model } = view
  const board = viewAsked(args, view)
  if ('refusal' in board) return board
  const element = elementHere(args.id, view)
  if ('refusal' in element) return element
  if (board.members.has(element.id)) {
    return wrong(`${element.id} is drawn on ${board.id} already; element.place moves it`)
  }
  if (!canPlaceKind(element.kind, board.kind).ok) {
    return wrong(`a ${element.kind} is not drawn on a ${board.kind} view`)
  }
  const place = firstPlace(element, args, board, model)
  if ('refusal' in place) return place
  // The name comes from the arguments and replaces the one placeSaid looked up, because board is
  // still the state before these commands run. It is left undefined when the card ended up in no
  // group.
  const domainGroup = place.placement.group === undefined ? undefined : args.domainGroup?.trim()
  return prepared(transaction(place.commands), { ...placeSaid(place.placement, board), domainGroup })
}

export function undrawElement(
  args: CallArguments<'element.undraw'>,
  view: WriteView,
): Prepared | AgentAnswer {
  const board = viewAsked(args, view)
  if ('refusal' in board) return board
  const card = cardOn(board, args.id, view.model)
  if ('refusal' in card) return card
  const at = { diagramId: board.id, elementId: card.id }
  // The subject of a board must stay drawn on it, so this check has to come before the removal is
  // prepared.
  if (isSubject(fromDiagram(board), card.id))
    return wrong(`${board.id} is about ${card.id}, and always shows it`)
  const command = { type: 'member.remove', diagramId: board.id, elementIds: [card.id] }
  return prepared(command, { ...at, undrawn: true })
}

/** Puts a card of a board at a spot, in a band or in a domain group, and what stands on a poster in its place. */
export function placeElement(args: Asked, view: WriteView): Prepared | AgentAnswer {
  const board = viewAsked(args, view)
  if ('refusal' in board) return board
  return board.kind === 'sheet' ? placeOnSheet(args, board, view) : placeOnBoard(args, board, view)
}

function placeOnBoard(args: Asked, board: Diagram, { model }: WriteView): Prepared | AgentAnswer {
  // Tested for truth, so null and 0 pass as not given.
  if (args.width || args.height || args.cell) {
    return wrong("a size and a cell are a sheet's: a card on a board is the size its kind draws")
  }
  const card = cardOn(board, args.id, model)
  if ('refusal' in card) return card
  const spot = spotOf(args)
  // A lone coordinate is refused here; otherwise the code below would go on without a spot and
  // silently ignore it.
  if (!spot && (typeof args.x === 'number' || typeof args.y === 'number'))
    return wrong('give x and y together')
  if (board.kind !== 'layer7') {
    if (args.zone || args.domainGroup) return wrong("bands and domain groups are a landscape's")
    // Without a spot the card is written back at its present x and y.
    const placement = { ...card.placement, ...(spot ?? { x: card.x, y: card.y }) }
    return prepared(transaction(moving(board, [placement], model)), placeSaid(placement, board))
  }

  const element = model.elements.get(card.id)!
  // A card that holds no zone is in the landscape already, so asking for that zone does not count
  // as coming in.
  const comesIn = args.zone === 'landscape' && (card.placement.zone ?? 'landscape') !== 'landscape'
  // Coordinates from another band say nothing about a place in the landscape, so with neither spot
  // nor group given placeFromBand finds one. A spot or a group name settles the place by itself
  // and takes the longer way below.
  if (comesIn && !spot && !args.domainGroup?.trim()) {
    const { placement, commands } = placeFromBand(element, card.placement, board, model)
    return prepared(transaction(commands), placeSaid(placement, board))
  }
  // The default stands before the spread, so a zone that the card holds overrides it.
  const filed = inBand(args, { zone: 'landscape', ...card.placement }, element, board)
  if ('refusal' in filed) return filed
  // The band has to be settled first, because inGroup refuses a card whose filed zone is not
  // landscape.
  const grouped = inGroup(args, filed, element, board, model)
  if ('refusal' in grouped) return grouped
  return landed(grouped, spot, element, board, model)
}

/** Lands a card of a landscape inside its band, with room for it in its group, and says where it had to give way. */
export function landed(
  asked: Placement,
  spot: { readonly x: number; readonly y: number } | undefined,
  element: Element,
  board: Diagram,
  model: Model,
): Prepared {
  const placement = keptInBand(asked, element, board, model)
  const { x, y, zone, group } = placement
  // Only a spot that was asked for can be reported as clamped. Asked for x 500 and kept at x 460,
  // the answer carries x 460 with clamped true; a card placed without a spot gets no note.
  const isMoved = spot !== undefined && (x !== spot.x || y !== spot.y)
  // Measured from the kept placement and the figure of its zone, so the group grows around where
  // the card ends up and not around where it was asked for.
  const rect = placementRect(nodeFigure(element, zone), placement)
  return prepared(
    transaction([
      ...moving(board, [placement], model),
      ...(group === undefined ? [] : grownGroup(board, group, rect)),
    ]),
    {
      ...placeSaid(placement, board),
      ...(isMoved && { clamped: true, note: 'Moved to stay inside its band.' }),
    },
  )
}

/** Only landscape cards are filed under a group. */
export function filedIn(zone: Placement['zone'], { group, ...card }: Placement): Placement {
  // The group is taken out first and put back only for landscape. An undefined zone leaves the
  // zone of the card as it was, but still drops the group.
  return { ...card, ...(zone && { zone }), ...(zone === 'landscape' && group !== undefined && { group }) }
}

/**
 * A named zone refiles the card there, at the spot or at its old coordinates. Without one, a spot
 * may move the card only within the band it is in, so that no card changes band by coordinates
 * alone.
 */
function inBand(args: Asked, held: Placement, element: Element, board: Diagram): Placement | AgentRefusal {
  const spot = spotOf(args)
  const { zone: before = 'landscape' } = held
  const { zone } = args
  if (zone) return filedIn(zone, { ...held, ...spot })
  if (!spot) return held
  // The centre of the card's rectangle at the new spot decides the band, so a card that overlaps
  // an edge belongs where its middle lies.
  const at = rectCenter(placementRect(nodeFigure(element, before), { ...held, ...spot }))
  const band = zoneForPoint(at, board)
  return band === before
    ? { ...held, ...spot }
    : wrong(`(${spot.x}, ${spot.y}) is in the ${band} band; say zone: ${band} to move it there`)
}

function inGroup(
  args: Asked,
  card: Placement,
  element: Element,
  board: Diagram,
  model: Model,
): Placement | AgentRefusal {
  // Undefined leaves the group alone, while null or a blank name takes the card out of it.
  if (args.domainGroup === undefined) return card
  const name = args.domainGroup?.trim()
  const { group: _before, ...loose } = card
  if (!name) return loose
  const { zone = 'landscape' } = card
  if (zone !== 'landscape')
    return wrong(`${card.id} is in the ${zone} band; only landscape cards can be grouped`)
  const group = groupNamed(board, name)
  // A group that is known by name but has no box on this board is answered as unknown too.
  if (!group || !board.boxes.has(group.id)) {
    return refused('agent.unknownId', `domain group ${name}; make one with group`)
  }
  // A given spot wins over the free slot in the group; landed then hands the card's rectangle to
  // grownGroup, so that the group can reach it.
  return { ...card, ...(spotOf(args) ?? slotIn(group, element, board, model)), group: group.id }
}

function placeSaid({ id, x, y, zone, group }: Placement, board: Diagram) {
  const domainGroup = group === undefined ? undefined : board.groups.get(group)?.name
  return { diagramId: board.id, elementId: id, x, y, zone, domainGroup }
}
