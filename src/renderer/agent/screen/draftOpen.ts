import type { Model } from '#renderer/model/kinds/workingModel.ts'
import { type AgentRefusal, refused } from '#shared/agentTools/agentAnswer.ts'

import type { AgentSession } from '../session/agentSession.ts'
import type { AgentShell } from '../session/agentShell.ts'

/** Showing something else would take away what the person is writing. */
export const DRAFT_OPEN = refused(
  'agent.draftOpen',
  'the person is writing something not yet saved on the screen that is up',
)

/** Refuses a change that takes away the record on which the person is writing, its card, or the very words. */
export function takesDraft(
  after: Model,
  { activeDiagramId, indexed, inScript, renderer }: AgentSession,
  shell: AgentShell | undefined,
): AgentRefusal | undefined {
  if (inScript || !shell?.draft()) return undefined
  const before = indexed()
  const selected = renderer?.selected()
  const writtenOn = [selected, shell.screen().page?.id].filter((id) => id !== undefined)
  const cards = ({ diagrams }: Model) => diagrams.get(activeDiagramId())?.members
  const isLost =
    writtenOn.some((id) => recordOf(before, id) && !recordOf(after, id)) ||
    (selected !== undefined && cards(before)?.has(selected) && !cards(after)?.has(selected))
  if (isLost) return refused('agent.draftOpen', 'the person is writing on a record that this would take away')

  // A field that writes at once shows what others write there, so it would replace the words as they are typed.
  const text = shell.textUnderCursor()?.trim()
  const isReplaced =
    text && writtenOn.some((id) => says(recordOf(before, id), text) && !says(recordOf(after, id), text))
  return isReplaced
    ? refused('agent.draftOpen', 'the person is writing the text that this would replace')
    : undefined
}

function recordOf(model: Model, id: string): object | undefined {
  for (const records of Object.values(model)) {
    const record: unknown = records instanceof Map ? records.get(id) : undefined
    if (record) return record
  }
  return undefined
}

function says(record: object | undefined, text: string): boolean {
  return Object.values(record ?? {}).some((value) => typeof value === 'string' && value.trim() === text)
}
