import { ROOT_SCOPE } from '#renderer/model/kinds/scopePaths.ts'
import { type AgentRefusal, refused } from '#shared/agentTools/agentAnswer.ts'

import type { WriteView } from '../session/toolView.ts'

/** Refuses a change to the operating model while another scope is open than the one that keeps it. */
export function atOrganisation({ scope }: Pick<WriteView, 'scope'>): AgentRefusal | undefined {
  if (scope === ROOT_SCOPE) return undefined
  return refused(
    'agent.scopeNotOpen',
    'the organisation, where the operating model is kept: app.open with scope "" first',
  )
}
