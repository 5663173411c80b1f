import { useMemo } from 'react'

import { useStrings } from '#renderer/kit/language/useStrings.ts'
import { SheetPage } from '#renderer/lazyParts.ts'
import { useParts } from '#renderer/shell/parts/useParts.ts'
import { NOT_YET } from '#shared/appCommands/notYet.ts'

import { posterActions } from '../sheets/posterActions.ts'
import { sheetActions } from '../sheets/sheetActions.ts'
import { useWorkspace } from '../workspaceParts.ts'
import type { ViewHostProps } from './laidOutViews.tsx'

/** The functions of the scope on a sheet, with its poster. */
export function SheetHost({ view, given }: ViewHostProps) {
  const { t: s } = useStrings()
  const { props } = useParts()
  const { maps, ownership, pages, readOnly, session } = useWorkspace()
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
      more={given.more}
      onOpenDocumentation={pages.openDocumentation}
      onCoverage={NOT_YET.has('map') ? undefined : showMap}
    />
  )
}
