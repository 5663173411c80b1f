/*
 * Lays a sheet out as a poster and finds, measures and moves what stands on it. posterOf builds
 * the Poster that the other functions work from: the sheet, what it shows on its day, and where
 * its blocks lie. Ids are looked up among blocks and free items, and a miss is turned into a
 * refusal that says why. movingOn tries the move on the model and lays the result out again before
 * it gives back the command.
 */
import type { Rect } from '#renderer/geometry/rectangles.ts'
import { transaction } from '#renderer/model/commands/command.ts'
import { type Diagram, fromDiagram } from '#renderer/model/kinds/workingBoard.ts'
import { storedForm } from '#renderer/model/kinds/workingModel.ts'
import { placeBlocks } from '#renderer/model/sheets/poster/placeBlocks.ts'
import {
  overlapsOf,
  posterBlockFloor,
  type PosterLayout,
  posterPlaces,
} from '#renderer/model/sheets/poster/posterPlaces.ts'
import { tilesOn } from '#renderer/model/sheets/poster/posterSizes.ts'
import { type LaidOutSheet, readSheet } from '#renderer/model/sheets/readSheet.ts'
import { scopeOnDay } from '#renderer/model/sheets/scopeOnDay.ts'
import { type AgentAnswer, type AgentRefusal, refused } from '#shared/agentTools/agentAnswer.ts'

import { prepared, type Prepared } from '../calls/call.ts'
import { tried } from '../calls/landCommand.ts'
import type { ReadView, WriteView } from '../session/toolView.ts'

/** A sheet as its poster lays it out. */
export interface Poster {
  readonly sheet: Diagram
  readonly laidOut: LaidOutSheet
  readonly layout: PosterLayout
}

/** A block or a free item of a poster. */
interface Thing extends Rect {
  readonly id: string
}

export function posterOf(sheet: Diagram, { model, scope, tree, today }: ReadView): Poster {
  const stored = fromDiagram(sheet)
  // A sheet with a day of its own is read as of that day, others as of today.
  const day = sheet.asOf ?? today
  const laidOut = readSheet(stored, scopeOnDay({ index: tree.index(), scope, model: storedForm(model), day }))
  return { sheet, laidOut, layout: posterPlaces(laidOut, stored) }
}

/** What a call may move. Tiles and groupings have no place of their own. */
export function thingsOn(
  poster: Poster,
  ids: readonly string[] | null | undefined,
): readonly Thing[] | AgentRefusal {
  const { sheet, layout } = poster
  // Free items are entered after the blocks, so an item's place would win over a block with the
  // same id.
  const things = new Map<string, Thing>([
    ...[...layout.blocks, ...layout.waiting].map((block) => [block.id, block] as const),
    ...(sheet.itemPlaces ?? []),
  ])
  const found: Thing[] = []
  // A repeated id is found once, and null or missing ids give an empty list. The first id without
  // a place refuses the whole call, so no partial list comes back.
  for (const id of new Set(ids)) {
    const thing = things.get(id)
    if (!thing) return noThing(id, poster)
    found.push(thing)
  }
  return found
}

export function thingOn(poster: Poster, id: string | null): Thing | AgentRefusal {
  // One id goes in, so a list that is no refusal holds exactly one thing and its first entry is
  // there.
  const things = thingsOn(poster, [id ?? ''])
  return 'refusal' in things ? things : things[0]!
}

export function isTile({ areas }: LaidOutSheet, id: string): boolean {
  return tilesOn(areas).includes(id)
}

function noThing(id: string, { laidOut }: Poster): AgentRefusal {
  if (isTile(laidOut, id)) {
    return refused(
      'agent.badArguments',
      `${id} is a tile: it flows in its block, and element.place with cell puts it in one`,
    )
  }
  // Groupings are searched by the id of their element in every area. An id that is neither tile
  // nor grouping is answered as not drawn.
  const isGrouping = laidOut.areas.some(({ groupings }) => groupings.some(({ element }) => element.id === id))
  return isGrouping
    ? refused('agent.badArguments', `${id} is a grouping: it flows inside its area, so place the area`)
    : refused('agent.notDrawn', id)
}

/** Moves what stands on a poster, and says which blocks then lie over one another. */
export function movingOn(
  { sheet, laidOut, layout }: Poster,
  places: readonly Thing[],
  { model }: WriteView,
  said: object,
): Prepared | AgentAnswer {
  const stored = fromDiagram(sheet)
  const command = transaction(placeBlocks(stored, layout, new Map(places.map((place) => [place.id, place]))))
  // The command is tried first because the checks below need the sheet as it would be after the
  // move.
  const after = tried(model, command)
  if ('refusal' in after) return after
  // What the sheet shows is reused from before the move; only the places are worked out afresh.
  const next = posterPlaces(laidOut, fromDiagram(after.model.diagrams.get(sheet.id)!))
  // Such a layout is refused as a whole, so no command is prepared for it.
  if (next.ignored) {
    return refused(
      'agent.badArguments',
      'the blocks would make no poster: they start at 0, 0 at the top left, and lie near one another',
    )
  }
  // Overlaps do not stop the move. They are reported with the answer, and the fields are left out
  // where there are none.
  const overlaps = overlapsOf(next.blocks)
  return prepared(command, {
    diagramId: sheet.id,
    ...said,
    ...(overlaps.length > 0 && {
      overlaps,
      note: 'These blocks now lie over one another: a place is yours to change, and nothing moves them by itself.',
    }),
  })
}

/** The least height of a block, which grows with what it holds; a free item may be as low as one likes. */
export function leastHeight({ sheet, laidOut }: Poster, { id, width }: Thing): number {
  // A block's floor depends on its width, so callers pass the rectangle that is asked for, not the
  // present one.
  return sheet.itemPlaces?.has(id) ? 0 : posterBlockFloor(laidOut, fromDiagram(sheet), id, width)
}
