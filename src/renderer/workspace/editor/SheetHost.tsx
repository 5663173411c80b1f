import { useMemo } from 'react'

import { useStrings } from '#renderer/kit/language/useStrings.ts'
import { SheetPage } from '#renderer/lazyParts.ts'
import { useParts } from '#renderer/shell/parts/useParts.ts'
import { useShell } from '#renderer/shell/sources/useShell.ts'

import { printDocument, savePicture } from '../files/savePicture.ts'
import { posterActions } from '../sheets/posterActions.ts'
import { sheetActions } from '../sheets/sheetActions.ts'
import { useWorkspace } from '../workspaceParts.ts'
import type { ViewHostProps } from './laidOutViews.tsx'

/** The functions of the scope on a sheet, with its poster. */
export function SheetHost({ view, given }: ViewHostProps) {
  const { t: s } = useStrings()
  const { diagnostics, documents } = useShell()
  const { props, services } = useParts()
  const { notify } = services.toasts
  const { files, maps, ownership, pages, readOnly, renderer, session } = useWorkspace()
  const { current, dispatch, ids, indexed, redo, undo } = session
  const { makeId } = props
  const { id } = view
  const acts = useMemo(() => {
    const at = { session: { current, dispatch, ids, indexed, redo, undo }, s, sheetId: id, makeId }
    return { actions: sheetActions(at), poster: posterActions(at) }
  }, [current, dispatch, ids, indexed, redo, undo, s, id, makeId])

  const map = session.model.diagrams.find(({ kind }) => kind === 'map')
  const makeMap = readOnly ? undefined : maps.create
  const showMap = map ? () => pages.openView(map.id) : makeMap
  return (
    <SheetPage
      {...acts}
      sheet={view}
      writable={!readOnly}
      ownerOf={(id) => ownership.ownerOf?.(id)}
      unitRemoval={(unit) => ownership.unitDeletion?.([unit])}
      asked={given.selectedId}
      onShown={() => given.onSelect()}
      onHandle={renderer.onPageHandle}
      savePicture={(name, png, where) => savePicture({ diagnostics, documents, notify, s }, name, png, where)}
      printPoster={(page) => printDocument({ diagnostics, files }, page, 'posterExport')}
      more={given.more}
      onOpenDocumentation={pages.openDocumentation}
      onCoverage={showMap}
    />
  )
}
