import type { Command } from '#renderer/model/commands/command.ts'
import type { SaveStatus } from '#renderer/shell/sources/providerParts.ts'
import { given } from '#shared/given.ts'
import { listeners } from '#shared/listeners.ts'

import type { SequencedStep } from '../channel/commandChannel.ts'
import type { Resolution } from './conflict.ts'
import type { PendingStep, StepState } from './pendingStep.ts'

/** Why an answer to a conflict did not land. */
type Stuck = 'refused' | 'survived'

/**
 * What was made here and does not stand on the server yet: the steps that still go out, and the conflicts that wait
 * for a person. One for all scopes of a source. Records are replaced, never changed, and whoever listens is told once
 * of each change.
 */
export interface SessionWork {
  /** The oldest first: they go out in the order in which they were made. */
  pending(): readonly PendingStep[]
  unresolved(): readonly Resolution[]
  unresolvedOn(scope: string | undefined): readonly Resolution[]
  /** The conflicts of which an answer did not land. */
  unsettleable(): readonly Resolution[]
  /** How the open scope stands, its own state given. */
  statusOf(document: { readonly status: SaveStatus }): SaveStatus

  /** Takes the place of an earlier step of the same name. */
  add(step: PendingStep): void
  /** Steps from an earlier page, made before all others. */
  recovered(steps: readonly PendingStep[]): void
  /** Says how far the step has come, and against which base it goes out now where that is another one. */
  advance(changeId: string, state: StepState | undefined, base?: number): void
  /** Takes the step off the list and answers it. */
  acknowledge(changeId: string): PendingStep | undefined

  /** The step will not stand as it is, and a person has to say what becomes of it. */
  refuse(conflict: Resolution): void
  /** The steps that ours lost to have come; false where the conflict is gone. */
  explain(changeId: string, competing: readonly SequencedStep[]): boolean
  amend(changeId: string, command: Command): void
  cannotSettle(changeId: string, why: Stuck): void
  /** Takes these conflicts off the list and answers them. Steps that still go out stay. */
  settle(...changeIds: readonly string[]): readonly Resolution[]
  /** Conflicts from an earlier page. */
  restore(conflicts: readonly Resolution[]): void
  /** Tells where the scopes stand now, by their ids: what was made in one that has moved goes along. */
  filed(paths: ReadonlyMap<string, string>): void

  /**
   * Steps of others are missing here. What waits still goes out: only the server can tell whether it has landed, or
   * whom it would meet.
   */
  gap(scope: string): void
  /** The scope stands here as it was before a gap. */
  isUnread(scope: string): boolean
  wasRead(scope: string): void

  onChange(listener: () => void): () => void
}

export function pendingWork(): SessionWork {
  const changed = listeners()
  const stuck = new Map<string, Stuck>()
  const unread = new Set<string>()
  let steps: readonly PendingStep[] = []
  let conflicts: readonly Resolution[] = []

  const stepNamed = (changeId: string) => steps.find((step) => step.changeId === changeId)
  const conflictNamed = (changeId: string) => conflicts.find((conflict) => conflict.changeId === changeId)

  function replaceStep(next: PendingStep) {
    steps = steps.map((step) => (step.changeId === next.changeId ? next : step))
  }

  function replaceConflict(next: Resolution) {
    conflicts = conflicts.map((conflict) => (conflict.changeId === next.changeId ? next : conflict))
    changed.tell()
  }

  function acknowledge(changeId: string): PendingStep | undefined {
    const step = stepNamed(changeId)
    if (!step) return undefined
    steps = steps.filter((each) => each !== step)
    changed.tell()
    return step
  }

  return {
    pending: () => steps,
    unresolved: () => conflicts,
    unresolvedOn: (scope) => conflicts.filter((conflict) => conflict.scope === scope),
    unsettleable: () => conflicts.filter(({ changeId }) => stuck.has(changeId)),
    statusOf({ status }) {
      if (status === 'external-changed') return status
      // What nobody asked for leaves nothing unsaved, unless the server would not have it.
      const owed = steps.filter(({ unattended, state }) => !unattended || state === 'held')
      if (owed.some(({ state }) => state === 'sent')) return 'saving'
      return owed.length > 0 || conflicts.length > 0 ? 'dirty' : 'clean'
    },

    add(step) {
      if (stepNamed(step.changeId)) replaceStep(step)
      else steps = [...steps, step]
      changed.tell()
    },
    recovered(earlier) {
      const missing = earlier.filter(({ changeId }) => !stepNamed(changeId))
      if (missing.length === 0) return
      steps = [...missing, ...steps]
      changed.tell()
    },
    advance(changeId, state, base) {
      const step = stepNamed(changeId)
      if (!step || (step.state === state && base === undefined)) return
      replaceStep(given({ ...step, state, base: base ?? step.base }))
      changed.tell()
    },
    acknowledge,

    refuse(conflict) {
      const { changeId } = conflict
      const isKnown = conflictNamed(changeId) !== undefined
      if (isKnown && !stepNamed(changeId)) return
      // Both at once: whoever writes the work down in between would lose the change.
      steps = steps.filter((step) => step.changeId !== changeId)
      if (!isKnown) conflicts = [...conflicts, conflict]
      changed.tell()
    },
    explain(changeId, competing) {
      const conflict = conflictNamed(changeId)
      if (!conflict) return false
      replaceConflict({ ...conflict, competing })
      return true
    },
    amend(changeId, command) {
      const conflict = conflictNamed(changeId)
      if (!conflict) return
      // It names the records as they were called before.
      const { replaced: _, ...left } = conflict
      replaceConflict({ ...left, command })
    },
    cannotSettle(changeId, why) {
      if (!conflictNamed(changeId) || stuck.get(changeId) === why) return
      stuck.set(changeId, why)
      changed.tell()
    },
    settle(...changeIds) {
      const settled = conflicts.filter(({ changeId }) => changeIds.includes(changeId))
      if (settled.length === 0) return settled
      conflicts = conflicts.filter((conflict) => !settled.includes(conflict))
      for (const { changeId } of settled) stuck.delete(changeId)
      changed.tell()
      return settled
    },
    restore(earlier) {
      const missing = earlier.filter(({ changeId }) => !conflictNamed(changeId))
      if (missing.length === 0) return
      conflicts = [...conflicts, ...missing]
      changed.tell()
    },
    filed(paths) {
      const pathOf = ({ scope, scopeId = '' }: PendingStep | Resolution) => paths.get(scopeId) ?? scope
      if ([...steps, ...conflicts].every((change) => pathOf(change) === change.scope)) return
      steps = steps.map((step) => ({ ...step, scope: pathOf(step) }))
      conflicts = conflicts.map((conflict) => ({ ...conflict, scope: pathOf(conflict) }))
      changed.tell()
    },

    gap: (scope) => void unread.add(scope),
    isUnread: (scope) => unread.has(scope),
    wasRead(scope) {
      if (unread.delete(scope)) changed.tell()
    },

    onChange: (listener) => changed.add(listener),
  }
}
