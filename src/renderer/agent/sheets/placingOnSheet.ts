/*
 * Turns requests to place, line up or tidy things on a poster sheet into prepared commands, or
 * into a refusal in words. Placing and putting beside first lay the poster out with posterOf, find
 * the thing by its id and work out its rectangle, which movingOn then tries and answers. A tile
 * with a cell takes another path: it gets a column and a row instead of a rectangle. Tidying
 * writes no places but clears stored ones.
 */
import { tileInto } from '#renderer/model/boards/boardCommands.ts'
import { clearPlaces } from '#renderer/model/boards/duplicateBoard.ts'
import { transaction } from '#renderer/model/commands/command.ts'
import type { Diagram } from '#renderer/model/kinds/workingBoard.ts'
import { POSTER_GAP } from '#renderer/model/sheets/poster/firstLayout.ts'
import type { AgentAnswer, AgentRefusal } from '#shared/agentTools/agentAnswer.ts'
import { given } from '#shared/given.ts'

import { besideOf } from '../boards/besideOf.ts'
import { type CallArguments, prepared, type Prepared } from '../calls/call.ts'
import type { WriteView } from '../session/toolView.ts'
import { wrong } from '../writes/wrong.ts'
import { isTile, leastHeight, movingOn, posterOf, thingOn } from './posterOf.ts'

/** Gives a block or a free item a place and a size, or a tile a cell. */
export function placeOnSheet(
  args: CallArguments<'element.place'>,
  sheet: Diagram,
  view: WriteView,
): Prepared | AgentAnswer {
  if (args.zone || args.domainGroup) return wrong("bands and domain groups are a landscape's")
  const poster = posterOf(sheet, view)
  // Null counts as given: it takes the tile out of its cell again. Only a missing cell leads on to
  // x, y, width and height.
  if (args.cell !== undefined) {
    const id = args.id ?? ''
    return isTile(poster.laidOut, id)
      ? inCell(id, args.cell, sheet, view)
      : wrong(`${id} is no tile on this sheet: only a tile has a cell`)
  }

  const thing = thingOn(poster, args.id)
  if ('refusal' in thing) return thing
  const { x, y, width, height } = args
  if ((typeof x === 'number') !== (typeof y === 'number')) return wrong('give x and y together')
  const badSize = sizeRefusal(args)
  if (badSize) return badSize
  // Null becomes undefined before given sees it, so a null never overwrites a number the thing
  // already has.
  const asked = {
    ...thing,
    ...given({
      x: x ?? undefined,
      y: y ?? undefined,
      width: width ?? undefined,
      height: height ?? undefined,
    }),
  }
  // The floor is taken at the asked width, so the new size has to be merged in first. A block
  // asked at 80 high with a floor of 120 becomes 120 high; a free item has a floor of 0 and keeps
  // its 80.
  const place = { ...asked, height: Math.max(asked.height, leastHeight(poster, asked)) }
  const { id: elementId, ...rect } = place
  return movingOn(poster, [place], view, { elementId, ...rect })
}

function inCell(
  id: string,
  cell: NonNullable<CallArguments<'element.place'>['cell']> | null,
  { id: diagramId }: Diagram,
  { model }: WriteView,
): Prepared {
  if (!cell) {
    return prepared(
      { type: 'cell.remove', diagramId, elementIds: [id] },
      { diagramId, elementId: id, flows: true },
    )
  }
  const { col, row, span } = cell
  // A missing column or row becomes 0, and a span counts only above 1: col 2 with span 1 gives col
  // 2, row 0 and no span.
  const at = { col: col ?? 0, row: row ?? 0, ...(span && span > 1 && { span }) }
  return prepared(transaction(tileInto(model, diagramId, { id, ...at })), {
    diagramId,
    elementId: id,
    cell: at,
  })
}

export function besideOnSheet(
  { elementId, anchorId, side, gap }: CallArguments<'placeNextTo'>,
  sheet: Diagram,
  view: WriteView,
): Prepared | AgentAnswer {
  const poster = posterOf(sheet, view)
  const thing = thingOn(poster, elementId)
  if ('refusal' in thing) return thing
  const anchor = thingOn(poster, anchorId)
  if ('refusal' in anchor) return anchor
  // A gap of 0 is kept, since only null or a missing gap falls back to POSTER_GAP.
  const spot = besideOf(anchor, thing, side, gap ?? POSTER_GAP)
  return movingOn(poster, [{ ...thing, ...spot }], view, { elementId: thing.id, ...spot })
}

/** Puts a poster back to its first layout, or lets only its tiles flow again. */
export function tidySheet(
  { tiles }: CallArguments<'diagram.tidy'>,
  sheet: Diagram,
  { model }: WriteView,
): Prepared {
  // With tiles set, only the commands that take tiles out of cells stay. An empty list still gives
  // an answer, with changed false.
  const commands = clearPlaces(model, sheet.id).filter(({ type }) => !tiles || type === 'cell.remove')
  return prepared(transaction(commands), {
    diagramId: sheet.id,
    cleared: tiles ? 'tiles' : 'places',
    changed: commands.length > 0,
  })
}

interface Sized {
  readonly width?: number | null
  readonly height?: number | null
}

/**
 * Missing and null sizes pass, since they ask for nothing. Width is looked at first, so of two bad
 * sizes only the width is named.
 */
export function sizeRefusal({ width, height }: Sized): AgentRefusal | undefined {
  const flat = Object.entries({ width, height }).find(([, size]) => typeof size === 'number' && size <= 0)
  return flat && wrong(`"${flat[0]}" must be more than nothing`)
}
