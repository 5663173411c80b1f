import { isMerged, isMoved } from '#renderer/model/analysis/observationStates.ts'
import type { Observation } from '#renderer/model/kinds/observation.ts'
import type { Principle } from '#renderer/model/kinds/principle.ts'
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
  session: AgentSession,
  shell: AgentShell | undefined,
): AgentRefusal | undefined {
  const writtenOn = idsWrittenOn(session, shell)
  if (writtenOn.length === 0) return undefined
  const { activeDiagramId, indexed, renderer } = session
  const before = indexed()
  const selected = renderer?.selected()
  const cards = ({ diagrams }: Model) => diagrams.get(activeDiagramId())?.members
  const isLost =
    writtenOn.some((id) => standsIn(before, id) && !standsIn(after, id)) ||
    (selected !== undefined && cards(before)?.has(selected) && !cards(after)?.has(selected))
  if (isLost) return TAKEN_AWAY

  // A field that writes at once shows what others write there, so it would replace the words as they are typed.
  const text = shell?.textUnderCursor()?.trim()
  const isReplaced =
    text && writtenOn.some((id) => says(recordOf(before, id), text) && !says(recordOf(after, id), text))
  return isReplaced
    ? refused('agent.draftOpen', 'the person is writing the text that this would replace')
    : undefined
}

const TAKEN_AWAY = refused('agent.draftOpen', 'the person is writing on a record that this would take away')

/** Refuses to make records history, here or for another scope, while the person is writing on one of them. */
export function takesWrittenOn(
  ids: readonly string[],
  session: AgentSession,
  shell: AgentShell | undefined,
): AgentRefusal | undefined {
  return idsWrittenOn(session, shell).some((id) => ids.includes(id)) ? TAKEN_AWAY : undefined
}

function idsWrittenOn(
  { inScript, renderer }: AgentSession,
  shell: AgentShell | undefined,
): readonly string[] {
  if (inScript || !shell?.draft()) return []
  return [renderer?.selected(), shell.screen().page?.id].filter((id) => id !== undefined)
}

/** What was merged or moved away is only history. */
function standsIn(model: Model, id: string): boolean {
  const record: Partial<Pick<Observation, 'history'> & Pick<Principle, 'mergedInto'>> | undefined = recordOf(
    model,
    id,
  )
  if (!record || record.mergedInto !== undefined) return false
  const { history = [] } = record
  return !isMerged({ history }) && !isMoved({ history })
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
