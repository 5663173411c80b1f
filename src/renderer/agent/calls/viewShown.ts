import { diagramKind, viewPage } from '#shared/places/pages.ts'

import type { AgentSession } from '../session/agentSession.ts'
import type { AgentWindow } from '../session/toolView.ts'

/**
 * Leaves the page that lies over a view which an agent works on or looks at, and waits for the first layout of that view:
 * it moves cards and the revision, so the agent's next call would be about another board than the one answered.
 */
export async function viewShown(
  id: string | undefined,
  session: AgentSession,
  { shell }: AgentWindow,
): Promise<void> {
  const view = id === undefined ? undefined : session.indexed().diagrams.get(id)
  if (!view || session.inScript || shell?.draft()) return
  if (shell?.screen().page) {
    await shell.open({ scope: session.scope, page: viewPage(diagramKind(view.kind)), id: view.id })
  }
  // A window that cannot draw now lays it out later.
  if (view.needsLayout) await session.renderer?.show(view.id).catch(() => {})
}
