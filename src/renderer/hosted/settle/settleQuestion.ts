import type { Model } from '#renderer/model/kinds/workingModel.ts'
import type { ScopeSession } from '#renderer/shell/sources/scopeSession.ts'

import { titleOf } from '../changes/theirSide.ts'
import { type ConflictDifference, conflictDifference } from '../conflicts/conflictDifference.ts'
import { commandFor, mergeable, type SettleChoice, settleKept } from '../conflicts/settleCommand.ts'
import { heldBackKey } from '../olderServer/lackWords.ts'
import { HELD_BACK, type Resolution } from '../pending/conflict.ts'
import type { SessionWork } from '../pending/pendingWork.ts'
import { type ChosenSides, keepChosen } from './chosenSides.ts'

/** What can be asked about a conflict. */
export type SettleQuestion =
  /** Ours cannot stand; the text key says why. */
  | { readonly asks: 'drop'; readonly key: string }
  /** Theirs can no longer be shown. */
  | { readonly asks: 'keepOrDrop' }
  | {
      readonly asks: 'which'
      readonly difference: ConflictDifference
      /** The fields of which each can be chosen by itself; none where one side holds as a whole. */
      readonly choosable: readonly string[]
    }

/** Refusals that no choice changes. */
const REFUSALS: ReadonlyMap<string, string> = new Map([
  ['agent.readOnly', 'hosted.conflict.readOnly'],
  ['command.unreadable', 'hosted.conflict.unreadable'],
  ['scope.newer', 'hosted.conflict.scopeNewer'],
  ['scope.unreadable', 'hosted.conflict.scopeUnreadable'],
  ['shell.scopeReadOnly', 'hosted.conflict.readOnly'],
])

export function settleQuestion(conflict: Resolution, head: Model, isStuck = false): SettleQuestion {
  const { reason, command, competing, competingLost } = conflict
  const refusal = reason === HELD_BACK ? heldBackKey(command) : REFUSALS.get(reason)
  if (isStuck) return { asks: 'drop', key: 'hosted.settle.stuck' }
  if (refusal !== undefined) return { asks: 'drop', key: refusal }

  const difference = conflictDifference(conflict, head)
  if (difference.refused !== undefined) {
    return { asks: 'drop', key: competing.length > 0 ? 'hosted.settle.gone' : 'hosted.settle.goneNobody' }
  }
  if (competingLost) return { asks: 'keepOrDrop' }
  const ours = mergeable(conflict)?.patch ?? {}
  const own = difference.fields
    .map(({ field }) => field)
    .filter((field) => Object.hasOwn(ours, nameIn(field)))
  return { asks: 'which', difference, choosable: own.length > 1 ? own : [] }
}

const nameIn = (field: string) => field.split('/')[0] ?? ''

/** What the chosen sides come to; nothing while a field has none. */
export function choiceOf(sides: ChosenSides, choosable: readonly string[]): SettleChoice | undefined {
  if (choosable.some((field) => sides[field] === undefined)) return undefined
  const fields = choosable.filter((field) => sides[field] === 'second')
  if (fields.length === 0) return { keep: 'theirs' }
  return fields.length === choosable.length ? { keep: 'mine' } : { keep: 'merge', fields }
}

/** Does what the person has chosen. Where the scope refuses it, the conflict stays and can only be dropped. */
export function settle(
  conflict: Resolution,
  choice: SettleChoice,
  {
    work,
    session,
  }: { readonly work: SessionWork; readonly session: Pick<ScopeSession, 'dispatch' | 'indexed'> },
): void {
  const { changeId } = conflict
  const head = session.indexed()
  const put = commandFor(conflict, choice, head)
  if (put) {
    const name = titleOf(conflict, head) ?? conflictDifference(conflict, head).mine.name ?? '—'
    const said = { key: 'hosted.activity.keptOver', name }
    if (!session.dispatch({ ...put.command, said })) {
      work.cannotSettle(changeId, 'refused')
      return
    }
  }
  keepChosen(changeId)
  if (put) settleKept(work, conflict, put.swaps)
  else work.settle(changeId)
}
