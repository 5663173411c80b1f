import { type AgentAnswer, json } from '#shared/agentTools/agentAnswer.ts'
import { type JsonRecord, recordIn } from '#shared/files/jsonRecord.ts'

/** The record that an answer consists of; nothing for a picture, a document or a refusal. */
export function jsonIn(answer: AgentAnswer): JsonRecord | undefined {
  if (!answer.ok || answer.content.length !== 1) return undefined
  const [block] = answer.content
  return block?.type === 'text' ? recordIn(block.text) : undefined
}

/** The answer with more said in it, where it is a record. */
export function withFields(answer: AgentAnswer, more: JsonRecord): AgentAnswer {
  const held = jsonIn(answer)
  return held ? json({ ...held, ...more }) : answer
}
