import { DrawingView } from '#renderer/lazyParts.ts'

import { focusOn, useShownBySelecting } from '../openPages/useWorkspaceRequests.ts'
import { useWorkspace } from '../workspaceParts.ts'
import type { ViewHostProps } from './laidOutViews.tsx'

/** A drawing that somebody made by hand. */
export function DrawingHost({ view, given }: ViewHostProps) {
  const { drawings, project, readOnly, renderer, requests } = useWorkspace()
  useShownBySelecting(focusOn(view.id, requests), requests)
  return (
    <DrawingView
      view={view}
      scope={project.id}
      bar={given.pageBar}
      onHandle={renderer.onPageHandle}
      onNewView={readOnly ? undefined : drawings.chooseView}
    />
  )
}
