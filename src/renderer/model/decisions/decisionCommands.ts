import type { Command, CommandRow, RefusalKey } from '../commands/command.ts'
import { plainFamily } from '../commands/plainFamily.ts'
import { type Patch, patched } from '../commands/recordChanges.ts'
import { each } from '../commands/writeKeys.ts'
import type { Decision } from '../kinds/decision.ts'
import { decisionsOf, type Model } from '../kinds/workingModel.ts'
import { adrMovesFrom, isAdrDeletable, isAdrLocked } from './decisionStatus.ts'

const family = plainFamily('decisions', {
  fields: {
    number: true,
    title: true,
    status: true,
    date: true,
    body: true,
    subjectId: true,
    supersedes: true,
    supersededBy: true,
    reason: true,
    proposedBy: true,
    proposedAs: true,
    signers: true,
    chooses: true,
  },
  lists: ['signers'],
})

export const DECISION_COMMANDS = {
  ...family,
  'decision.update': guarded({ ...family['decision.update'], writes }, (held, patch) =>
    mayChange(held, patch as Patch<Decision>),
  ),
  'decision.remove': guarded(family['decision.remove'], isAdrDeletable),
}

/** What was decided, and who signed it under which name. */
export const SIGNED = [
  'number',
  'title',
  'body',
  'supersedes',
  'proposedBy',
  'proposedAs',
  'signers',
] as const

/** A verdict is on the words as they were read: whoever changes them at the same time is asked about it. */
function writes(command: Command): readonly string[] {
  const { status } = (command.patch ?? {}) as Patch<Decision>
  const own = family['decision.update'].writes(command)
  return status && isAdrLocked({ status })
    ? [...own, ...each(`decision/${command.id as string}`, SIGNED)]
    : own
}

/** A decision that is in force can still be replaced by another. */
function mayChange(held: Decision, patch: Patch<Decision>): boolean {
  if (!isAdrLocked(held)) return true
  const { record: next } = patched(held, patch)
  const isMove = next.status === held.status || adrMovesFrom(held.status).includes(next.status)
  // A field that only repeats what is held stays the same value.
  return isMove && SIGNED.every((field) => next[field] === held[field])
}

function guarded(row: CommandRow, allows: (held: Decision, patch: unknown) => boolean): CommandRow {
  return {
    ...row,
    guard(model: Model, { id, patch }: Command): RefusalKey | undefined {
      const held = decisionsOf(model).get(id as string)
      return held && !allows(held, patch) ? 'command.decisionLocked' : undefined
    },
  }
}
