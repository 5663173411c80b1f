import { GROUP_PAD } from './gridBoard.ts'

export interface Cell {
  readonly column: number
  readonly row: number
}

/** The cells from the first to the last that a group takes. A card in none has an area of its own. */
export interface Area {
  readonly group: string | undefined
  readonly left: number
  readonly right: number
  readonly top: number
  readonly bottom: number
  /** The cells of its cards, by their index on the board. */
  readonly seats: ReadonlyMap<number, Cell>
}

export function areaOf(group: string | undefined, seats: ReadonlyMap<number, Cell>): Area {
  const cells = [...seats.values()]
  const [columns, rows] = [cells.map(({ column }) => column), cells.map(({ row }) => row)]
  return {
    group,
    left: Math.min(...columns),
    right: Math.max(...columns),
    top: Math.min(...rows),
    bottom: Math.max(...rows),
    seats,
  }
}

export function withCard(
  areas: readonly Area[],
  group: string | undefined,
  card: number,
  cell: Cell,
): readonly Area[] {
  const own = ownArea(areas, group)
  return [...areas.filter((area) => area !== own), areaOf(group, new Map(own?.seats).set(card, cell))]
}

export function ownArea(areas: readonly Area[], group: string | undefined): Area | undefined {
  return group === undefined ? undefined : areas.find((area) => area.group === group)
}

export function areasMeet(one: Area, other: Area): boolean {
  return sharesColumn(one, other) && one.top <= other.bottom && other.top <= one.bottom
}

export function areaHolds({ left, right, top, bottom }: Area, { column, row }: Cell): boolean {
  return left <= column && column <= right && top <= row && row <= bottom
}

export function cellsIn({ left, right, top, bottom }: Area): readonly Cell[] {
  return Array.from({ length: bottom - top + 1 }, (_, row) =>
    Array.from({ length: right - left + 1 }, (_cell, column) => ({ column: left + column, row: top + row })),
  ).flat()
}

/** What all of them take together. */
export function areaAround(areas: readonly Area[]): Area {
  return areaOf(undefined, new Map(areas.flatMap(({ seats }) => [...seats])))
}

/** What the borders and names of groups need between two rows that follow each other. */
export function roomForBorders(areas: readonly Area[], above: number, below: number): number {
  const needs = areas
    .filter(({ bottom }) => bottom === above)
    .flatMap((upper) =>
      areas
        .filter((lower) => lower.top === below && sharesColumn(upper, lower))
        .map((lower) => (upper.group ? GROUP_PAD.bottom : 0) + (lower.group ? GROUP_PAD.top : 0)),
    )
  return Math.max(0, ...needs)
}

function sharesColumn(one: Area, other: Area): boolean {
  return one.left <= other.right && other.left <= one.right
}

/** Numbered from the first column and row; those where no card sits are left out. */
export function withoutGaps(areas: readonly Area[]): readonly Area[] {
  const cells = areas.flatMap(({ seats }) => [...seats.values()])
  const ranks = (values: readonly number[]) =>
    new Map([...new Set(values)].toSorted((a, b) => a - b).map((value, i) => [value, i]))
  const columns = ranks(cells.map(({ column }) => column))
  const rows = ranks(cells.map(({ row }) => row))
  return areas.map((area) =>
    movedTo(area, ({ column, row }) => ({ column: columns.get(column)!, row: rows.get(row)! })),
  )
}

export function movedTo({ group, seats }: Area, move: (cell: Cell) => Cell): Area {
  return areaOf(group, new Map([...seats].map(([card, cell]) => [card, move(cell)])))
}
