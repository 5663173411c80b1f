import { type AgentAnswer, json } from '#shared/agentTools/agentAnswer.ts'

import type { CallArguments } from '../calls/call.ts'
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
  return onScreen(session, window, async (renderer) => {
    if (window.shell?.draft()) return DRAFT_OPEN
    renderer.focus(element.id)
    return json({ elementId: element.id, name: element.name, focused: true })
  })
}
