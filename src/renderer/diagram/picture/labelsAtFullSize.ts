import type { Point, Rect } from '#renderer/geometry/rectangles.ts'

import { type LabelBox, slideAlong, spreadLabels } from '../lines/spreadLabels.ts'

const LABELS = '.bk-edge-chip'
const CARDS = '.react-flow__node'
const BOUNDARY = '.react-flow__node-applicationBoundary'
const AT_MOST = 40
const LINE_SAMPLES = 24

/**
 * On the screen labels stand apart as its zoom wants it, which would lead them away from their lines in a picture.
 * The answer puts them back.
 */
export function labelsAtFullSize(layer: HTMLElement): () => void {
  const labels = [...layer.querySelectorAll<HTMLElement>(LABELS)]
  const before = labels.map((label) => label.style.cssText)
  const cards = cardPlaces(layer, `${CARDS}:not(${BOUNDARY})`)
  const places = labelPlaces(layer)
  const slides = labels.map((label, index) => slideAlong(places[index]!, pointsOfLine(layer, label), cards))
  const boxes = places.map((place, index): LabelBox => {
    const { dx, dy } = slides[index]!
    return { ...place, id: String(index), x: place.x + dx, y: place.y + dy }
  })
  const moves = spreadLabels(boxes, cards, AT_MOST)
  labels.forEach((label, index) => {
    const { dx, dy } = slides[index]!
    label.style.setProperty('--bk-nudge-x', `${dx}px`)
    label.style.setProperty('--bk-nudge-y', `${dy + (moves.get(String(index)) ?? 0)}px`)
  })
  return () => labels.forEach((label, index) => (label.style.cssText = before[index]!))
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
