import { COMMANDS, rowOf } from '#renderer/model/allCommands/commandTables.ts'
import { type Command, partsOf } from '#renderer/model/commands/command.ts'
import { isText } from '#renderer/model/lists/plainData.ts'
import { recordOf } from '#shared/files/jsonRecord.ts'

import type { SequencedStep } from '../channel/commandChannel.ts'
import type { PendingStep } from '../pending/pendingStep.ts'
import type { FollowedScope } from './followedScope.ts'

interface Replaced {
  readonly mine: Command
  /** Puts their text back. */
  readonly theirs: Command
  readonly by: SequencedStep
}

/**
 * The texts that a step of ours has replaced although nobody here had read them. No server refuses it for that where
 * both were written under one account. What the person has written over it since says more than it does.
 */
export function replacedUnseen(
  { command, base, unattended }: PendingStep,
  { session, lastUnder }: Pick<FollowedScope, 'lastUnder' | 'session'>,
): readonly Replaced[] {
  if (unattended) return []
  return partsOf(command).flatMap((part) => {
    const now = recordOf(rowOf(COMMANDS, part.type)?.patch?.row(session.indexed(), part))
    return Object.entries(recordOf(part.patch)).flatMap(([field, text]) => {
      const mine = { ...part, patch: { [field]: text } }
      const by = isText(text) && now[field] === text ? lastUnder(mine) : undefined
      const said = by && by.seq > base ? saidIn(by.command, part, field) : undefined
      if (!by || !isText(said) || said === text) return []
      return [{ mine, theirs: { ...part, patch: { [field]: said } }, by }]
    })
  })
}

function saidIn(command: Command, { type, id }: Command, field: string): unknown {
  const same = partsOf(command).findLast((part) => part.type === type && part.id === id)
  return recordOf(same?.patch)[field]
}
