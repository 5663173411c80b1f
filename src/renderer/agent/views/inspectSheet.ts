/*
 * Describes capability sheets and capability maps as plain objects for an agent. A sheet is laid
 * out once by posterOf, and its areas, journey, actors, poster and counts are all drawn from that
 * one result. A map is read by readMap on the day that mapDay chooses, against the scope as it
 * stood then. Long lists go through cut with the caller's limit, while the counts are taken from
 * the full lists.
 */
import { type Diagram, fromDiagram } from '#renderer/model/kinds/workingBoard.ts'
import { storedForm } from '#renderer/model/kinds/workingModel.ts'
import { chosenSpan, MAX_SPAN } from '#renderer/model/sheets/areaColumns.ts'
import type { SheetJourney } from '#renderer/model/sheets/journeyLanes.ts'
import { mapDay } from '#renderer/model/sheets/mapDay.ts'
import { DEFAULT_PAPER, isPaperSize, paperHeight, paperWidth } from '#renderer/model/sheets/paperSizes.ts'
import { nameLikelyCut } from '#renderer/model/sheets/poster/nameLikelyCut.ts'
import { overlapsOf } from '#renderer/model/sheets/poster/posterPlaces.ts'
import { tileOf } from '#renderer/model/sheets/poster/posterSizes.ts'
import { readMap } from '#renderer/model/sheets/readMap.ts'
import type { CapabilityRow, SheetArea } from '#renderer/model/sheets/readSheet.ts'
import { scopeOnDay } from '#renderer/model/sheets/scopeOnDay.ts'

import type { ReadView } from '../session/toolView.ts'
import { type Poster, posterOf } from '../sheets/posterOf.ts'
import { cut } from './foundList.ts'

/**
 * Limits used when the caller gives none. On a sheet the number holds for each list by itself, so
 * 40 areas may stand beside 40 actors.
 */
const MOST_ON_A_SHEET = 40
const MOST_ON_A_MAP = 200

/** The narrowest width that a tile of each size has on the page. */
const TILE_WIDTHS = { s: 92, m: 98, l: 128 } as const

/** What a capability sheet lays out, and how its poster stands. */
export function inspectSheet(view: ReadView, sheet: Diagram, limit: number = MOST_ON_A_SHEET): object {
  const poster = posterOf(sheet, view)
  const { areas, journey, actors, unitsNotDrawn, unmapped } = poster.laidOut
  // One flat list serves both the names that are likely cut and the counts, so the two speak of
  // the same capabilities.
  const capabilities = areas.flatMap(capabilitiesIn)
  const { id, name, kind } = sheet
  // A sheet without a journey has no journey entry, yet its phases, steps and lanes are still
  // counted as 0. Steps are added up over every cell of every lane.
  return {
    diagramId: id,
    name,
    kind,
    poster: posterLine(poster, capabilities, limit),
    ...(journey && { journey: journeyLine(journey) }),
    actors: {
      unitsNotDrawn,
      ...cut(
        actors.map(({ element, depth, outside, group, uses }) => ({
          id: element.id,
          name: element.name,
          depth,
          outside,
          group,
          ...uses,
        })),
        limit,
      ),
    },
    grid: gridLine(sheet),
    areas: cut(
      areas.map((area) => areaLine(area, sheet)),
      limit,
    ),
    unmapped: cut(unmapped.map(named), limit),
    counts: {
      phases: journey?.phases.length ?? 0,
      steps: (journey?.lanes ?? [])
        .flatMap(({ cells }) => cells)
        .reduce((sum, { steps }) => sum + steps.length, 0),
      lanes: journey?.lanes.length ?? 0,
      capabilities: capabilities.length,
      uncovered: capabilities.filter(({ coverage }) => coverage.coverage === 'uncovered').length,
    },
  }
}

const named = ({ id, name }: { readonly id: string; readonly name: string }) => ({ id, name })

/**
 * Capabilities inside groupings come first, then those that lie directly in the area.
 */
function capabilitiesIn({ groupings, capabilities }: SheetArea): readonly CapabilityRow[] {
  return [...groupings.flatMap((grouping) => grouping.capabilities), ...capabilities]
}

/**
 * Tells the poster as laid out, together with the choices kept on the sheet that shaped it, so
 * that an agent can see what was placed by hand and what still waits for a place.
 */
