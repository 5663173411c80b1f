/*
 * Turns the align, distribute and moveBy calls of the agent into prepared changes. Each call gives
 * only a function from boxes to new places; the shared wrapper finds the view, takes the route for
 * a sheet or for another board, and hands that function the boxes it found there. Both routes
 * merge the new places into what they looked up by id and answer with the places under "moved". A
 * refusal met on the way is returned as it is.
 */
import { alignNodes, distributeNodes } from '#renderer/geometry/alignment.ts'
import type { Point, Rect } from '#renderer/geometry/rectangles.ts'
import { transaction } from '#renderer/model/commands/command.ts'
import type { Diagram } from '#renderer/model/kinds/workingBoard.ts'
import type { AgentAnswer } from '#shared/agentTools/agentAnswer.ts'

import { type Calls, type ChangeCall, prepared, type Prepared } from '../calls/call.ts'
import type { WriteView } from '../session/toolView.ts'
import { movingOn, posterOf, thingsOn } from '../sheets/posterOf.ts'
import { viewAsked } from '../writes/viewAsked.ts'
import { cardsOn, moving } from './cardsOn.ts'

/**
 * Arguments left out fall back here: align goes left, distribute runs horizontally, and a missing
 * dx or dy counts as 0, so that moveBy with dx 10 alone shifts x and keeps y.
 */
export const arrangeCalls = {
  align: arranging(({ axis }, boxes) => alignNodes(boxes, axis ?? 'left')),
  distribute: arranging(({ axis }, boxes) => distributeNodes(boxes, axis ?? 'horizontal')),
  moveBy: arranging(({ dx, dy }, boxes) =>
    boxes.map(({ id, x, y }) => ({ id, x: x + (dx ?? 0), y: y + (dy ?? 0) })),
  ),
} satisfies Calls

interface Asked {
  readonly elementIds: readonly string[] | null
  readonly diagramId?: string | null
}

interface Place extends Point {
  readonly id: string
}

type PlacesOf = (boxes: readonly (Rect & Place)[]) => readonly Place[]

/** Moves what the call names on a view, cards of a board or blocks of a poster, to where it is to stand. */
function arranging<Args extends Asked>(
  placesOf: (args: Args, boxes: readonly (Rect & Place)[]) => readonly Place[],
): ChangeCall<Args> {
  return {
    change(args, view) {
      const diagram = viewAsked(args, view)
      if ('refusal' in diagram) return diagram
      const arranged = diagram.kind === 'sheet' ? arrangedBlocks : arrangedCards
      // The arguments are bound here, so that both routes need to know nothing but boxes in and
      // places out.
      return arranged(args, diagram, view, (boxes) => placesOf(args, boxes))
    },
  }
}

/** The cards stay in their bands and groups, whatever lies at their new places. */
function arrangedCards(
  { elementIds }: Asked,
  board: Diagram,
  { model }: WriteView,
  placesOf: PlacesOf,
): Prepared | AgentAnswer {
  const cards = cardsOn(board, elementIds, model)
  if ('refusal' in cards) return cards
  // A place has only an id and a spot, so the held placement is spread beneath it and keeps its
  // band and group.
  const held = new Map(cards.map(({ id, placement }) => [id, placement]))
  // Alignment can answer fewer cards than it was given: lining up crm at x 400 and shop at x 700
  // on the left moves shop alone.
  const moved = placesOf(cards)
  const placements = moved.map((place) => ({ ...held.get(place.id), ...place }))
  return prepared(transaction(moved.length > 0 ? moving(board, placements, model) : []), {
    diagramId: board.id,
    moved,
  })
}

function arrangedBlocks(
  { elementIds }: Asked,
  sheet: Diagram,
  view: WriteView,
  placesOf: PlacesOf,
): Prepared | AgentAnswer {
  const poster = posterOf(sheet, view)
  const things = thingsOn(poster, elementIds)
  if ('refusal' in things) return things
  const held = new Map(things.map((thing) => [thing.id, thing]))
  const moved = placesOf(things)
  // The lookup cannot miss as long as the places carry only ids of the boxes handed in.
  const places = moved.map((place) => ({ ...held.get(place.id)!, ...place }))
  return movingOn(poster, places, view, { moved })
}
