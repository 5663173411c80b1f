import { useMemo } from 'react'

import { useStrings } from '#renderer/kit/language/useStrings.ts'
import { MapPage } from '#renderer/lazyParts.ts'
import { useParts } from '#renderer/shell/parts/useParts.ts'

import { undoStep } from '../actions/undoStep.ts'
import { sheetActions } from '../sheets/sheetActions.ts'
import { useWorkspace } from '../workspaceParts.ts'
import type { ViewHostProps } from './laidOutViews.tsx'
import { useFunctionPage } from './useFunctionPage.ts'

/** What covers the functions of the scope, as a map. */
export function MapHost({ view, given }: ViewHostProps) {
  const { t: s } = useStrings()
  const { moves } = useParts()
  const { maps, pages, readOnly, session, sheets } = useWorkspace()
  const { current, dispatch, ids, indexed } = session
  const actions = useMemo(
    () => sheetActions({ session: { current, dispatch, ids, indexed }, s }),
    [current, dispatch, ids, indexed, s],
  )
  const sheet = session.model.diagrams.find(({ kind }) => kind === 'sheet')
  const showSheet = sheet && ((tab: string) => moves.go({ page: 'sheet', id: sheet.id, tab }))
  return (
    <MapPage
      {...useFunctionPage(given)}
      map={view}
      actions={actions}
      onSheet={showSheet ?? (readOnly ? undefined : (tab) => void sheets.create(tab))}
      onOpenMap={pages.openView}
      onNewMap={readOnly ? undefined : () => void maps.create()}
      undoLast={() => undoStep(session)}
    />
  )
}
