import { NewViewDialog } from '#renderer/records/views/NewViewDialog.tsx'
import { useShell } from '#renderer/shell/sources/useShell.ts'

import { useWorkspace } from '../workspaceParts.ts'

/** Asks which kind of view to make in the open scope. */
export function NewViewFor() {
  const { diagrams, drawings, landscapes, maps, session, sheets } = useWorkspace()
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
      make={{
        landscape: diagrams.onCreateLayer7Diagram,
        sheet: sheets.create,
        map: maps.create,
        technology: landscapes.create,
      }}
      onClose={stopAsking}
    />
  )
}
