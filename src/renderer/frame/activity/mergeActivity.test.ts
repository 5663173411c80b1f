import { expect, test } from 'vitest'

import type { SessionStep } from '#renderer/shell/sources/scopeSession.ts'
import type { SourceActivity } from '#renderer/shell/sources/sourceProvider.ts'
import { translator } from '#shared/words/translate.ts'

import { mergeActivity, originWords } from './mergeActivity.ts'

const s = translator('en')

const summary = (name: string) => ({ key: 'activity.elementAdded', name })

function step(name: string, at: number, more: Partial<SessionStep> = {}): SessionStep {
  const folds = [{ changeId: `${name} changed`, commands: [], inverses: [] }]
  return { stepId: name, folds, commands: [], inverses: [], at, summary: summary(name), ...more }
}

const told = (steps: readonly SessionStep[], kept?: readonly SourceActivity[]) =>
  mergeActivity(steps, kept).map((entry) => `${entry.summary.name}: ${originWords(entry, s) ?? ''}`)

test('without a log the person’s own steps name nobody', () => {
  const steps = [step('crm', 1), step('mail', 2, { origin: 'agent' }), step('tidy', 3, { unattended: true })]
  expect(told(steps)).toEqual(['crm: ', 'mail: an agent', 'tidy: tidied by the app'])
})

test('a step that the log holds too is listed once, beside what others did', () => {
  const kept: SourceActivity[] = [
    { summary: summary('joined'), at: 1, stepId: 'crm changed', mine: true },
    { summary: summary('crm'), at: 5, stepId: 'crm', mine: true },
    { summary: summary('moved'), at: 5, by: 'Mo' },
    { summary: summary('erp'), at: 2, stepId: 'erp', via: 'Claws' },
    { summary: summary('web'), at: 3, stepId: 'web', mine: true, via: 'Claws' },
  ]
  expect(told([step('crm', 5)], kept)).toEqual([
    'erp: somebody elsewhere via Claws',
    'web: you via Claws',
    'moved: Mo',
    'crm: you',
  ])
})
