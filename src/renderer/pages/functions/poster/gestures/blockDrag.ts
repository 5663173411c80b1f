/*
 * Turns a pointer drag on a block or free item into a snapped rectangle, written straight to the
 * node's style while the drag lasts and handed to the design once at the end. Moving and resizing
 * share one gesture and differ in the function that turns the pointer's distance into a rectangle.
 * That distance is added to the rectangle as it was pressed, so snapping errors don't pile up from
 * move to move. The drawing, limiting and placing helpers also serve the other gestures.
 */
import type { Point, Rect, Size } from '#renderer/geometry/rectangles.ts'
import { freeCorner } from '#renderer/model/sheets/poster/freePlace.ts'
import { posterBlockFloor } from '#renderer/model/sheets/poster/posterPlaces.ts'

import { MOVING, type PosterGesture, type PosterGround, type ReadGround } from './posterGround.ts'
import { landed, pulled, type SnapGiven, type Snapped } from './snapping.ts'

const LEAST_WIDTH = 96

/** A block or a free item that is moved, as it stood before. */
export interface HeldThing {
  readonly id: string
  readonly node: HTMLElement
  readonly rect: Rect
}

/** The block or the free item around what was pressed; nothing where its place is not known. */
export function thingAround(pressed: Element, { page }: PosterGround): HeldThing | undefined {
  const node = pressed.closest<HTMLElement>('[data-block], [data-item-id]')
  const { block, itemId } = node?.dataset ?? {}
  // An entry with an item is matched by the node's item id, any other by its block id.
  const thing = page.things.find(({ id, item }) => id === (item ? itemId : block))
  if (!node || !thing) return undefined
  const { id, x, y, width, height } = thing
  return { id, node, rect: { x, y, width, height } }
}

/** Moves a block or a free item. */
export function blockDrag(ground: ReadGround, held: HeldThing): PosterGesture {
  return rectDrag(ground, held, 'moved', ({ x, y }, given) => {
    const { rect } = held
    return landed({ ...rect, x: rect.x + x, y: rect.y + y }, cornerFor(ground(), held.id), given)
  })
}

/** Resizes one by its corner. */
export function blockResize(ground: ReadGround, held: HeldThing): PosterGesture {
  return rectDrag(ground, held, 'resized', ({ x, y }, given) => {
    const { rect } = held
    const wanted = { ...rect, width: rect.width + x, height: rect.height + y }
    // The least height depends on the width, so it is passed as a function and asked for the width
    // that snapping arrives at.
    return pulled(wanted, (width) => leastSize(ground(), held.id, width), given)
  })
}

function rectDrag(
  ground: ReadGround,
  held: HeldThing,
  how: 'moved' | 'resized',
  follow: (by: Point, given: SnapGiven) => Snapped,
): PosterGesture {
  const { id, node, rect } = held
  let now = rect
  // Finishing runs this too, before the new place is recorded, so a refused place leaves the node
  // where it was pressed. The reached rectangle stays in now.
  const letGo = () => {
    node.removeAttribute(MOVING)
    showGuides(ground().stage, {})
    drawAt(node, rect)
  }
  return {
    move(by, { altKey }) {
      const { camera, page, stage } = ground()
      // Without this filter the thing would catch on its own old edges and stick near where it
      // began.
      const others = page.things.filter((other) => other.id !== id)
      // Snapping reach is set in screen pixels, so it needs the zoom of the moment; the Alt key
      // switches from the grid to whole units.
      const snapped = follow(by, { others, zoom: camera.at().zoom, free: altKey })
      now = snapped.rect
      node.setAttribute(MOVING, '')
      drawAt(node, now)
      showGuides(stage, snapped.guides)
    },
    finish() {
      letGo()
      if (!placeThing(ground(), id, now)) return
      const { design, say, t } = ground()
      const name = design.nameOf(id)
      say(
        how === 'resized'
          ? t('sheet.poster.blockResized', { name, width: Math.round(now.width) })
          : t('sheet.poster.blockMoved', { name }),
      )
    },
    cancel: letGo,
  }
}

/** Answers whether it stands there now. The poster is drawn from its record again, so nothing drawn by hand may stay. */
export function placeThing({ design, page }: PosterGround, id: string, rect: Rect): boolean {
  return design.place(page.layout, new Map([[id, rect]]))
}

export function drawAt({ style }: HTMLElement, { x, y, width, height }: Rect): void {
  Object.assign(style, { left: `${x}px`, top: `${y}px`, width: `${width}px`, height: `${height}px` })
}

/** How far up and left a thing may go. */
export function cornerFor({ laidOut, page }: PosterGround, id: string): Point {
  return freeCorner(page.layout.blocks, id, laidOut.journey?.element.id)
}

export function leastSize({ laidOut, sheet }: PosterGround, id: string, width: number): Size {
  // The width is raised first, because the height must fit the width the thing will really get:
  // asked for 40, the floor is measured at 96.
  const wide = Math.max(LEAST_WIDTH, width)
  return { width: LEAST_WIDTH, height: posterBlockFloor(laidOut, sheet, id, wide) }
}

function showGuides(stage: HTMLElement, { x, y }: Partial<Point>): void {
  // Old guides go before new ones are drawn, so calling this with an empty object just clears
  // them.
  for (const guide of stage.querySelectorAll('.poster-guide')) guide.remove()
  const draw = (axis: 'left' | 'top', at: number | undefined) => {
    // Compared with undefined, since a line at 0 is a real one and must be drawn.
    if (at === undefined) return
    const guide = document.createElement('i')
    guide.className = 'poster-guide'
    guide.dataset['axis'] = axis
    guide.style[axis] = `${at}px`
    stage.append(guide)
  }
  draw('left', x)
  draw('top', y)
}
