import { NewViewDialog } from '#renderer/records/views/NewViewDialog.tsx'
import { useShell } from '#renderer/shell/sources/useShell.ts'

import { useWorkspace } from '../workspaceParts.ts'

/** Asks which kind of view to make in the open scope. */
export function NewViewFor() {
  const { diagrams, drawings, session } = useWorkspace()
  const { drawingOrigin } = useShell()
  const { asking, make, stopAsking } = drawings
  return (
    <NewViewDialog
      open={asking !== undefined}
      naming={asking?.naming ?? false}
      about={asking?.about}
      elements={session.model.elements}
      canDraw={drawingOrigin?.() !== undefined}
      onMakeDrawing={make}
      onMake={(kind) => {
        if (kind === 'landscape') diagrams.onCreateLayer7Diagram()
        else diagrams.makeView(kind)
      }}
      onClose={stopAsking}
    />
  )
}
