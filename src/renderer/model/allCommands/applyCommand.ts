import {
  type Answer,
  type Command,
  type CommandTable,
  type Context,
  ok,
  refused,
  reverse,
  stepFieldsOf,
  unreadable,
} from '../commands/command.ts'
import { patchRefusal } from '../commands/patchRefusal.ts'
import { joined } from '../commands/stepOrders.ts'
import { RECORD_LIST_NAMES } from '../kinds/recordLists.ts'
import type { Model } from '../kinds/workingModel.ts'
import { folded } from '../lists/changedMap.ts'
import { isPlainRecord } from '../lists/plainData.ts'
import { COMMANDS, isReadable, rowOf } from './commandTables.ts'

/** Fewer commands of one type are as fast one by one. */
const MANY = 16

/**
 * Changes a model: answers the new one with the command that undoes the change, or why it cannot be made.
 * What a person or an agent does in a session is guarded; undo, restores and steps from elsewhere are not.
 */
export const apply = applyBy(COMMANDS)

export function applyBy(rows: CommandTable) {
  function run(model: Model, command: Command, outer: { guarded: boolean; put: boolean }): Answer {
    if (!isPlainRecord(command)) return unreadable

    const put = outer.put || command.put === true || command.type === 'restore'
    const guarded = outer.guarded && !put
    const context: Context = {
      meta: stepFieldsOf(command),
      put,
      apply: (on, inner) => run(on, inner, { guarded, put }),
    }
    if (command.type === 'transaction' || command.type === 'restore') {
      return Array.isArray(command.commands)
        ? applyInTurn(model, command.commands, context, rows)
        : unreadable
    }

    const row = rowOf(rows, command.type)
    if (!row || !isReadable(row, command)) return unreadable
    const refusal = patchRefusal(row, model, command) ?? (guarded ? row.guard?.(model, command) : undefined)
    return refusal ? refused(refusal) : row.apply(model, command, context)
  }

  return (model: Model, command: Command, { guarded = false } = {}): Answer => {
    const answer = run(model, command, { guarded, put: false })
    return answer.ok ? { ...answer, model: withFoldedLists(answer.model) } : answer
  }
}

/** All of the commands or none, undone by one command. */
function applyInTurn(
  model: Model,
  commands: readonly Command[],
  context: Context,
  rows: CommandTable,
): Answer {
  const { meta, apply: applyInner } = context
  const ahead = doneAhead(model, commands, context, rows)
  const inverses: Command[] = ahead ? [ahead.inverse] : []
  let next = ahead?.model ?? model
  for (const command of commands) {
    const answer = applyInner(next, command)
    if (!answer.ok) return answer
    next = answer.model
    inverses.push(answer.inverse)
  }
  return ok(next, reverse(inverses), meta)
}

function doneAhead(model: Model, commands: readonly Command[], context: Context, rows: CommandTable) {
  const type = commands[0]?.type
  const end = commands.findIndex((command) => command?.type !== type)
  const alike = end < 0 ? commands : commands.slice(0, end)
  if (type === undefined || alike.length < MANY) return undefined
  return rowOf(rows, type)?.ahead?.(model, alike, context)
}

function withFoldedLists(model: Model): Model {
  const changed = RECORD_LIST_NAMES.flatMap((list) => {
    const held: ReadonlyMap<string, unknown> | undefined = model[list]
    const plain = held && folded(held)
    return plain === held ? [] : [[list, plain] as const]
  })
  const order = joined(model.order)
  if (changed.length === 0 && order === model.order) return model
  return { ...model, ...Object.fromEntries(changed), order }
}
