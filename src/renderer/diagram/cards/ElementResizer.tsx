import { NodeResizer } from '@xyflow/react'

import { useNodeResize } from '../canvas/nodeResizeContext.ts'
import type { ResizeLimits } from '../items/boardItems.ts'

/** The canvas resizes the card as it goes; the model hears of it once, at the end. */
export function ElementResizer({ id, limits: { min, max } }: { id: string; limits: ResizeLimits }) {
  const { singleSelection, commitResize } = useNodeResize()
  return (
    <NodeResizer
      isVisible={singleSelection}
      minWidth={min.width}
      minHeight={min.height}
      maxWidth={max.width}
      maxHeight={max.height}
      onResizeEnd={(_, { x, y, width, height }) => commitResize(id, { x, y, width, height })}
    />
  )
}
