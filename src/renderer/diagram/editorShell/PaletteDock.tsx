import type { StoredDiagram } from '#renderer/model/kinds/diagram.ts'

import { ElementPalette } from '../palette/ElementPalette.tsx'
import { addableKinds, boardMiddle } from '../toolbar/boardAdding.ts'
import type { EditorParts } from './editorParts.ts'

interface PaletteDockProps {
  readonly parts: EditorParts
  readonly view: StoredDiagram
}

export function PaletteDock({ parts, view }: PaletteDockProps) {
  if (!parts.view.keepRail) return null
  const { onAddExisting } = parts.props.ownership ?? {}
  return (
    <ElementPalette
      kinds={addableKinds(view)}
      onPress={(kind) => parts.adding.ask({ screen: boardMiddle(), kind })}
      onAddExisting={view.kind === 'layer7' && onAddExisting ? () => onAddExisting() : undefined}
    />
  )
}
