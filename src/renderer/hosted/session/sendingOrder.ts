import { createdBy, idsCreatedBy } from '#renderer/model/allCommands/createdBy.ts'
import { listsFreedBy } from '#renderer/model/allCommands/numbersApart.ts'
import { writeSet } from '#renderer/model/allCommands/writeSet.ts'
import { type Command, partsOf } from '#renderer/model/commands/command.ts'
import { claimedKeys } from '#shared/protocol/keyOverlap.ts'
import { readOnce } from '#shared/readOnce.ts'

import type { PendingStep } from '../pending/pendingStep.ts'
import { namesAny } from './freshIds.ts'

export const writesOf = readOnce(writeSet)

/**
 * The steps of one scope that may be on their way, given all that wait with the oldest first. One that was written over
 * another waits for the answer to that: it would land before it, where that is refused or taken back. One that names
 * what an earlier one creates waits until that has landed, and so does all after it: if somebody else took the id
 * meanwhile, it would go on about their record. So does a new record that may have the number of a removed one: that comes
 * back where the removal is refused. A removal waits for whatever waits before it or is kept back: it would take along what
 * that is about, as it was before.
 */
export function mayGoOut(
  steps: readonly PendingStep[],
  isKeptBack: (step: PendingStep) => boolean,
): readonly PendingStep[] {
  const created = new Set<string>()
  const written = claimedKeys()
  const freed = new Set<string>()
  let isAnyWaiting = false
  const end = steps.findIndex(({ command }) => {
    if (created.size > 0 && namesAny(command, created)) return true
    for (const id of idsCreatedBy(command)) created.add(id)
    return false
  })
  return steps.slice(0, end === -1 ? undefined : end).filter((step) => {
    const { command } = step
    const writes = writesOf(command)
    const isWaiting =
      written.overlap(writes) ||
      createdBy(command).some(({ list }) => freed.has(list)) ||
      (isAnyWaiting && removes(command))
    isAnyWaiting ||= isWaiting || isKeptBack(step)
    written.add(writes)
    for (const list of listsFreedBy(command)) freed.add(list)
    return !isWaiting
  })
}

export const removes = (command: Command): boolean =>
  partsOf(command).some(({ type }) => /\.(delete|remove)$/.test(type))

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
