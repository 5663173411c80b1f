import { useMemo } from 'react'

import { useStrings } from '#renderer/kit/language/useStrings.ts'
import { MapPage } from '#renderer/lazyParts.ts'
import { useParts } from '#renderer/shell/parts/useParts.ts'
import { useShell } from '#renderer/shell/sources/useShell.ts'

import { undoStep } from '../actions/undoStep.ts'
import { savePicture } from '../files/savePicture.ts'
import { sheetActions } from '../sheets/sheetActions.ts'
import { useWorkspace } from '../workspaceParts.ts'
import type { ViewHostProps } from './laidOutViews.tsx'

/** What covers the functions of the scope, as a map. */
export function MapHost({ view, given }: ViewHostProps) {
  const { t: s } = useStrings()
  const { diagnostics, documents } = useShell()
  const { moves, services } = useParts()
  const { notify } = services.toasts
  const { maps, ownership, pages, readOnly, renderer, session, sheets } = useWorkspace()
  const { current, dispatch, ids, indexed } = session
  const actions = useMemo(
    () => sheetActions({ session: { current, dispatch, ids, indexed }, s }),
    [current, dispatch, ids, indexed, s],
  )
  const sheet = session.model.diagrams.find(({ kind }) => kind === 'sheet')
  const showSheet = sheet && ((tab: string) => moves.go({ page: 'sheet', id: sheet.id, tab }))
  return (
    <MapPage
      map={view}
      actions={actions}
      writable={!readOnly}
      ownerOf={(id) => ownership.ownerOf?.(id)}
      unitRemoval={(unit) => ownership.unitDeletion?.([unit])}
      asked={given.selectedId}
      onShown={() => given.onSelect()}
      onHandle={renderer.onPageHandle}
      savePicture={(name, png, where) => savePicture({ diagnostics, documents, notify, s }, name, png, where)}
      more={given.more}
      onOpenDocumentation={pages.openDocumentation}
      onSheet={showSheet ?? (readOnly ? undefined : () => void sheets.create())}
      onOpenMap={pages.openView}
      onNewMap={readOnly ? undefined : () => void maps.create()}
      undoLast={() => undoStep(session)}
    />
  )
}
