import { useEdges, useOptionsStore, useReactFlowStoreApi } from '@xyflow/react'
import { useEffect } from 'react'

import { type Point, type Rect, unionRects } from '#renderer/geometry/rectangles.ts'

import { useRouteEditing } from '../canvas/routeEditingContext.ts'
import { cornersOf } from './drawnLines.ts'
import { type LabelBox, type Leg, NO_SLIDE, slideAlong, slideOffLines, spreadLabels } from './spreadLabels.ts'

/** The board has come to rest. */
const SETTLE_MS = 120
const LINE_SAMPLES = 24
const LABEL = 'edge-label-'
const CARDS = '.react-flow__node:not(.react-flow__node-applicationBoundary)'

interface LabelSpreadProps {
  /** In pixels of the screen; a label that would have to go further stays. */
  readonly maxMove?: number | undefined
  /** Labels first look for room on their own line. */
  readonly alongLine?: boolean
}

/** Moves labels apart on the screen. Where they are stored does not change. */
export function LabelSpread({ maxMove, alongLine = false }: LabelSpreadProps) {
  const board = useOptionsStore(({ domNode }) => domNode)
  const { viewportStore } = useReactFlowStoreApi()
  const lines = useEdges()
  const { showLabels } = useRouteEditing()

  useEffect(() => {
    if (!board) return undefined
    const zoomNow = () => viewportStore.getState().transform[2]
    const spread = () => spreadOn(board, zoomNow(), { maxMove, alongLine })
    let settled = setTimeout(spread, SETTLE_MS)
    let zoom = zoomNow()
    const stopFollowing = viewportStore.subscribe(() => {
      if (zoomNow() === zoom) return
      zoom = zoomNow()
      clearTimeout(settled)
      settled = setTimeout(spread, SETTLE_MS)
    })
    const layer = board.querySelector('.react-flow__edgelabel-renderer')
    const added = new MutationObserver((changes) => {
      if (changes.some(({ addedNodes }) => addedNodes.length > 0)) spread()
    })
    if (layer) added.observe(layer, { childList: true })
    return () => {
      stopFollowing()
      clearTimeout(settled)
      added.disconnect()
    }
  }, [board, viewportStore, lines, showLabels, maxMove, alongLine])
  return null
}

function spreadOn(board: Element, zoom: number, { maxMove, alongLine }: LabelSpreadProps) {
  const labels = [...board.querySelectorAll<HTMLElement>('.bk-edge-chip')]
  if (labels.length === 0) return
  const cards = [...board.querySelectorAll(CARDS)].map(boxOf)
  const legs = legsOn(board)
  const pills = [...board.querySelectorAll('.bk-edge-pill > *, .selected > .react-flow__edgeupdater')].map(
    boxOf,
  )

  const slides = new Map<string, { dx: number; dy: number }>()
  const boxes = labels.map((label): LabelBox => {
    const id = label.dataset['testid'] ?? ''
    const box = unmoved(label, zoom)
    const way = () => lineOf(board, id)
    const clear = slideOffLines({ ...box, id: lineIdOf(id) }, way, legs, cards)
    const slide = clear ?? (alongLine ? slideAlong(box, way(), cards) : NO_SLIDE)
    slides.set(id, slide)
    return { ...box, id, x: box.x + slide.dx, y: box.y + slide.dy }
  })
  const moves = spreadLabels(boxes, [...cards, ...pills], maxMove)
  for (const label of labels) {
    const id = label.dataset['testid'] ?? ''
    const { dx, dy } = slides.get(id)!
    nudge(label, 'x', dx / zoom)
    nudge(label, 'y', (dy + (moves.get(id) ?? 0)) / zoom)
  }
}

function boxOf(element: Element): Rect {
  const { x, y, width, height } = element.getBoundingClientRect()
  return { x, y, width, height }
}

/** Where the label stands without its nudge. */
function unmoved(label: HTMLElement, zoom: number): Rect {
  const box = boxOf(label)
  const nudged = (axis: 'x' | 'y') =>
    Number.parseFloat(label.style.getPropertyValue(`--bk-nudge-${axis}`)) || 0
  return { ...box, x: box.x - nudged('x') * zoom, y: box.y - nudged('y') * zoom }
}

function nudge(label: HTMLElement, axis: 'x' | 'y', by: number) {
  const name = `--bk-nudge-${axis}`
  if (by === 0) label.style.removeProperty(name)
  else label.style.setProperty(name, `${by.toFixed(2)}px`)
}

const lineIdOf = (label: string) => label.slice(LABEL.length)

function legsOn(board: Element): readonly Leg[] {
  const paths = [...board.querySelectorAll<SVGPathElement>('.react-flow__edge .react-flow__edge-path')]
  const shown = paths[0] && layerShown(paths[0])
  if (!shown) return []
  return paths.flatMap((path) => {
    const line = path.closest<SVGElement>('.react-flow__edge')?.dataset['id'] ?? ''
    const corners = cornersOf(path.getAttribute('d') ?? '').map(({ x, y }) => ({
      x: shown.x + x * shown.zoom,
      y: shown.y + y * shown.zoom,
      width: 0,
      height: 0,
    }))
    const outermost = [corners[0], corners.at(-1)]
    return corners.slice(1).flatMap((to, at) => {
      const ofLeg = [corners[at]!, to]
      const rect = unionRects(ofLeg)
      return rect ? [{ line, rect, ends: ofLeg.filter((corner) => outermost.includes(corner)) }] : []
    })
  })
}

/** Points along the drawn line of a label, on the screen. */
function lineOf(board: Element, label: string): Point[] {
  const edge = board.querySelector(`.react-flow__edge[data-id="${CSS.escape(lineIdOf(label))}"]`)
  return edge ? pointsAlong(edge, (length) => length / LINE_SAMPLES) : []
}

/** Where the path of a line runs on the screen, at even steps from end to end. */
export function pointsAlong(edge: Element, stepOf: (length: number) => number): Point[] {
  const path = edge.querySelector<SVGPathElement>('.react-flow__edge-path')
  const shown = layerShown(edge)
  const length = path?.getTotalLength?.() ?? 0
  if (!path || !shown || length === 0) return []
  const steps = Math.max(1, Math.round(length / stepOf(length)))
  return Array.from({ length: steps + 1 }, (_, at) => {
    const { x, y } = path.getPointAtLength((length * at) / steps)
    return { x: shown.x + x * shown.zoom, y: shown.y + y * shown.zoom }
  })
}

/** How the layer of a line comes onto the screen. The line itself cannot be asked: Safari leaves the zoom out. */
function layerShown(line: Element): (Point & { readonly zoom: number }) | undefined {
  const layer = line.closest<HTMLElement>('.react-flow__viewport')
  if (!layer?.offsetWidth) return undefined
  const { x, y, width } = layer.getBoundingClientRect()
  return { x, y, zoom: width / layer.offsetWidth }
}
