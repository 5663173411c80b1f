import { shownAsOf } from '#renderer/diagram/editorShell/shownDay/dayShown.ts'
import { AssignmentInspector, ChartSummary } from '#renderer/lazyParts.ts'
import type { StoredDiagram } from '#renderer/model/kinds/diagram.ts'
import { useParts } from '#renderer/shell/parts/useParts.ts'

import { useWorkspace } from '../workspaceParts.ts'

interface ChartInspectorProps {
  /** As it is stored. */
  readonly view: StoredDiagram
}

/** What stands beside a chart while no unit is selected on it: the person chosen, or else the chart as a whole. */
export function ChartInspector({ view }: ChartInspectorProps) {
  const { tree } = useParts()
  const { chartChoice, requests, session, viewing } = useWorkspace()
  const { assignments = [] } = session.model
  const chosenId = chartChoice.chosenOn(view.id)
  const isThere =
    assignments.some(({ id }) => id === chosenId) ||
    tree.index.assignments().some(({ assignment }) => assignment.id === chosenId)

  const day = shownAsOf(view, viewing.days)
  if (chosenId !== undefined && isThere) {
    return <AssignmentInspector assignmentId={chosenId} day={day} />
  }
  return <ChartSummary viewId={view.id} asOf={day} onGoTo={requests.focusElement} />
}
