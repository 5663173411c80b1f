import { NewViewDialog } from '#renderer/records/views/NewViewDialog.tsx'

import { useWorkspace } from '../workspaceParts.ts'

/** Asks which kind of view to make in the open scope. */
export function NewViewFor() {
  const { diagrams, drawings, landscapes, maps, sheets } = useWorkspace()
  const { asking, stopAsking } = drawings
  return (
    <NewViewDialog
      open={asking !== undefined}
      canDraw={false}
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
