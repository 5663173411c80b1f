import { MapPage } from '#renderer/lazyParts.ts'
import { useParts } from '#renderer/shell/parts/useParts.ts'

import { useWorkspace } from '../workspaceParts.ts'
import type { ViewHostProps } from './laidOutViews.tsx'
import { useFunctionPage } from './useFunctionPage.ts'

/** What covers the functions of the scope, as a map. */
export function MapHost(host: ViewHostProps) {
  const { moves } = useParts()
  const { diagrams, readOnly, session } = useWorkspace()
  const sheet = session.model.diagrams.find(({ kind }) => kind === 'sheet')
  const openSheet = (tab: string) => {
    const id = sheet?.id ?? diagrams.makeView('sheet')
    if (id !== undefined) moves.go({ page: 'sheet', id, tab })
  }
  return (
    <MapPage
      {...useFunctionPage(host)}
      map={host.view}
      onSheet={sheet || !readOnly ? openSheet : undefined}
      onNewMap={readOnly ? undefined : () => void diagrams.makeView('map')}
    />
  )
}
