import { expect } from 'vitest'

import { apply } from '#renderer/model/allCommands/applyCommand.ts'
import { commandFromWire, commandToWire } from '#renderer/model/allCommands/wireCommand.ts'
import type { Answer, Command } from '#renderer/model/commands/command.ts'
import { type Model, toArrays } from '#renderer/model/kinds/workingModel.ts'

type Apply = (model: Model, command: Command) => Answer

/**
 * Sends a command and the one that undoes it through JSON, proves that undo restores the stored model with all
 * its orders and that the model given was left alone, and answers the model in between.
 */
export function landsAndReturns(model: Model, command: Command, applyBy: Apply = apply): Model {
  const before = structuredClone(toArrays(model))
  const there = landed(applyBy(model, sent(command)))
  const back = landed(applyBy(there.model, sent(there.inverse)))

  expect(toArrays(back.model)).toStrictEqual(before)
  expect(toArrays({ ...model })).toStrictEqual(before)
  return there.model
}

function sent(command: Command): Command {
  return commandFromWire(JSON.parse(JSON.stringify(commandToWire(command))) as Command)
}

function landed(answer: Answer) {
  if (!answer.ok) expect.fail(`refused: ${answer.reason}`)
  return answer
}
