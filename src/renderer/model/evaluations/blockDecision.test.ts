import { expect, test } from 'vitest'

import { translator } from '#shared/words/translate.ts'

import { adrGate, adrOpenItems } from '../decisions/adrGate.ts'
import type { Citation } from '../kinds/citation.ts'
import type { Element } from '../kinds/element.ts'
import { blockDecision, supportsCopied } from './blockDecision.ts'
import { startedEvaluation } from './evaluationCommands.ts'

const block: Element = {
  id: 'log',
  kind: 'buildingBlock',
  name: 'Log',
  lifecycle: 'live',
  capabilities: [
    { id: 'order', text: 'Keeps the order', must: true },
    { id: 'speed', text: 'Is fast' },
  ],
  contexts: [{ id: 'shop', name: 'Shop', needs: { order: 2 } }],
  sbbs: ['Kafka', 'Files'].map((name) => ({ id: name, name, sort: 'product', status: 'candidate' })),
}
const evaluation = {
  ...startedEvaluation({ scope: '', id: 'log' }, ['shop']),
  options: ['Files', 'Kafka'],
  coverage: { Kafka: { order: { level: 4 } } },
} as const
const scope = { path: '', name: 'Vennmark', decisions: [], keepsBlock: true, revision: 'r1' }
const asked = {
  block,
  evaluation,
  option: 'Kafka',
  id: 'adr',
  date: '2026-01-01',
  t: translator('en'),
  scope,
}

test('a decision drafted from an evaluation says what was weighed, and leaves what follows to a person', () => {
  const decision = blockDecision(asked)
  expect(decision).toMatchObject({
    number: 1,
    title: 'Kafka for Log in Vennmark',
    subjectId: 'log',
    chooses: { evaluation: evaluation.id, option: 'Kafka' },
  })
  for (const words of [
    '* Keeps the order (needed: 2 of 4)\n\n##',
    '* Kafka — 100 %\n* Files — fails a must\n',
    '```ref\nevaluation: log\nscope: -\nat: r1\nprint: ',
  ]) {
    expect(decision.body).toContain(words)
  }
  expect(adrOpenItems(adrGate(decision, 'accepted', { list: [decision] }))).toEqual([
    'consequence',
    'approved',
  ])
})

test('an option that was not weighed is named by its id', () => {
  const decision = blockDecision({ ...asked, option: 'other', scope: { ...scope, keepsBlock: false } })
  expect(decision.title).toBe('other for Log in Vennmark')
  expect(decision.body).toContain('“other”. Its fit here: —.')
  expect(decision).not.toHaveProperty('subjectId')
})

test('what the block supports in its own scope, the decision supports too', () => {
  const principle = { scope: 'it', id: 'open' }
  const citation = (id: string, aspect?: number): Citation => ({
    id: 'old',
    about: { kind: 'element', id },
    principle,
    stance: 'supports',
    on: '2025-01-01',
    ...(aspect && { aspect }),
  })
  const kept = [
    { scope: '', citation: citation('log', 2) },
    { scope: '', citation: citation('crm') },
    { scope: 'it', citation: citation('log') },
  ]
  const about = { kind: 'decision', id: 'adr' }
  expect(
    supportsCopied(kept, { scope: '', id: 'log' }, 'adr', (prefix) => `${prefix}-1`, '2026-01-01'),
  ).toEqual([
    { type: 'citation.add', citation: { ...citation('log', 2), id: 'ci-1', about, on: '2026-01-01' } },
  ])
})
