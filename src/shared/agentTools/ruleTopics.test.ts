import { expect, test } from 'vitest'

import type { AgentAnswer } from './agentAnswer.ts'
import { readRules } from './ruleTopics.ts'

function answered(answer: AgentAnswer): unknown {
  const [block] = answer.ok ? answer.content : []
  return block?.type === 'text' ? JSON.parse(block.text) : answer
}

test('an agent that asks for nothing reads what there is to read', () => {
  expect(answered(readRules(undefined))).toMatchObject({
    topics: [
      { about: 'scope' },
      { about: 'ifRevision' },
      { about: 'person' },
      { about: 'paging', is: 'How a list read answers a page, and goes on.' },
      { about: 'batch' },
      { about: 'sheet' },
    ],
    tools: expect.arrayContaining(['raci.set', 'app.open']),
  })
})

test.each([
  ['paging', /pass it back as cursor/],
  ['cause.link', /never explains a root cause/],
])('an agent reads the rules about %s', (about, text) => {
  expect(answered(readRules({ about }))).toEqual({ about, text: expect.stringMatching(text) })
})

test.each([
  [
    { about: 'constructor' },
    'agent.unknownId',
    'no rules about constructor: rules.read without about lists what there is',
  ],
  [{ topic: 'paging' }, 'agent.badArguments', '"topic" is not an argument of this tool'],
])('refuses %j', (args, refusal, detail) => {
  expect(readRules(args)).toEqual({ ok: false, refusal, detail })
})
