import type { Point, Rect } from '#renderer/geometry/rectangles.ts'

import { showAtFullSize } from '../canvas/atFullSize.ts'
import { type LabelBox, slideAlong, spreadLabels } from '../lines/spreadLabels.ts'

const LABELS = '.bk-edge-chip'
const CARDS = '.react-flow__node'
const BOUNDARY = '.react-flow__node-applicationBoundary'
const AT_MOST = 40
const LINE_SAMPLES = 24

interface LabelAtFullSize {
  readonly place: Rect
  /** How far it is from where its line has it. */
  readonly move: Point
}

/**
 * The labels of lines as they stand in a picture. On the screen they stand apart as its zoom wants it, which would
 * lead them away from their lines there.
 */
export function labelsAtFullSize(layer: Element): ReadonlyMap<Element, LabelAtFullSize> {
  const labels = [...layer.querySelectorAll<HTMLElement>(LABELS)]
  const cards = cardPlaces(layer, `${CARDS}:not(${BOUNDARY})`)
  const places = measuredLabels(layer)
  const slides = labels.map((label, index) => slideAlong(places[index]!, pointsOfLine(layer, label), cards))
  const boxes = places.map((place, index): LabelBox => {
    const { dx, dy } = slides[index]!
    return { ...place, id: String(index), x: place.x + dx, y: place.y + dy }
  })
  const moves = spreadLabels(boxes, cards, AT_MOST)
  return new Map(
    labels.map((label, index) => {
      const { id, ...box } = boxes[index]!
      const down = moves.get(id) ?? 0
      const { dx, dy } = slides[index]!
      return [label, { place: { ...box, y: box.y + down }, move: { x: dx, y: dy + down } }]
    }),
  )
}

/** Has the browser lay out a copy of the labels alone, and not the whole board, at its own size. */
function measuredLabels(layer: Element): readonly Rect[] {
  const board = layer.closest('[data-distance]')
  let copy = layer.querySelector('.react-flow__edgelabel-renderer')?.cloneNode(true) as
    | HTMLElement
    | undefined
  if (!board || !copy) return labelPlaces(layer)
  for (let around: Element = layer; board.contains(around); around = around.parentElement!) {
    const outer = around.cloneNode() as HTMLElement
    outer.append(copy)
    copy = outer
  }
  showAtFullSize(copy)
  copy.style.position = 'absolute'
  copy.style.visibility = 'hidden'
  board.after(copy)
  const places = labelPlaces(copy)
  copy.remove()
  return places
}

/** Where the canvas has put the cards, in pixels of the board. */
export function cardPlaces(layer: Element, which = CARDS): readonly Rect[] {
  return [...layer.querySelectorAll<HTMLElement>(which)].flatMap((card) => {
    const [, x, y] = /translate\((-?[\d.]+)px, *(-?[\d.]+)px\)/.exec(card.style.transform) ?? []
    return x === undefined
      ? []
      : [{ x: Number(x), y: Number(y), width: card.offsetWidth, height: card.offsetHeight }]
  })
}

/** Where the labels of lines stand when the board is read at full size; from afar they are drawn larger. */
export function labelPlaces(board: Element): readonly Rect[] {
  return [...board.querySelectorAll<HTMLElement>(LABELS)].map((label) => {
    const zoom = Number(getComputedStyle(label).getPropertyValue('--canvas-zoom')) || 1
    const { offsetLeft: x, offsetTop: y, offsetWidth, offsetHeight } = label
    const width = offsetWidth * zoom
    const height = offsetHeight * zoom
    return { x: x - width / 2, y: y - height / 2, width, height }
  })
}

function pointsOfLine(layer: Element, label: HTMLElement): readonly Point[] {
  const id = (label.dataset['testid'] ?? '').replace(/^edge-label-/, '')
  const path = layer.querySelector<SVGPathElement>(
    `.react-flow__edge[data-id="${CSS.escape(id)}"] .react-flow__edge-path`,
  )
  const step = (path?.getTotalLength() ?? 0) / LINE_SAMPLES
  if (!path || step === 0) return []
  return Array.from({ length: LINE_SAMPLES + 1 }, (_, at) => path.getPointAtLength(step * at))
}
