/*
 * Handles the three drag events of a board for items from its palette. While one hovers, the
 * listener hears its place in board coordinates; leaving or dropping tells it undefined. A drop
 * that can be read becomes either a domain group or an element.
 */
import { useReactFlow } from '@xyflow/react'
import type { DragEvent } from 'react'

import type { Point } from '#renderer/geometry/rectangles.ts'
import { useStrings } from '#renderer/kit/language/useStrings.ts'

import { useEditor } from '../editorShell/editorContext.ts'
import { addGroupAt } from '../landscape/groupCards.ts'
import { landingAt } from '../landscape/landingAt.ts'
import { allowedKindsOn } from '../palette/allowedKindsOn.ts'
import { PALETTE_DRAG_MIME, readPaletteDrop } from './paletteDrops.ts'

/** Takes what is dragged onto a board from its palette. */
export function usePaletteDrops(onPaletteDragOver?: (at: Point | undefined) => void) {
  const { t } = useStrings()
  const editor = useEditor()
  const { diagram, readOnly, state } = editor
  const { screenToFlowPosition } = useReactFlow()
  const placeOf = ({ clientX, clientY }: DragEvent) => screenToFlowPosition({ x: clientX, y: clientY })

  return {
    onDragOver(event: DragEvent) {
      if (!event.dataTransfer.types.includes(PALETTE_DRAG_MIME)) return
      // The browser lets something be dropped only where this default is prevented; other drags
      // return above and keep theirs.
      event.preventDefault()
      event.dataTransfer.dropEffect = 'move'
      if (!readOnly) onPaletteDragOver?.(placeOf(event))
    },
    onDragLeave: () => onPaletteDragOver?.(undefined),
    onDrop(event: DragEvent) {
      const text = readOnly ? '' : event.dataTransfer.getData(PALETTE_DRAG_MIME)
      const drop = readPaletteDrop(text, diagram, allowedKindsOn(diagram))
      // Comes before the return below, so that the hover mark also goes when the drop is refused.
      onPaletteDragOver?.(undefined)
      if (!drop) return
      event.preventDefault()
      const { seed } = drop
      const position = placeOf(event)
      // The seed is spread first, so kind, position and landing win over its fields.
      if (drop.target === 'domainGroup') addGroupAt(editor, position, t, seed)
      else state.actions.addElement({ ...seed, kind: drop.kind, position, ...landingAt(diagram, position) })
    },
  }
}
