import { idsCreatedBy } from '#renderer/model/allCommands/createdBy.ts'
import { writeSet } from '#renderer/model/allCommands/writeSet.ts'
import { claimedKeys } from '#shared/protocol/keyOverlap.ts'

import type { PendingStep } from '../pending/pendingStep.ts'
import { namesAny } from './freshIds.ts'

/**
 * The steps of one scope that may be on their way, given the oldest first. One that names what an earlier one creates
 * waits until that has landed, and so does all after it: if somebody else took the id meanwhile, it would go on about
 * their record.
 */
export function mayGoOut(steps: readonly PendingStep[]): readonly PendingStep[] {
  const unsure = new Set<string>()
  const end = steps.findIndex(({ command }) => {
    if (unsure.size > 0 && namesAny(command, unsure)) return true
    for (const id of idsCreatedBy(command)) unsure.add(id)
    return false
  })
  return end === -1 ? steps : steps.slice(0, end)
}

/** The later steps that go on about what the step creates, or about what one of them does. */
export function buildingOn(step: PendingStep, later: readonly PendingStep[]): readonly PendingStep[] {
  const ids = new Set(idsCreatedBy(step.command))
  if (ids.size === 0) return []
  return later.filter(({ command }) => {
    if (!namesAny(command, ids)) return false
    for (const id of idsCreatedBy(command)) ids.add(id)
    return true
  })
}

/** The later steps that write to the same fields, or name what the step creates, with all that came after such a name. */
export function writtenOver(
  { command: made }: PendingStep,
  later: readonly PendingStep[],
): readonly PendingStep[] {
  const ids = new Set(idsCreatedBy(made))
  const built = later.findIndex(({ command }) => namesAny(command, ids))
  const written = claimedKeys()
  written.add(writeSet(made))
  return later.filter(({ command }, at) => {
    const writes = writeSet(command)
    const isOver = (built >= 0 && at >= built) || written.overlap(writes)
    if (isOver) written.add(writes)
    return isOver
  })
}
