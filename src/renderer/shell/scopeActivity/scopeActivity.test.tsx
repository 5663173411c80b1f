import { render, screen } from '@testing-library/react'
import { expect, test, vi } from 'vitest'

import type { HistoryRepository } from '#renderer/model/repositories/repositories.ts'
import { translator } from '#shared/words/translate.ts'

import { ChangedElsewhereNotice } from './ChangedElsewhereNotice.tsx'
import { scopeActivity } from './scopeActivity.ts'

const history = {
  entries: () =>
    Promise.resolve({
      entries: [
        { at: 2, by: 'me', moved: { from: 'a', to: 'b' } },
        { at: 1, by: 'me' },
      ],
    }),
} as unknown as HistoryRepository
const move = { summary: { key: 'activity.scopeMoved', from: 'a', to: 'b' }, at: 2, by: 'me' }
const line = { summary: { key: 'activity.elementAdded' }, at: 3, by: 'you' }
const failing = () => Promise.reject(new Error('offline'))

test.each([
  { told: 'a log and the moves', log: () => Promise.resolve([line]), history, lines: [line, move] },
  {
    told: 'a log that tells of moves',
    log: () => Promise.resolve([move, line]),
    history,
    lines: [move, line],
  },
  { told: 'the moves where the log fails', log: failing, history, lines: [move] },
  { told: 'nothing', log: failing, history: undefined, lines: undefined },
])('the activity of a scope is $told', async ({ log, history: moves, lines }) => {
  expect(await scopeActivity('s1', log, moves)?.()).toEqual(lines)
})

test('without a scope, or anything to ask, there is no activity to read', () => {
  expect(scopeActivity(undefined, failing, history)).toBeUndefined()
  expect(scopeActivity('s1')).toBeUndefined()
})

test.each([
  { status: 'dirty', acts: 0 },
  { status: 'external-changed', acts: 2 },
  { status: 'conflict', acts: 3 },
] as const)('a scope that is $status offers $acts ways out', ({ status, acts }) => {
  const act = vi.fn()
  const props = { status, onTakeTheirs: act, onKeepMine: act, onSaveCopy: act }
  render(<ChangedElsewhereNotice {...props} s={translator('en')} />)
  const buttons = screen.queryAllByRole('button')
  for (const button of buttons) button.click()
  expect(buttons).toHaveLength(acts)
  expect(act).toHaveBeenCalledTimes(acts)
})
