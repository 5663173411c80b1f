/*
 * Runs the whole guide against a progress client that holds one answer and records each move.
 * `guided` renders it, and `says` plays the server by changing the answer and telling the
 * listeners. A move changes no answer by itself, so a test that needs the next step has to call
 * `says`. Tests that depend on waiting use fake timers and put the real ones back when they
 * finish.
 */
import { act, render, screen } from '@testing-library/react'
import userEvent from '@testing-library/user-event'
import { expect, onTestFinished, test, vi } from 'vitest'

import { given } from '#shared/given.ts'
import { listeners } from '#shared/listeners.ts'
import { type LessonMove, type ProgressAnswer, progressIn } from '#shared/protocol/progressAnswer.ts'

import { registerLearningStrings } from '../../words/learning.ts'
import { registerStepStrings } from '../paths/pathWords.ts'
import type { ProgressClient } from '../progress/progressClient.ts'
import { LearningGuide } from './LearningGuide.tsx'

registerLearningStrings()
registerStepStrings()

/**
 * Goes through `progressIn`, as an answer from a server would; the mark at the end says that this
 * one is known to be readable.
 */
const on = (path: string, done: readonly number[], more = {}) =>
  progressIn({ counted: true, paths: [{ path, state: 'open', done, ...more }] })!

/** The guide over what a server says, which a test moves on. */
function guided(answer: ProgressAnswer, page?: string) {
  // `answer` is a parameter that `says` overwrites, and `now` reads it afresh each time.
  const changed = listeners()
  const move = vi.fn<(move: LessonMove) => Promise<boolean>>().mockResolvedValue(true)
  const progress = {
    now: () => answer,
    onChange: changed.add,
    move,
  } as Partial<ProgressClient> as ProgressClient
  render(
    <LearningGuide
      progress={progress}
      screen={given({
        home: { path: '', name: 'Vennmark' },
        page: page === undefined ? undefined : { page },
      })}
      movedBy="person"
      open={vi.fn()}
      offerWaits={false}
    />,
  )
  return {
    move,
    says: (next: ProgressAnswer) =>
      act(() => {
        // The answer changes first, since the guide reads it again as soon as it is told.
        answer = next
        changed.tell()
      }),
  }
}

const press = (name: string) => userEvent.click(screen.getByRole('button', { name }))
const title = () => screen.queryByRole('heading')?.textContent

test('what somebody has done stays until they go on', async () => {
  const { move, says } = guided(on('elements', [0, 1, 2]))
  // A step that is to be done offers no way on until the server counts it.
  expect(screen.queryByRole('button', { name: 'Next' })).toBeNull()
  const asked = title()
  says(on('elements', [0, 1, 2, 3]))
  expect(title()).toBe(asked)
  expect(screen.getByText(/^Done/)).toBeTruthy()
  await press('Next')
  expect(title()).not.toBe(asked)
  // Going on only lets go of the step held on the screen. The server has counted it already, so
  // nothing is sent.
  expect(move).not.toHaveBeenCalled()
})

test('a step is passed once, and again where the server did not hear of it', async () => {
  const { move } = guided(on('wayfinding', []))
  // The first move fails, so the second press sends the same one again. That one succeeds, and the
  // press on Skip sends nothing more: two calls for three presses.
  move.mockResolvedValueOnce(false)
  await press('Next')
  await press('Next')
  await press('Skip')
  expect(move.mock.calls).toEqual([
    [{ move: 'done', path: 'wayfinding', step: 0 }],
    [{ move: 'done', path: 'wayfinding', step: 0 }],
  ])
})

test('a list is not called empty while it still loads', async () => {
  vi.useFakeTimers()
  onTestFinished(() => void vi.useRealTimers())
  // Stands for a part of the page that is still loading.
  const loading = document.body.appendChild(document.createElement('div'))
  loading.setAttribute('aria-busy', 'true')
  const later = () => act(() => vi.advanceTimersByTimeAsync(10_000))
  guided(on('checks', [0]), 'checks')
  await later()
  expect(screen.queryByRole('button', { name: 'Next' })).toBeNull()
  loading.remove()
  await later()
  expect(screen.getByRole('button', { name: 'Next' })).toBeTruthy()
})

// The card is mounted anew inside the dialog, so its words are the same but its element is not.
test('a card that moves into a dialog is not read out again', async () => {
  vi.useFakeTimers()
  onTestFinished(() => void vi.useRealTimers())
  const later = () => act(() => vi.advanceTimersByTimeAsync(2000))
  guided(on('elements', [0, 1, 2]))
  await later()
  const spoken = screen.getByRole('status')
  expect(spoken.getAttribute('aria-live')).toBe('polite')

  const layer = document.body.appendChild(document.createElement('div'))
  onTestFinished(() => layer.remove())
  // The class together with the role is what makes the guide move its card in here.
  layer.className = 'kit-modal'
  layer.innerHTML = '<div role="dialog"></div>'
  await later()
  const moved = screen.getByRole('status')
  expect([moved.textContent, moved.getAttribute('aria-live')]).toEqual([spoken.textContent, 'off'])
  expect(layer.contains(moved)).toBe(true)
})

test('from an earlier step one comes back at once', async () => {
  guided(on('elements', [0, 1, 2]))
  const asked = title()
  await press('Back')
  // From step 3 this leads to 2 and then 1. A single Next returns to 3, not to 2.
  await press('Back')
  expect(title()).not.toBe(asked)
  await press('Next')
  expect(title()).toBe(asked)
})

test('whoever works by keys goes on from the next card', async () => {
  guided(on('elements', [0, 1, 2]))
  screen.getByRole('button', { name: 'Back' }).focus()
  await userEvent.keyboard('{Enter}')
  // Back replaces the card and the button that had the focus goes with it. The new card takes the
  // focus, so the keys do not start over from the top of the page.
  expect(document.activeElement).toBe(screen.getByRole('region'))
})

test('a path is offered to somebody new, and Escape puts it off', async () => {
  // The path has no state, so nothing runs and the offer is what shows.
  const offered = progressIn({
    counted: true,
    offer: 'wayfinding',
    paths: [{ path: 'wayfinding', done: [] }],
  })!
  const { move } = guided(offered)
  screen.getByRole('button', { name: 'Start' }).focus()
  await userEvent.keyboard('{Escape}')
  expect(move).toHaveBeenCalledExactlyOnceWith({ move: 'later', path: 'wayfinding' })
})

test('the end of a path leads on to the next', async () => {
  const paths = [
    { path: 'technology', state: 'open', done: [0, 1, 2, 3], finished: 5 },
    { path: 'causes', done: [] },
    { path: 'observations', done: [] },
  ]
  const { move } = guided(progressIn({ counted: true, paths })!)
  await press('Start the next one')
  // The start is sent after the answer to the first move, so both calls are not there at once. The
  // next path is `observations`, though `causes` comes first in this answer.
  await vi.waitFor(() =>
    expect(move.mock.calls.map(([each]) => each)).toEqual([
      { move: 'done', path: 'technology', step: 4 },
      { move: 'start', path: 'observations' },
    ]),
  )
})

// The same skipped step, at index 2, reads differently once the path has been finished before.
test.each([
  ['before it is finished', {}, 'You skipped some steps'],
  ['on another walk', { finished: 5, replay: true }, 'You first finished this path'],
])('whoever skips a step %s hears how they stand with the badge', (_, more, says) => {
  guided(on('technology', [0, 1, 2, 3], { skipped: [2], ...more }))
  expect(screen.getByRole('region').textContent).toContain(says)
})
