import type { Rect } from '#renderer/geometry/rectangles.ts'

import type { Command } from '../../commands/command.ts'
import type { StoredDiagram } from '../../kinds/diagram.ts'
import { POSTER_COLUMN_ID } from './firstLayout.ts'
import type { PosterLayout } from './posterPlaces.ts'

/**
 * Puts blocks and free items of a poster at their new places. The first block that anybody moves takes all others
 * along into the places they had: from then on the poster is laid out by what is stored.
 */
export function placeBlocks(
  { id: diagramId, geometry }: StoredDiagram,
  { blocks, waiting, placed }: PosterLayout,
  moved: ReadonlyMap<string, Rect>,
): readonly Command[] {
  const all = [...blocks, ...waiting]
  const movesBlocks = all.some(({ id }) => moved.has(id))
  const written = all
    .filter(({ id }) => moved.has(id) || (movesBlocks && !placed))
    .map((block) => ({ ...block, ...moved.get(block.id) }))
  const nodes = written.filter(({ id }) => id !== POSTER_COLUMN_ID)
  const boxes = written.filter(({ id }) => id === POSTER_COLUMN_ID)
  const items = (geometry?.items ?? []).filter(({ id }) => moved.has(id))
  return [
    ...(nodes.length > 0 ? [{ type: 'node.set', diagramId, nodes }] : []),
    ...(boxes.length > 0 ? [{ type: 'box.set', diagramId, boxes }] : []),
    ...items.map((item) => ({
      type: 'poster.item.place',
      diagramId,
      place: { ...item, ...moved.get(item.id) },
    })),
  ]
}
