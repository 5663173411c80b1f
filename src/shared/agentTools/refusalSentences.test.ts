/*
 * Pins the single line that an agent reads for a refusal, with and without detail, including keys
 * that have no sentence of their own.
 */
import { expect, test } from 'vitest'

import { refusalText } from './refusalSentences.ts'

// The last row fails if inherited properties are taken for sentences.
test.each([
  ['agent.unknownTool', undefined, 'agent.unknownTool: No such tool.'],
  ['agent.unknownTool', '', 'agent.unknownTool: No such tool.'],
  ['agent.unknownTool', 'element.fly', 'agent.unknownTool: No such tool. (element.fly)'],
  ['gesture.unknownId', 'crm', 'gesture.unknownId: gesture.unknownId (crm)'],
  ['constructor', undefined, 'constructor: constructor'],
])('an agent reads %s with %j as one line', (refusal, detail, line) => {
  expect(refusalText(refusal, detail)).toBe(line)
})
