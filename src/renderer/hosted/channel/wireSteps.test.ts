import { expect, test } from 'vitest'

import { commandToWire } from '#renderer/model/allCommands/wireCommand.ts'
import { serverFrame } from '#shared/protocol/serverFrame.ts'

import { answerOf, stepOf } from './wireSteps.ts'

const clearing = { type: 'element.update', id: 'a', patch: { owner: undefined, tags: [null] } }
const overTheWire = <Frame>(frame: Frame) => serverFrame(JSON.parse(JSON.stringify(frame)))
const sent = { scope: 'sales', seq: 3, stepId: 's', command: commandToWire(clearing), by: 'ada', at: 5 }
const heard = { ...sent, command: clearing }

test('a cleared field is still cleared when the step arrives', () => {
  const frame = overTheWire({ type: 'step', ...sent })
  expect(frame?.type === 'step' && stepOf(frame)).toStrictEqual(heard)
})

test('an overlap names the steps that stand in the way, any other refusal its reason alone', () => {
  const refused = { type: 'refused' as const, stepId: 't', competing: [sent, { stepId: 'named' }] }
  expect(answerOf({ ...refused, refused: 'command.overlap' })).toEqual({
    refused: 'command.overlap',
    competing: [heard, { stepId: 'named' }],
  })
  expect(answerOf({ ...refused, refused: 'command.taken' })).toEqual({ refused: 'command.taken' })
  expect(answerOf({ type: 'ack', stepId: 't', seq: 4 })).toEqual({ seq: 4 })
})
