import { apply } from '#renderer/model/allCommands/applyCommand.ts'
import { changesClosable } from '#renderer/model/allCommands/closedMeanwhile.ts'
import type { Model } from '#renderer/model/kinds/workingModel.ts'

import { holdsWords } from '../changes/ownWords.ts'
import { BUILDS_ON, type Resolution } from '../pending/conflict.ts'
import { idsHeld, remint, rewritten, type Swaps } from '../session/freshIds.ts'

/** What becomes of the conflicts of a scope, each in the order in which they came to wait. */
export interface LeftToSettle {
  /** A person can say now what becomes of it. */
  readonly ask: readonly Resolution[]
  /** It builds on one that is still to be answered. */
  readonly later: readonly Resolution[]
  /** Nothing of it is left to put back. */
  readonly done: readonly Resolution[]
}

/** Tries each of our changes on the model that everybody has now, and on one in which those before it stand. */
export function leftToSettle(conflicts: readonly Resolution[], head: Model): LeftToSettle {
  const left = { ask: [] as Resolution[], later: [] as Resolution[], done: [] as Resolution[] }
  const taken = idsHeld(head)
  let trial = head
  let swaps: Swaps = new Map()

  for (const conflict of conflicts) {
    const renamed = rewritten(conflict.command, swaps)
    const again = remint(renamed, taken)
    const command = again?.command ?? renamed
    if (again) swaps = new Map([...swaps, ...again.swaps])

    const [now, then] = [apply(head, command), apply(trial, command)]
    const stands = now.ok && now.model === head
    // Whoever has read a decision again, and accepted it then, has answered.
    const isAnswered = stands && changesClosable(conflict)
    if (!isAnswered && (conflict.competing.length > 0 || (now.ok && !stands))) left.ask.push(conflict)
    else if (then.ok && then.model !== trial) left.later.push(conflict)
    // What it was about is gone, and these words stand nowhere else. Only a new record that is dropped takes them along.
    else if (!now.ok && conflict.reason !== BUILDS_ON && holdsWords(command)) left.ask.push(conflict)
    else left.done.push(conflict)
    if (then.ok) trial = then.model
  }
  return left
}
