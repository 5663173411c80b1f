import { useReactFlow } from '@xyflow/react'
import type { DragEvent } from 'react'

import { useEditor } from '../editorShell/editorContext.ts'
import { allowedKindsOn } from '../palette/allowedKindsOn.ts'
import type { BoardKind } from './boardKind.ts'
import { PALETTE_DRAG_MIME, readPaletteDrop } from './paletteDrops.ts'

/** Takes what is dragged onto a board from its palette. */
export function usePaletteDrops({ onAddByDrop, onAddDomainGroupByDrop, onPaletteDragOver }: BoardKind) {
  const { diagram, readOnly } = useEditor()
  const { screenToFlowPosition } = useReactFlow()
  const placeOf = ({ clientX, clientY }: DragEvent) => screenToFlowPosition({ x: clientX, y: clientY })

  return {
    onDragOver(event: DragEvent) {
      if (!event.dataTransfer.types.includes(PALETTE_DRAG_MIME)) return
      event.preventDefault()
      event.dataTransfer.dropEffect = 'move'
      if (!readOnly) onPaletteDragOver?.(placeOf(event))
    },
    onDragLeave: () => onPaletteDragOver?.(undefined),
    onDrop(event: DragEvent) {
      const text = readOnly ? '' : event.dataTransfer.getData(PALETTE_DRAG_MIME)
      const drop = readPaletteDrop(text, diagram, allowedKindsOn(diagram))
      onPaletteDragOver?.(undefined)
      if (!drop || (drop.target === 'domainGroup' && !onAddDomainGroupByDrop)) return
      event.preventDefault()
      if (drop.target === 'domainGroup') onAddDomainGroupByDrop?.(placeOf(event), drop.seed)
      else onAddByDrop(drop.kind, placeOf(event), drop.seed)
    },
  }
}
