import { useViewportStore } from '@xyflow/react'

import type { HelperLines } from './alignmentGuides.ts'

const NOWHERE = [0, 0, 1] as const

/** The lines on which the dragged card now stands with others, across the whole pane. */
export function AlignmentGuides({ vertical, horizontal }: HelperLines) {
  const isShown = vertical !== undefined || horizontal !== undefined
  // Without a guide, a board that is moved has nothing to draw here.
  const [x, y, zoom] = useViewportStore(({ transform }) => (isShown ? transform : NOWHERE))
  return (
    <>
      {vertical !== undefined && (
        <div className="bk-guide" data-axis="vertical" style={{ left: vertical * zoom + x }} />
      )}
      {horizontal !== undefined && (
        <div className="bk-guide" data-axis="horizontal" style={{ top: horizontal * zoom + y }} />
      )}
    </>
  )
}
