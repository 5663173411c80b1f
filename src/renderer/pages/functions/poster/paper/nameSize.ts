import type { TileSize } from '#renderer/model/sheets/poster/posterSizes.ts'

/** The letters of a tile on a poster in its own size, in points. */
const NAME_PT: Readonly<Record<TileSize, number>> = { s: 8.25, m: 9.75, l: 10.5 }
/** From these sizes on a name is read across a table, and from some steps before a wall. */
const TABLE_FROM = 9
const WALL_FROM = 14
const SMALL_BELOW = 6

/** How large the names of tiles are on paper, and from how far they are read. */
export function nameSize(scale: number, tile: TileSize) {
  const points = NAME_PT[tile] * scale
  const reach = points < TABLE_FROM ? 'desk' : points < WALL_FROM ? 'table' : 'wall'
  return { points, reach, isSmall: points < SMALL_BELOW } as const
}
