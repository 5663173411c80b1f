import { DrawingView } from '#renderer/lazyParts.ts'
import { useShell } from '#renderer/shell/sources/useShell.ts'

import { printDocument } from '../files/savePicture.ts'
import { useWorkspace } from '../workspaceParts.ts'
import type { ViewHostProps } from './laidOutViews.tsx'

/** A drawing that somebody made by hand. */
export function DrawingHost({ view, given }: ViewHostProps) {
  const { diagnostics } = useShell()
  const { drawings, files, pages, project, readOnly, renderer } = useWorkspace()
  return (
    <DrawingView
      view={view}
      scope={project.id}
      bar={given.pageBar}
      onHandle={renderer.onPageHandle}
      print={(page) => printDocument({ diagnostics, files }, page, 'drawingPrint')}
      openView={pages.openView}
      openElement={pages.openDocumentation}
      onNewView={readOnly ? undefined : drawings.chooseView}
    />
  )
}
