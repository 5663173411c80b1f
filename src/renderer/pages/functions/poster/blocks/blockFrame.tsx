import type { CSSProperties } from 'react'

import type { Rect } from '#renderer/geometry/rectangles.ts'

import { usePosterDrawing } from '../drawingContext.ts'
import { RESIZE_MARK } from '../posterMarks.ts'

/** Where a block stands on the stage. */
export function blockPlace({ x, y, width, height }: Rect): CSSProperties {
  return { left: x, top: y, width, height }
}

/** The corner by which a block is resized while the poster is designed. */
export function ResizeCorner() {
  const { design } = usePosterDrawing()
  return design && <i className="poster-resize" {...{ [RESIZE_MARK]: '' }} />
}
