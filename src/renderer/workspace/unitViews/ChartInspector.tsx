import { shownAsOf } from '#renderer/diagram/editorShell/shownDay/dayShown.ts'
import { AssignmentInspector, ChartSummary } from '#renderer/lazyParts.ts'
import type { StoredDiagram } from '#renderer/model/kinds/diagram.ts'
import { ROOT_SCOPE } from '#renderer/model/kinds/scopePaths.ts'
import { useParts } from '#renderer/shell/parts/useParts.ts'
import { NOT_YET } from '#shared/appCommands/notYet.ts'

import { useWorkspace } from '../workspaceParts.ts'

interface ChartInspectorProps {
  /** As it is stored. */
  readonly view: StoredDiagram
}

/** What stands beside a chart while no unit is selected on it: the person chosen, or else the chart as a whole. */
export function ChartInspector({ view }: ChartInspectorProps) {
  const { moves, tree } = useParts()
  const { chartChoice, requests, scopeLabel, session, viewing } = useWorkspace()
  const { assignments = [] } = session.model
  const chosenId = chartChoice.chosenOn(view.id)
  const isThere =
    assignments.some(({ id }) => id === chosenId) ||
    tree.index.assignments().some(({ assignment }) => assignment.id === chosenId)

  const day = shownAsOf(view, viewing.days)
  const openPerson = (id: string) => moves.go({ scope: ROOT_SCOPE, page: 'people', select: id })
  const onOpenPerson = NOT_YET.has('people') ? undefined : openPerson
  if (chosenId !== undefined && isThere) {
    return (
      <AssignmentInspector
        assignmentId={chosenId}
        day={day}
        scopeLabel={scopeLabel}
        onOpenPerson={onOpenPerson}
      />
    )
  }
  return (
    <ChartSummary
      viewId={view.id}
      asOf={day}
      scopeLabel={scopeLabel}
      onGoTo={requests.focusElement}
      onOpenPerson={onOpenPerson}
    />
  )
}
