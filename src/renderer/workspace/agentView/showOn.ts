import type { ScopePage } from '#renderer/shell/places/scopePage.ts'
import { isViewPageName } from '#shared/places/pages.ts'

import type { WorkspaceRequests } from '../openPages/useWorkspaceRequests.ts'

interface Showing {
  readonly session: { setActiveDiagramId(id: string): void }
  readonly requests: Pick<WorkspaceRequests, 'focusElement'>
}

/** Shows a place of the open scope. */
export function showOn({ session, requests }: Showing, { page, id, select, line, field }: ScopePage): void {
  if (id === undefined) return
  if (page === 'element') {
    requests.focusElement(id, { line, field })
    return
  }
  if (!isViewPageName(page)) return
  session.setActiveDiagramId(id)
  if (select !== undefined) requests.focusElement(select)
}
