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
  const { diagrams, pages, readOnly, session } = useWorkspace()
  const { current, dispatch, ids, indexed } = session
  const actions = useMemo(
    () => sheetActions({ session: { current, dispatch, ids, indexed }, s }),
    [current, dispatch, ids, indexed, s],
  )
  const sheet = session.model.diagrams.find(({ kind }) => kind === 'sheet')
  const openSheet = (tab: string) => {
    const id = sheet?.id ?? diagrams.makeView('sheet')
    if (id !== undefined) moves.go({ page: 'sheet', id, tab })
  }
  return (
    <MapPage
      {...useFunctionPage(given)}
      map={view}
      actions={actions}
      onSheet={sheet || !readOnly ? openSheet : undefined}
      onOpenMap={pages.openView}
      onNewMap={readOnly ? undefined : () => void diagrams.makeView('map')}
      undoLast={() => undoStep(session)}
    />
  )
}
