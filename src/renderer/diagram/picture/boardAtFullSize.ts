import { expandRect, type Rect } from '#renderer/geometry/rectangles.ts'

import { showAtFullSize } from '../canvas/atFullSize.ts'
import { labelsAtFullSize } from './labelsAtFullSize.ts'

export interface BoardAtFullSize {
  /** Where its labels stand then, in pixels of the board. */
  readonly labels: readonly Rect[]
  /** Where its cards, lines and labels are, each with some room around it. */
  readonly places: ReadonlyMap<Element, Rect>
  /** To be called with the copy of each element, from the board inwards. */
  readonly dress: (copy: HTMLElement, element: Element) => void
}

/** What is on a board only to edit it. */
const EDITOR_CHROME = [
  'bk-boundary__empty',
  'react-flow__edgeupdater',
  'react-flow__handle',
  'react-flow__resize-control',
  'react-flow__nodesselection',
  'react-flow__selection',
  'kit-card__nub',
  'kit-line__hit',
]
/** For the heads of lines, and what stands out from a card. */
const AROUND = 24

/**
 * How a copy of a board is drawn as it is read at its own size, with its labels beside their lines. The board itself
 * keeps its look: to change that has the browser draw all cards again.
 */
export function boardAtFullSize(layer: HTMLElement): BoardAtFullSize {
  const labels = labelsAtFullSize(layer)
  const places = new Map(itemPlaces(layer))
  for (const [label, { place }] of labels) places.set(label, place)
  return {
    labels: Array.from(labels.values(), ({ place }) => place),
    places: new Map(Array.from(places, ([item, place]) => [item, expandRect(place, AROUND)])),
    dress(copy, element) {
      if (element.hasAttribute('data-distance')) showAtFullSize(copy)
      const { move } = labels.get(element) ?? {}
      if (!move) return
      copy.style.setProperty('--bk-nudge-x', `${move.x}px`)
      copy.style.setProperty('--bk-nudge-y', `${move.y}px`)
    },
  }
}

function itemPlaces(layer: HTMLElement): readonly (readonly [Element, Rect])[] {
  const { left, top } = layer.getBoundingClientRect()
  const zoom = new DOMMatrix(getComputedStyle(layer).transform).a || 1
  return [...layer.querySelectorAll(':is(.react-flow__edges, .react-flow__nodes) > *')].flatMap((item) => {
    // The drawing around a line has a size of its own.
    const drawn = item.localName === 'svg' ? item.querySelector('.react-flow__edge') : item
    if (!drawn) return []
    const { x, y, width, height } = drawn.getBoundingClientRect()
    const place = { x: (x - left) / zoom, y: (y - top) / zoom, width: width / zoom, height: height / zoom }
    return [[item, place] as const]
  })
}

export function isEditorChrome(part: Element): boolean {
  return EDITOR_CHROME.some((name) => part.classList.contains(name))
}
