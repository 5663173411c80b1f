import type { Point } from '#renderer/geometry/rectangles.ts'
import {
  POSTER_TILES,
  sizeOf,
  TILE_GAP,
  tileBoxes,
  tileOf,
} from '#renderer/model/sheets/poster/posterSizes.ts'

import { markedAround } from '../posterMarks.ts'
import { MOVING, OVER, type PosterGesture, type PosterGround, type ReadGround } from './posterGround.ts'
import { cellAt } from './snapping.ts'

/** Moves a function to another area or grouping, or its tile to a cell of its own. */
export function tileDrag(ground: ReadGround, tile: HTMLElement): PosterGesture {
  const id = tile.dataset['elementId'] ?? ''
  const homeId = markedAround(tile, 'data-drop')?.id
  const mark = markedTarget()
  let at: Point | undefined
  const letGo = () => {
    mark(undefined)
    tile.removeAttribute(MOVING)
    tile.style.translate = ''
  }
  return {
    move({ x, y }, { clientX, clientY }) {
      at = { x: clientX, y: clientY }
      // So marked, it does not hide from the pointer what lies under it.
      tile.setAttribute(MOVING, '')
      tile.style.translate = `${x}px ${y}px`
      const target = targetAt(at)
      mark(target?.id === homeId ? undefined : target?.node)
    },
    finish() {
      const target = at && targetAt(at)
      letGo()
      if (!at || !target) return
      if (target.id === homeId) intoCell(ground(), tile, id, homeId, at)
      else intoTarget(ground(), id, target.id)
    },
    cancel: letGo,
  }
}

/** The area or grouping under a point of the screen. */
export function targetAt({ x, y }: Point) {
  const under = document.elementFromPoint(x, y)
  return under ? markedAround(under, 'data-drop') : undefined
}

/** Marks one thing at a time as what would take what is dragged. */
export function markedTarget(): (node: Element | undefined) => void {
  let marked: Element | undefined
  return (node) => {
    if (node === marked) return
    marked?.removeAttribute(OVER)
    node?.setAttribute(OVER, '')
    marked = node
  }
}

function intoTarget({ design, say, t }: PosterGround, id: string, targetId: string): void {
  const refusal = design.refusal(id, targetId)
  if (refusal !== undefined) say(refusal)
  else if (design.moveTile(id, targetId)) {
    say(t('sheet.poster.tileMoved', { name: design.nameOf(id), to: design.nameOf(targetId) }))
  }
}

function intoCell(ground: PosterGround, tile: HTMLElement, id: string, homeId: string, at: Point): void {
  const { camera, design, say, sheet, t } = ground
  const list = tile.closest('.poster-tiles')
  const room = roomOf(ground, homeId)
  if (!list || !room) return
  const rowHeight = (POSTER_TILES[tileOf(sheet)].height + TILE_GAP) * camera.at().zoom
  const cell = cellAt(at, list.getBoundingClientRect(), { ...room, rowHeight })
  if (design.cell(id, cell)) say(t('sheet.poster.tilePlaced', { name: design.nameOf(id) }))
}

/** How many tiles have room in an area or a grouping itself. */
function roomOf({ laidOut, page, sheet }: PosterGround, homeId: string) {
  for (const area of laidOut.areas) {
    const { element, groupings } = area
    const at = groupings.findIndex((grouping) => grouping.element.id === homeId)
    if (at < 0 && element.id !== homeId) continue
    const block = page.things.find((thing) => thing.id === element.id)
    const boxes = block && tileBoxes(sizeOf(area, sheet.areaSpans), block, tileOf(sheet))
    return boxes?.[at < 0 ? groupings.length : at]
  }
  return undefined
}
