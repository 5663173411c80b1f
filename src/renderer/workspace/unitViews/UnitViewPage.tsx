import { useStrings } from '#renderer/kit/language/useStrings.ts'
import { ChartPage, ConwayPage } from '#renderer/lazyParts.ts'
import { useParts } from '#renderer/shell/parts/useParts.ts'
import { useShell } from '#renderer/shell/sources/useShell.ts'

import type { ViewHostProps } from '../editor/laidOutViews.tsx'
import { savePicture } from '../files/savePicture.ts'
import { useWorkspace } from '../workspaceParts.ts'

/** The units of the scope, as a chart or a Conway map. */
export function UnitViewPage({ view, given }: ViewHostProps) {
  const { t: s } = useStrings()
  const { diagnostics, documents } = useShell()
  const { notify } = useParts().services.toasts
  const workspace = useWorkspace()
  const { chartChoice, landMoves, pages, renderer, requests, scopeLabel, session, showElement } = workspace
  const { focus } = requests
  const common = {
    view,
    readOnly: given.readOnly,
    selectedId: given.selectedId,
    onSelect: given.onSelect,
    asked: focus?.nonce === chartChoice.answered ? undefined : focus,
    onAnswered: () => focus && chartChoice.answer(focus.nonce),
    onHandle: renderer.onPageHandle,
    scopeLabel,
  }
  if (view.kind === 'conway') {
    const landscape = session.model.diagrams.find(({ kind }) => kind === 'layer7')
    return (
      <ConwayPage
        {...common}
        pageBar={given.pageBar}
        writeIn={workspace.writeIn}
        onOpen={showElement.show}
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
      savePicture={(name, png) =>
        savePicture({ diagnostics, documents, notify, s }, name, png, 'chartExport')
      }
      landMoves={landMoves}
      writeIn={workspace.writeIn}
      takeMoves={chartChoice.takeMoves}
    />
  )
}
