import { expect, test } from 'vitest'

import type { Problem } from '#renderer/shell/notices/problemOffer.ts'
import { FEEDBACK_LIMITS } from '#shared/protocol/serverRules.ts'
import { translator } from '#shared/words/translate.ts'

import { registerPanelStrings } from '../../words/feedbackPanel.ts'
import { feedbackDesk } from '../feedbackDesk.ts'
import { BLANK, draftOf, startingDraft, titleOf, type Writer } from './feedbackDraft.ts'

registerPanelStrings()
const s = translator('en')

const problem: Problem = { where: 'hosted.settle', at: '2035-06-03T10:00:00.000Z' }
const writer: Writer = {
  screen: { home: { path: '', name: 'Vennmark' }, page: { page: 'checks' } },
  language: 'en',
  isDesktop: false,
  system: 'Linux',
}

test.each<[string, Partial<Problem>, string]>([
  ['its sentence', { key: 'common.cancel', message: 'Other' }, 'Cancel'],
  [
    'its message, where the sentence has gaps',
    { key: 'hosted.feedback.linked', message: '\n Broke \nAt' },
    'Broke',
  ],
  ['where it was', {}, 'Problem in hosted.settle'],
  ['no more than fits', { message: 'x'.repeat(999) }, `${'x'.repeat(FEEDBACK_LIMITS.title - 1)}…`],
])('a problem is named by %s', (_, known, title) => {
  expect(titleOf({ ...problem, ...known }, s)).toBe(title)
})

test('only what the person lets go along leaves the machine', () => {
  const stack = Array.from({ length: 40 }, (_, line) => `at f (app://local/assets/main.js:${line}) `)
  const draft = { ...BLANK, title: ' Slow ', problem: { ...problem, stack: stack.join('\n') } }
  const sent = draftOf({ ...draft, where: true, share: true }, writer)
  expect(sent).toMatchObject({
    title: 'Slow',
    context: { page: 'checks', scope: '' },
    share: { details: true },
  })
  expect(sent.problem?.stack?.split('\n')).toHaveLength(15)
  expect(sent.problem?.stack).not.toContain('local')

  const least = draftOf({ ...draft, technical: false }, writer)
  expect(Object.keys(least).toSorted()).toEqual(['body', 'context', 'kind', 'title'])
  expect(least.context.scope).toBeUndefined()
})

test('a half-written idea outlives the report of a problem', () => {
  const desk = feedbackDesk()
  const idea = { ...BLANK, title: 'Print larger' }
  desk.keep(idea)
  desk.ask({ problem, tab: 'ours' })
  expect(desk.tab()).toBe('write')
  const report = startingDraft(desk, s)
  expect(report).toMatchObject({ kind: 'problem', problem })

  desk.keep({ ...report, body: 'It stopped.' })
  expect(startingDraft(desk, s).body).toBe('It stopped.')
  desk.sent('kept', problem)
  expect([desk.open(), startingDraft(desk, s)]).toEqual([{}, idea])
  desk.keep({ ...idea, title: ' ' })
  expect(desk.kept()).toBeUndefined()
})

test('what was sent is seen among the others, until somebody reports a problem', () => {
  const desk = feedbackDesk()
  desk.ask()
  desk.sent('kept')
  expect(desk.tab()).toBe('ours')
  desk.ask({ problem })
  expect(desk.tab()).toBe('write')
})
