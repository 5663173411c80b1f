import type { DragEvent } from 'react'

import type { ChartActs } from '../chartDrawing.ts'

/** Under this type a dragged box carries the id of its unit. */
const DRAGGED = 'application/x-tolmar-unit'

/** Lets a box be dropped on another one, which then is proposed as its parent. */
export function boxDragging(unitId: string, acts: Pick<ChartActs, 'move'>) {
  return {
    draggable: true,
    onDragStart({ dataTransfer }: DragEvent) {
      dataTransfer.setData(DRAGGED, unitId)
      dataTransfer.effectAllowed = 'move'
    },
    onDragOver(event: DragEvent) {
      if (event.dataTransfer.types.includes(DRAGGED)) event.preventDefault()
    },
    onDrop(event: DragEvent) {
      const dragged = event.dataTransfer.getData(DRAGGED)
      if (dragged === '' || dragged === unitId) return
      event.preventDefault()
      acts.move(dragged, unitId)
    },
  }
}
