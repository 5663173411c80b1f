import { closedRefusal, closesNow } from '#renderer/model/allCommands/closedMeanwhile.ts'
import type { Model } from '#renderer/model/kinds/workingModel.ts'
import type { ScopeSession } from '#renderer/shell/sources/scopeSession.ts'

import { isFinal, wasReadOnly } from '../changes/inTheWay.ts'
import { namesOf } from '../changes/theirSide.ts'
import { type ConflictDifference, conflictDifference } from '../conflicts/conflictDifference.ts'
import {
  commandFor,
  madeAgain,
  mergeable,
  type SettleChoice,
  settleKept,
} from '../conflicts/settleCommand.ts'
import { type Resolution, SCOPE_GONE } from '../pending/conflict.ts'
import type { SessionWork } from '../pending/pendingWork.ts'
import { removes } from '../session/sendingOrder.ts'
import { type ChosenSides, keepChosen } from './chosenSides.ts'

/** What can be asked about a conflict. Without a text key the sentence is what stands in the way. */
export type SettleQuestion =
  /** Ours cannot stand. */
  | { readonly asks: 'drop'; readonly key?: string }
  /** Nothing of others is there to be chosen. */
  | { readonly asks: 'keepOrDrop'; readonly key?: string }
  | {
      readonly asks: 'which'
      readonly difference: ConflictDifference
      /** The fields of which each can be chosen by itself; none where one side holds as a whole. */
      readonly choosable: readonly string[]
    }

interface Facts {
  /** An answer did not land. */
  readonly isStuck?: boolean
  readonly mayWrite?: boolean
}

export function settleQuestion(
  conflict: Resolution,
  head: Model,
  { isStuck = false, mayWrite = true }: Facts = {},
): SettleQuestion {
  // A scope that can be asked about is there again.
  const isPast = conflict.reason === SCOPE_GONE || (mayWrite && wasReadOnly(conflict))
  if (isStuck) return { asks: 'drop', key: 'hosted.settle.stuck' }
  if (isFinal(conflict) && !isPast) return { asks: 'drop' }
  const closed = closedRefusal(madeAgain(conflict, head).command, head)
  if (closed) return { asks: 'drop', key: closed }
  if (closesNow(conflict.command, head)) return { asks: 'drop', key: 'command.readAgain' }

  const { competing } = conflict
  const difference = conflictDifference(conflict, head)
  if (difference.refused !== undefined) {
    // The person may have removed it themselves, since the two met.
    const isTheirs = competing.some(({ command }) => removes(command))
    return { asks: 'drop', key: isTheirs ? 'hosted.settle.gone' : 'hosted.settle.goneNobody' }
  }
  if (competing.length === 0) {
    return { asks: 'keepOrDrop', ...(isPast && { key: 'hosted.settle.mayAgain' }) }
  }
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
    const name = namesOf(conflict, head)[0] ?? conflictDifference(conflict, head).mine.name ?? '—'
    const said = choice.keep !== 'theirs' && { key: 'hosted.activity.keptOver', name }
    if (!session.dispatch({ ...put.command, ...(said && { said }) })) {
      work.cannotSettle(changeId, 'refused')
      return
    }
  }
  keepChosen(changeId)
  if (put) settleKept(work, conflict, put.swaps)
  else work.settle(changeId)
}
