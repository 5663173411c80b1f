import { ChartPage, ConwayPage } from '#renderer/lazyParts.ts'
import { indexedModel } from '#renderer/model/repositories/indexedModel.ts'
import { unitViewsHere } from '#renderer/model/treeIndex/unitViewsHere.ts'
import { useParts } from '#renderer/shell/parts/useParts.ts'

import { focusOn } from '../openPages/useWorkspaceRequests.ts'
import { useWorkspace } from '../workspaceParts.ts'
import type { ViewHostProps } from './laidOutViews.tsx'

/** The units of the scope, as a chart or a Conway map. */
export function UnitViewPage({ view, given }: ViewHostProps) {
  const { moves, tree } = useParts()
  const { chartChoice, pages, project, renderer, requests, session } = useWorkspace()
  const common = {
    view,
    readOnly: given.readOnly,
    selectedId: given.selectedId,
    onSelect: given.onSelect,
    asked: focusOn(view.id, requests),
    onAnswered: requests.onShown,
    onHandle: renderer.onPageHandle,
  }
  /** The map itself shows units and applications too: opened from it, they are shown with all they hold. */
  const open = (id: string) => {
    const model = session.current()
    const { at, scopeOf } = unitViewsHere(tree.index, project.path, indexedModel(model))
    const scope = scopeOf(id)
    const isUnit = at.unitAt(id) !== undefined
    const chart = model.diagrams.find(({ kind }) => kind === 'chart')
    if (scope !== undefined && scope !== project.path) {
      moves.go({ scope, page: isUnit ? 'element' : 'document', id })
    } else if (isUnit && chart) requests.focusElement(id, { view: chart.id })
    else pages.openDocumentation(id)
  }
  if (view.kind === 'conway') {
    const landscape = session.model.diagrams.find(({ kind }) => kind === 'layer7')
    return (
      <ConwayPage
        {...common}
        pageBar={given.pageBar}
        onOpen={open}
        onOpenPlan={pages.openPlan}
        onOpenLandscape={landscape && (() => pages.openView(landscape.id))}
      />
    )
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
