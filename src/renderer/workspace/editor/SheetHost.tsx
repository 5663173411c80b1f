import { SheetPage } from '#renderer/lazyParts.ts'

import { useWorkspace } from '../workspaceParts.ts'
import type { ViewHostProps } from './laidOutViews.tsx'
import { useFunctionPage } from './useFunctionPage.ts'

/** The functions of the scope on a sheet, with its poster. */
export function SheetHost(host: ViewHostProps) {
  const { diagrams, pages, readOnly, session } = useWorkspace()
  const map = session.model.diagrams.find(({ kind }) => kind === 'map')
  const makeMap = readOnly ? undefined : () => void diagrams.makeView('map')
  const showMap = map ? () => pages.openView(map.id) : makeMap
  return <SheetPage {...useFunctionPage(host)} sheet={host.view} onCoverage={showMap} />
}
