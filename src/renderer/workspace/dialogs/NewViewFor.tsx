import { NEW_VIEW_NAME, NEW_VIEWS } from '#renderer/model/views/newViews.ts'
import { NewViewDialog } from '#renderer/records/views/NewViewDialog.tsx'
import { useParts } from '#renderer/shell/parts/useParts.ts'
import { useShell } from '#renderer/shell/sources/useShell.ts'

import { useWorkspace } from '../workspaceParts.ts'

/** Asks which kind of view to make in the open scope. */
export function NewViewFor() {
  const { diagrams, drawings, landscapes, maps, session, sheets } = useWorkspace()
  const { drawingOrigin } = useShell()
  const { asking, make, stopAsking } = drawings
  const { props, services } = useParts()
  const unitView = (kind: 'chart' | 'conway') => {
    const name = services.s(NEW_VIEW_NAME[kind])
    return () => void diagrams.createView({ id: props.makeId(NEW_VIEWS[kind][0]), kind, name, members: [] })
  }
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
        chart: unitView('chart'),
        conway: unitView('conway'),
      }}
      onClose={stopAsking}
    />
  )
}
