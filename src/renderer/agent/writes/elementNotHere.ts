import { type AgentRefusal, refused } from '#shared/agentTools/agentAnswer.ts'

import type { ReadView } from '../session/toolView.ts'
import { scopeSaid } from './scopeSaid.ts'

/** Refuses an id that the scope does not hold, and says which scope does. */
export function elementNotHere(
  id: string | null,
  { scope, tree }: Pick<ReadView, 'scope' | 'tree'>,
): AgentRefusal {
  const master = id === null ? undefined : tree.index().lookup(id)?.master
  const isElsewhere = master !== undefined && master !== scope
  const where = isElsewhere ? ` is kept in ${scopeSaid(master)}, and is read and changed there` : ''
  return refused('agent.unknownId', `element ${id}${where}`)
}
