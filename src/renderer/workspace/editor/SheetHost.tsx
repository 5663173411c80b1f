import { useMemo } from 'react'

import { useStrings } from '#renderer/kit/language/useStrings.ts'
import { SheetPage } from '#renderer/lazyParts.ts'
import { useParts } from '#renderer/shell/parts/useParts.ts'
import { useShell } from '#renderer/shell/sources/useShell.ts'

import { printDocument } from '../files/savePicture.ts'
import { posterActions } from '../sheets/posterActions.ts'
import { sheetActions } from '../sheets/sheetActions.ts'
import { useWorkspace } from '../workspaceParts.ts'
import type { ViewHostProps } from './laidOutViews.tsx'
import { useFunctionPage } from './useFunctionPage.ts'

/** The functions of the scope on a sheet, with its poster. */
export function SheetHost({ view, given }: ViewHostProps) {
  const { t: s } = useStrings()
  const { diagnostics } = useShell()
  const { makeId } = useParts().props
  const { diagrams, files, pages, readOnly, session } = useWorkspace()
  const { current, dispatch, ids, indexed, redo, undo } = session
  const { id } = view
  const acts = useMemo(() => {
    const at = { session: { current, dispatch, ids, indexed, redo, undo }, s, sheetId: id, makeId }
    return { actions: sheetActions(at), poster: posterActions(at) }
  }, [current, dispatch, ids, indexed, redo, undo, s, id, makeId])

  const map = session.model.diagrams.find(({ kind }) => kind === 'map')
  const makeMap = readOnly ? undefined : () => void diagrams.makeView('map')
  const showMap = map ? () => pages.openView(map.id) : makeMap
  return (
    <SheetPage
      {...useFunctionPage(given)}
      {...acts}
      sheet={view}
      printPoster={(page) => printDocument({ diagnostics, files }, page, 'posterExport')}
      onCoverage={showMap}
    />
  )
}
