/*
 * Draws the palette beside a board, unless the rail is switched off, and turns a press into a
 * request to add that kind at the middle of the board.
 */
import { ElementPalette } from '../palette/ElementPalette.tsx'
import { addableKinds, boardMiddle } from '../toolbar/boardAdding.ts'
import { useEditor } from './editorContext.ts'

export function PaletteDock() {
  const { kept: board, view, adding, props } = useEditor()
  if (!view.keepRail) return null
  const { onAddExisting } = props.ownership ?? {}
  return (
    <ElementPalette
      kinds={addableKinds(board)}
      onPress={(kind) => adding.ask({ screen: boardMiddle(), kind })}
      onAddExisting={board.kind === 'layer7' && onAddExisting ? () => onAddExisting() : undefined}
    />
  )
}
