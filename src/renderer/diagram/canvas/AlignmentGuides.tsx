import { useViewportStore } from '@xyflow/react'

import type { HelperLines } from './alignmentGuides.ts'

/** The lines on which the dragged card now stands with others, across the whole pane. */
export function AlignmentGuides({ vertical, horizontal }: HelperLines) {
  const [x, y, zoom] = useViewportStore(({ transform }) => transform)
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
