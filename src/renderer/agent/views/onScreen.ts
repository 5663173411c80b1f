import { type AgentAnswer, type AgentRefusal, refused } from '#shared/agentTools/agentAnswer.ts'
import { reasonIn } from '#shared/words/reasonOf.ts'
import { DEFAULT_TRANSLATE } from '#shared/words/translate.ts'

import { DRAFT_OPEN } from '../screen/draftOpen.ts'
import { screenTurn } from '../screen/screenTurn.ts'
import type { AgentSession } from '../session/agentSession.ts'
import { type RendererOperations, RendererRefused } from '../session/rendererOperations.ts'
import type { AgentWindow } from '../session/toolView.ts'

/** Asks something of the view on screen once its turn has come, and tells the agent why it cannot be had. */
export async function onScreen(
  { renderer }: Pick<AgentSession, 'renderer'>,
  window: AgentWindow,
  ask: (renderer: RendererOperations) => Promise<AgentAnswer>,
): Promise<AgentAnswer> {
  if (!renderer) return refused('agent.noScreen', 'no canvas')
  return screenTurn(window, async () => {
    try {
      return await ask(renderer)
    } catch (cause) {
      return cause instanceof RendererRefused
        ? refusalOf(cause)
        : refused('agent.noAnswer', reasonIn(cause, DEFAULT_TRANSLATE))
    }
  })
}

function refusalOf({ reason, size }: RendererRefused): AgentRefusal {
  switch (reason) {
    case 'busy':
      return refused('agent.busy')
    case 'cancelled':
      return refused('agent.cancelled')
    case 'gone':
      return refused('agent.noAnswer', 'the view went away')
    case 'hidden':
      return refused('agent.windowHidden')
    case 'tooLarge':
      return refused('agent.tooLarge', `${size?.count ?? '?'} boxes, the cap is ${size?.limit ?? '?'}`)
  }
}

/** Refuses to bring up another view over what the person is writing. */
export function wouldHideDraft(
  diagramId: string,
  { activeDiagramId }: Pick<AgentSession, 'activeDiagramId'>,
  { shell }: AgentWindow,
): AgentRefusal | undefined {
  return diagramId !== activeDiagramId() && shell?.draft() ? DRAFT_OPEN : undefined
}
