import type { Rect } from '#renderer/geometry/rectangles.ts'

import type { Command } from '../../commands/command.ts'
import type { StoredDiagram } from '../../kinds/diagram.ts'
import { POSTER_COLUMN_ID, type PosterBlock } from './firstLayout.ts'
import type { PosterLayout } from './posterPlaces.ts'

/**
 * Puts blocks and free items of a poster at their new places. The first block that anybody moves takes all others
 * along into the places they had: from then on the poster is laid out by what is stored. Two who do so at once say the
 * same of these places, and apart from them what each has moved.
 */
export function placeBlocks(
  { id: diagramId, geometry }: StoredDiagram,
  { blocks, waiting, placed }: PosterLayout,
  moved: ReadonlyMap<string, Rect>,
): readonly Command[] {
  const all = [...blocks, ...waiting]
  const movedBlocks = all.flatMap((block) => {
    const place = moved.get(block.id)
    return place ? [{ ...block, ...place }] : []
  })
  const items = (geometry?.items ?? []).filter(({ id }) => moved.has(id))
  return [
    ...(movedBlocks.length > 0 && !placed ? blocksAt(diagramId, all) : []),
    ...blocksAt(diagramId, movedBlocks),
    ...items.map((item) => ({
      type: 'poster.item.place',
      diagramId,
      place: { ...item, ...moved.get(item.id) },
    })),
  ]
}

function blocksAt(diagramId: string, blocks: readonly PosterBlock[]): readonly Command[] {
  const nodes = blocks.filter(({ id }) => id !== POSTER_COLUMN_ID)
  const boxes = blocks.filter(({ id }) => id === POSTER_COLUMN_ID)
  return [
    ...(nodes.length > 0 ? [{ type: 'node.set', diagramId, nodes }] : []),
    ...(boxes.length > 0 ? [{ type: 'box.set', diagramId, boxes }] : []),
  ]
}
