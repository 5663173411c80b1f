import { seedTechnologyLandscape } from '#renderer/model/technology/seedTechnologyLandscape.ts'
import { useParts } from '#renderer/shell/parts/useParts.ts'

import type { DiagramActions } from '../actions/useDiagramActions.ts'
import type { WorkspaceRequests } from '../openPages/useWorkspaceRequests.ts'

/** Makes technology landscapes, and brings cards forward on them. */
export function useTechnologyLandscape(
  { createView }: Pick<DiagramActions, 'createView'>,
  { focusElement }: Pick<WorkspaceRequests, 'focusElement'>,
) {
  const { props, services } = useParts()
  return {
    create() {
      const named = { id: props.makeId('tl'), name: services.s('shell.newTechnology') }
      return createView(seedTechnologyLandscape(named))
    },
    showOn(elementId: string, viewId: string): void {
      focusElement(elementId, { view: viewId })
    },
  }
}
