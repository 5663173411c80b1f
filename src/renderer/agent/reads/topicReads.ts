import { treeRecords } from '#renderer/model/treeIndex/treeRecords.ts'
import { type AgentAnswer, json } from '#shared/agentTools/agentAnswer.ts'

import type { CallArguments } from '../calls/call.ts'
import type { AgentWindow } from '../session/toolView.ts'
import { treeSeen } from './treeSeen.ts'

export function topicsList({ scope }: CallArguments<'topics.list'>, window: AgentWindow): AgentAnswer {
  const { index, scopes, today } = treeSeen(window)
  const { topics } = treeRecords(index, scopes, today)
  const isAsked = typeof scope === 'string'
  return json({ topics: isAsked ? topics.filter(({ relevantTo }) => relevantTo.includes(scope)) : topics })
}
