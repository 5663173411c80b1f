import { useStrings } from '#renderer/kit/language/useStrings.ts'
import { ChartPage } from '#renderer/lazyParts.ts'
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
  const { chartChoice, landMoves, renderer, requests, scopeLabel } = useWorkspace()
  const { focus } = requests
  if (view.kind !== 'chart') return null
  return (
    <ChartPage
      view={view}
      readOnly={given.readOnly}
      selectedId={given.selectedId}
      onSelect={given.onSelect}
      asked={focus?.nonce === chartChoice.answered ? undefined : focus}
      onAnswered={() => focus && chartChoice.answer(focus.nonce)}
      chosenId={chartChoice.chosenOn(view.id)}
      onChoose={(assignmentId) => chartChoice.choose(view.id, assignmentId)}
      outline={given.outline}
      day={given.day}
      more={given.more}
      onDock={given.onDock}
      onHandle={renderer.onPageHandle}
      savePicture={(name, png) =>
        savePicture({ diagnostics, documents, notify, s }, name, png, 'chartExport')
      }
      landMoves={landMoves}
      takeMoves={chartChoice.takeMoves}
      scopeLabel={scopeLabel}
    />
  )
}
