import { type AgentRefusal, refused } from '#shared/agentTools/agentAnswer.ts'

import { scopeSaid } from '../writes/scopeSaid.ts'

/** What a store says of a scope, as agents know it. */
const AS_AGENT: ReadonlyMap<string, string> = new Map([
  ['shell.scopeGone', 'agent.unknownScope'],
  ['shell.scopeHasChildren', 'scope.scopesBelow'],
  ['shell.scopeMoved', 'agent.stale'],
  ['shell.scopeReadOnly', 'agent.readOnly'],
  ['shell.unreadableInTheWay', 'shell.scopeTaken'],
])

/** A no of the tree, with the scope that it is about. */
export function scopeRefused(key: string, scope: string, why?: string): AgentRefusal {
  const said = scopeSaid(scope)
  return refused(AS_AGENT.get(key) ?? key, why === undefined ? said : `${said}: ${why}`)
}