function posterLine(
  { sheet, layout }: Poster,
  capabilities: readonly CapabilityRow[],
  limit: number,
): object {
  const { placed, width, height, bandRows, blocks, waiting } = layout
  const { poster = {}, labels = [] } = sheet
  // The tile size picks the width that names are measured against. On an m tile a name has 98 to
  // fit in, over three lines, or over two when the capability carries a label.
  const tile = tileOf(sheet)
  // A label takes a line of its tile.
  const isCut = ({ element: { id, name } }: CapabilityRow) =>
    nameLikelyCut(name, TILE_WIDTHS[tile], labels.includes(id) ? 2 : 3)
  // An item of the poster without a place is told by its id and kind alone, as spreading undefined
  // adds nothing.
  return {
    placed,
    width,
    height,
    bandRows,
    tile,
    blocks,
    waiting: waiting.map(({ id }) => id),
    overlaps: overlapsOf(blocks),
    handPlaced: [...(sheet.cells?.values() ?? [])],
    labels,
    namesCut: cut(
      capabilities.filter(isCut).map(({ element }) => element.id),
      limit,
    ),
    items: (poster.items ?? []).map(({ id, kind }) => ({ id, kind, ...sheet.itemPlaces?.get(id) })),
  }
}

/**
 * Elements and steps are reduced to id and name, while the other fields of lanes and cells pass
 * through as they are. The name is set after the spread, so it is the actor's, or undefined for a
 * lane without an actor.
 */
function journeyLine({ element, phases, lanes }: SheetJourney): object {
  return {
    ...named(element),
    phases: phases.map(named),
    lanes: lanes.map(({ actor, cells, ...lane }) => ({
      ...lane,
      name: actor?.name,
      cells: cells.map(({ steps, ...cell }) => ({
        ...cell,
        steps: steps.map((step) => ({ ...named(step.element), outside: step.outside })),
      })),
    })),
  }
}

/**
 * The paper is told as it is stored, but an unknown size is measured as the default paper. The
 * paper 'fit' has no width or height of its own, so none is given.
 */
function gridLine({ paper = DEFAULT_PAPER, columns }: Diagram): object {
  const size = isPaperSize(paper) ? paper : DEFAULT_PAPER
  return {
    paper,
    ...(paper !== 'fit' && { width: paperWidth(size), height: paperHeight(size) }),
    columns,
    maxSpan: MAX_SPAN,
  }
}

/**
 * The span is 1 where none was chosen and is held to MAX_SPAN: with a maximum of 4, a stored 6 is
 * told as 4.
 */
function areaLine({ element, domain, groupings, capabilities }: SheetArea, { areaSpans }: Diagram): object {
  return {
    ...named(element),
    domain,
    span: Math.min(MAX_SPAN, chosenSpan(areaSpans, element.id) ?? 1),
    groupings: groupings.map((grouping) => ({
      ...named(grouping.element),
      capabilities: grouping.capabilities.map(capabilityLine),
    })),
    capabilities: capabilities.map(capabilityLine),
  }
}

/**
 * The coverage is a record with a field of the same name, so spreading it puts the plain word,
 * such as 'covered', beside the id.
 */
function capabilityLine({ element, depth, coverage }: CapabilityRow): object {
  return { ...named(element), depth, ...coverage }
}

/** The functions of a map against the applications that support them. */
export function inspectMap(view: ReadView, map: Diagram, limit: number = MOST_ON_A_MAP): object {
  const { scope, model, tree, today } = view
  // The day may come from another diagram of the model, which is why all of them are handed over.
  // A map without a day, beside a sheet set to 2040, is read in 2040, and support that ended in
  // 2035 no longer counts.
  const day = mapDay(map, model.diagrams.values(), today)
  const on = scopeOnDay({ index: tree.index(), scope, model: storedForm(model), day })
  // Both the map and the scope are brought to the form that readMap takes; the scope is already
  // the one of the chosen day.
  const { columns, rows, counts } = readMap(fromDiagram(map), on)
  const { id, name, kind } = map
  // The limit shortens columns and rows separately; the counts come from readMap and still cover
  // the whole map.
  return {
    diagramId: id,
    name,
    kind,
    columns: cut(
      columns.map((column) => ({ id: column.id, name: column.name, known: column.known })),
      limit,
    ),
    rows: cut(
      rows.map(({ element, depth, leaf, supportedBy, assignedTo, coverage, gaps }) => ({
        ...named(element),
        depth,
        leaf,
        supportedBy,
        assignedTo,
        coverage,
        gaps,
      })),
      limit,
    ),
    counts,
  }
}
