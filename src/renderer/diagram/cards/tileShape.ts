import type { NodeFigure } from '#renderer/geometry/cardFigures.ts'
import type { Element } from '#renderer/model/kinds/element.ts'

import type { CardData } from '../items/boardItems.ts'

const SHARP_RADIUS = 0
const SUBTLE_RADIUS = 2
const ROUNDED_RADIUS = 4
/** Larger than any card: its short sides become half circles. */
export const PILL_RADIUS = 999

/** People are pills, as long as nothing but their name stands in them. */
export function shapeRadiusFor(
  shape: NodeFigure,
  variant: Element['shapeVariant'],
  hasDescription: boolean,
): number {
  if (variant === 'sharp') return SHARP_RADIUS
  if (shape === 'actor' && !hasDescription) return PILL_RADIUS
  return variant === 'rounded' ? ROUNDED_RADIUS : SUBTLE_RADIUS
}

export function tileClass(shape: NodeFigure, outside = false): string {
  if (outside) return 'bk-tile bk-tile--outside'
  return shape === 'application' ? 'bk-tile' : 'bk-tile bk-tile--low'
}

/** What container boards tell apart by look. */
export function c4Attributes({ c4Context, element }: CardData, shape: NodeFigure) {
  return {
    'data-context': c4Context || undefined,
    'data-store': (shape === 'component' && element.shapeVariant === 'store') || undefined,
  }
}
