import { type Point, type Rect, rectCenter } from '#renderer/geometry/rectangles.ts'

import type { BpmnShape } from './bpmnDrawing.ts'
import { labelSize } from './wrapLabel.ts'

interface NamePlace {
  /** The middle of all its lines. */
  readonly at: Point
  readonly width: number
}

/** Where a shape bears its name that has no room for it inside. */
export function nameOutside({ kind, bounds, label }: BpmnShape): NamePlace | undefined {
  const { x } = rectCenter(bounds)
  const below = { at: { x, y: bounds.y + bounds.height + 10 }, width: 90 }
  const told = label && { at: rectCenter(label), width: label.width }
  if (kind === 'event') return told ?? below
  if (kind === 'gateway') return told ?? { at: { x, y: bounds.y - 10 }, width: 120 }
  return kind === 'dataObject' || kind === 'dataStore' ? below : undefined
}

/** What such a name takes up in the picture: a long word goes beyond its place on both sides. */
export function nameBox(shape: BpmnShape): Rect | undefined {
  const place = nameOutside(shape)
  if (!place || shape.name === undefined) return undefined
  const { width, height } = labelSize(shape.name, place.width)
  return { x: place.at.x - width / 2, y: place.at.y - height / 2, width, height }
}
