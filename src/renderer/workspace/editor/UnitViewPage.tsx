import { ChartPage, ConwayPage } from '#renderer/lazyParts.ts'

import { focusOn } from '../openPages/useWorkspaceRequests.ts'
import { useWorkspace } from '../workspaceParts.ts'
import type { ViewHostProps } from './laidOutViews.tsx'

/** The units of the scope, as a chart or a Conway map. */
export function UnitViewPage({ view, given }: ViewHostProps) {
  const { chartChoice, renderer, requests } = useWorkspace()
  const common = {
    view,
    readOnly: given.readOnly,
    selectedId: given.selectedId,
    onSelect: given.onSelect,
    asked: focusOn(view.id, requests),
    onAnswered: requests.onShown,
    onHandle: renderer.onPageHandle,
  }
  if (view.kind === 'conway') {
    return <ConwayPage {...common} pageBar={given.pageBar} onGoTo={requests.focusElement} />
  }
  return (
    <ChartPage
      {...common}
      chosenId={chartChoice.chosenOn(view.id)}
      onChoose={(assignmentId) => chartChoice.choose(view.id, assignmentId)}
      outline={given.outline}
      day={given.day}
      more={given.more}
      onDock={given.onDock}
      takeMoves={chartChoice.takeMoves}
    />
  )
}
