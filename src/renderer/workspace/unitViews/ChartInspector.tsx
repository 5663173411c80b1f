import { shownAsOf } from '#renderer/diagram/editorShell/shownDay/dayShown.ts'
import { ChartSummary } from '#renderer/lazyParts.ts'
import type { StoredDiagram } from '#renderer/model/kinds/diagram.ts'
import { ROOT_SCOPE } from '#renderer/model/kinds/scopePaths.ts'
import { useParts } from '#renderer/shell/parts/useParts.ts'
import { NOT_YET } from '#shared/appCommands/notYet.ts'

import { useWorkspace } from '../workspaceParts.ts'

interface ChartInspectorProps {
  /** As it is stored. */
  readonly view: StoredDiagram
}

/** What stands beside a chart while no unit is selected on it. */
export function ChartInspector({ view }: ChartInspectorProps) {
  const { moves } = useParts()
  const { requests, scopeLabel, viewing } = useWorkspace()
  const openPerson = (id: string) => moves.go({ scope: ROOT_SCOPE, page: 'people', select: id })
  return (
    <ChartSummary
      viewId={view.id}
      asOf={shownAsOf(view, viewing.days)}
      scopeLabel={scopeLabel}
      onGoTo={requests.focusElement}
      onOpenPerson={NOT_YET.has('people') ? undefined : openPerson}
    />
  )
}
