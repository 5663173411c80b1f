/*
 * Finds an element, brings up a view that shows it and points at it there. The element is looked
 * up before onScreen is called, so an unknown id is refused without involving the window. The rest
 * runs in the callback, which gets the renderer to point with.
 */
import { storedForm } from '#renderer/model/kinds/workingModel.ts'
import { viewsShowing } from '#renderer/model/search/viewsShowing.ts'
import { type AgentAnswer, json, refused } from '#shared/agentTools/agentAnswer.ts'

import type { CallArguments } from '../calls/call.ts'
import { viewShown } from '../calls/viewShown.ts'
import { DRAFT_OPEN } from '../screen/draftOpen.ts'
import type { AgentSession } from '../session/agentSession.ts'
import type { AgentWindow } from '../session/toolView.ts'
import { recordNamed } from '../writes/recordNamed.ts'
import { onScreen } from './onScreen.ts'

/** Points the person at an element, wherever it is drawn. */
export function focusElement(
  { elementId }: CallArguments<'focus'>,
  session: AgentSession,
  window: AgentWindow,
): Promise<AgentAnswer> | AgentAnswer {
  const element = recordNamed('element', elementId, (id) => session.indexed().elements.get(id))
  if ('refusal' in element) return element
  const { id, name } = element
  return onScreen(session, window, async (renderer) => {
    // An open draft ends the call before any view is changed.
    if (window.shell?.draft()) return DRAFT_OPEN
    // Only the first view found is used; the active one is passed along to the search.
    const [shown] = viewsShowing(id, {
      index: session.tree.index(),
      model: storedForm(session.indexed()),
      activeId: session.activeDiagramId(),
      day: session.today(),
    })
    if (!shown) return refused('agent.notDrawn', `no view shows ${id}; app.open with its id opens its text`)
    // A page over the view would hide what is pointed at.
    await viewShown(shown.id, session, window)
    // This has to follow the awaited viewShown, so that the view is up before the renderer points
    // into it.
    renderer.focus(id, shown.id)
    return json({ elementId: id, name, focused: true })
  })
}
