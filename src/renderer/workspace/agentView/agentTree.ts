import { treeSeen } from '#renderer/agent/reads/treeSeen.ts'
import type { AgentSession } from '#renderer/agent/session/agentSession.ts'
import type { AgentTree } from '#renderer/agent/session/agentTree.ts'
import { documentFindings } from '#renderer/model/findings/documentFindings.ts'
import { storedForm } from '#renderer/model/kinds/workingModel.ts'

/** The tree as the open scope's session sees it: with what the checks find in its model as it is now. */
export function agentTree(tree: AgentTree, session: () => AgentSession): AgentTree {
  return {
    ...tree,
    findings(day = session().today()) {
      const open = session()
      const { index } = treeSeen({ session: open })
      const model = storedForm(open.indexed())
      return [...tree.findings(day, index), ...documentFindings({ scope: open.scope, model, index, day })]
    },
  }
}
