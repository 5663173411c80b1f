import { clamp } from '#renderer/geometry/rectangles.ts'

import type { DiagramDefinition } from '../kinds/diagram.ts'

/** The areas of a sheet stand as cards in equal columns when their names are printed; a card may span several. */
export const AREA_COLUMN = { min: 300, gap: 12 } as const
export const MAX_SPAN = 4

/** About how high a card becomes, before it can be measured. */
const AREA_ESTIMATE = { row: 52, grouping: 60, base: 85 } as const

type Spans = NonNullable<DiagramDefinition['areaSpans']>

interface AreaCard {
  readonly id: string
  /** In columns. */
  readonly span: number
  readonly height: number
}

export interface PackedArea {
  readonly id: string
  /** The leftmost, counted from 0. */
  readonly column: number
  readonly span: number
  readonly top: number
}

/** An area by how much it holds. */
export interface AreaContent {
  readonly id: string
  /** How many capabilities each grouping has. */
  readonly groupings: readonly number[]
  readonly loose: number
  /** The width that a person chose. */
  readonly fixed?: number | undefined
}

export function columnsFor(width: number): number {
  if (!Number.isFinite(width)) return 1
  return Math.max(1, Math.floor((width + AREA_COLUMN.gap) / (AREA_COLUMN.min + AREA_COLUMN.gap)))
}

export function sheetColumns({ columns }: Pick<DiagramDefinition, 'columns'>, width: number): number {
  return columns !== undefined && isCount(columns) ? columns : columnsFor(width)
}

const isCount = (value: number) => Number.isInteger(value) && value >= 1

/** The width that a person gave an area. One column is no choice, and an id may be any word, "constructor" too. */
export function chosenSpan(spans: Spans | undefined, areaId: string): number | undefined {
  const span = spans && Object.hasOwn(spans, areaId) ? spans[areaId] : undefined
  return span !== undefined && isCount(span) && span > 1 ? span : undefined
}

export function spanOf(
  { areaSpans }: Pick<DiagramDefinition, 'areaSpans'>,
  areaId: string,
  columns: number,
): number {
  return clamp(chosenSpan(areaSpans, areaId) ?? 1, 1, widest(columns))
}

const widest = (columns: number) => Math.max(1, Math.min(MAX_SPAN, columns))

/** The widths with that of one area changed; nothing when none is left to say. */
export function withSpan(spans: Spans | undefined, areaId: string, span: number): Spans | undefined {
  const others = Object.entries(spans ?? {}).filter(([id]) => id !== areaId)
  const entries = span > 1 ? [...others, [areaId, Math.min(span, MAX_SPAN)] as const] : others
  return entries.length > 0 ? Object.fromEntries(entries) : undefined
}

/** Puts each card where it comes to stand highest, and of such places the leftmost. */
export function packAreas(
  cards: readonly AreaCard[],
  columns: number,
): { readonly placed: readonly PackedArea[]; readonly height: number } {
  const bottoms = Array.from({ length: Math.max(1, Math.floor(columns)) }, () => 0)
  const placed = cards.map(({ id, span: wanted, height }) => {
    const span = clamp(wanted, 1, bottoms.length)
    const tops = bottoms
      .slice(0, bottoms.length - span + 1)
      .map((_, column) => Math.max(...bottoms.slice(column, column + span)))
    const top = Math.min(...tops)
    const column = tops.indexOf(top)
    bottoms.fill(top + Math.max(0, height) + AREA_COLUMN.gap, column, column + span)
    return { id, column, span, top }
  })
  return { placed, height: Math.max(0, Math.max(...bottoms) - AREA_COLUMN.gap) }
}

function estimateAreaHeight({ groupings, loose }: AreaContent, span: number): number {
  const rowsHeight = (capabilities: number) => Math.ceil(capabilities / Math.max(1, span)) * AREA_ESTIMATE.row
  return (
    AREA_ESTIMATE.base +
    groupings.reduce((height, each) => height + AREA_ESTIMATE.grouping + rowsHeight(each), 0) +
    rowsHeight(loose)
  )
}

/** Widens one area after another, always the one that helps most, until the page is no higher than wanted. */
export function fitSpans(
  areas: readonly AreaContent[],
  columns: number,
  target = 0,
): ReadonlyMap<string, number> {
  const most = widest(columns)
  let spans = areas.map(({ fixed = 1 }) => clamp(fixed, 1, most))
  let score = scoreOf(areas, spans, columns)
  for (let left = areas.length * most; left > 0 && score.height > target; left -= 1) {
    const wider = areas.flatMap(({ fixed = 1 }, at) => {
      if (fixed > 1 || spans[at]! >= most) return []
      const tried = spans.with(at, spans[at]! + 1)
      return [{ spans: tried, score: scoreOf(areas, tried, columns) }]
    })
    const best = wider.toSorted((one, other) => compare(one.score, other.score))[0]
    if (!best || compare(best.score, score) >= 0) break
    ;({ spans, score } = best)
  }
  return new Map(areas.map(({ id }, at) => [id, spans[at]!]))
}

interface Score {
  readonly height: number
  /** How far down the columns reach, all together. */
  readonly filled: number
}

const compare = (one: Score, other: Score) => one.height - other.height || one.filled - other.filled

function scoreOf(areas: readonly AreaContent[], spans: readonly number[], columns: number): Score {
  const cards = areas.map((area, at) => {
    const span = spans[at]!
    return { id: area.id, span, height: estimateAreaHeight(area, span) }
  })
  const { placed, height } = packAreas(cards, columns)
  const bottoms = new Map<number, number>()
  placed.forEach(({ column, span, top }, at) => {
    for (let each = column; each < column + span; each += 1) bottoms.set(each, top + cards[at]!.height)
  })
  return { height, filled: [...bottoms.values()].reduce((sum, bottom) => sum + bottom, 0) }
}
