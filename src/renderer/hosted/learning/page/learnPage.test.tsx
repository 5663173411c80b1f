import { render, screen } from '@testing-library/react'
import userEvent from '@testing-library/user-event'
import { expect, test, vi } from 'vitest'

import { type Challenge, type ChallengeFinding, progressIn } from '#shared/protocol/progressAnswer.ts'
import { translator } from '#shared/words/translate.ts'
import { AppAround } from '#test/drivers/frameDriver.tsx'

import { registerHostedStrings } from '../../words/hostedWords.ts'
import { registerLearningStrings } from '../../words/learning.ts'
import { offeredPaths } from '../paths/pathList.ts'
import { registerStepStrings } from '../paths/pathWords.ts'
import { challengeName, challengeStatus } from '../progress/challengeWords.ts'
import type { ProgressClient } from '../progress/progressClient.ts'
import { findingWords } from './findingWords.ts'
import { LearnPage } from './LearnPage.tsx'
import { pathStatus } from './pathStatus.ts'

registerHostedStrings()
registerLearningStrings()
registerStepStrings()
const s = translator('en')

const answer = (...paths: readonly object[]) =>
  progressIn({ counted: true, paths: paths.map((path) => ({ done: [], ...path })) })!

test('each path says how the person stands on it', () => {
  const offered = offeredPaths(
    answer(
      { path: 'wayfinding', state: 'closed', finished: Date.UTC(2020, 4, 2, 12) },
      { path: 'elements', state: 'paused', done: [0, 1], finished: 5 },
      { path: 'register', needs: 'write' },
      { path: 'causes' },
      { path: 'observations' },
      { path: 'roadmap' },
      { path: 'decisions', state: 'closed' },
    ),
  )
  expect(offered.map((each) => pathStatus(each, offered, s, 'en'))).toEqual([
    'finished on 2 May 2020',
    'at step 3 of 7',
    'needs the right to write',
    'best after “Write down what you notice”',
    'a good next one',
    'new',
    'left',
  ])
})

const challenge: Challenge = {
  challenge: 'c1',
  template: 'references',
  period: 'week',
  target: 5,
  done: 2,
  others: 1,
  state: 'accepted',
  ends: Date.UTC(2026, 5, 1),
  scopeName: 'Sales',
}

test('a challenge counts what others have done, and ends with the day before its midnight', () => {
  expect(challengeName(challenge, s)).toBe('Mend 5 broken references in Sales')
  expect(challengeName({ ...challenge, template: 'constructor' }, s)).toBe('A challenge')
  expect(challengeStatus(challenge, s, 'en')).toMatch(
    /^2 of 4 done · 1 done by somebody else · until Sun.* 31 May$/,
  )
})

test.each<[Partial<ChallengeFinding>, string]>([
  [{}, 'Billing is a copy, and no scope defines it.'],
  [{ state: 'done' }, 'Billing'],
  [{ source: 'drift' }, 'Billing'],
  [{ source: 'toString' }, 'Billing'],
])('a finding %j is told as “%s”', (more, words) => {
  const finding = { key: 'f1', source: 'dangling', state: 'open', name: 'Billing' }
  expect(findingWords({ ...finding, ...more }, s, 'en')).toBe(words)
})

test('a path under way can be left, and one that is left can be walked again', async () => {
  let now = answer({ path: 'elements', state: 'paused', done: [0] })
  const move = vi.fn<ProgressClient['move']>().mockResolvedValue(true)
  const progress = {
    now: () => now,
    absent: () => false,
    failed: () => false,
    ask: async () => {},
    onChange: () => () => {},
    move,
  } as Partial<ProgressClient> as ProgressClient
  const onClose = vi.fn()
  const page = (
    <AppAround options={{}}>
      <LearnPage progress={progress} open={vi.fn()} onClose={onClose} />
    </AppAround>
  )
  const { rerender } = render(page)
  await userEvent.click(screen.getByText('Draw a landscape'))
  await userEvent.click(screen.getByRole('button', { name: 'Leave the path' }))
  await userEvent.click(screen.getAllByRole('button', { name: 'Leave the path' }).at(-1)!)
  expect(move).toHaveBeenLastCalledWith({ move: 'leave', path: 'elements' })
  expect(onClose).not.toHaveBeenCalled()

  now = answer({ path: 'elements', state: 'closed', done: [0] })
  rerender(<div>{page}</div>)
  await userEvent.click(screen.getByText('Draw a landscape'))
  await userEvent.click(screen.getByRole('button', { name: /^Walk/ }))
  expect(move).toHaveBeenLastCalledWith({ move: 'restart', path: 'elements' })
  expect(onClose).toHaveBeenCalled()
})
