import { act, render, screen } from '@testing-library/react'
import { userEvent } from '@testing-library/user-event'
import { type ReactNode, useState } from 'react'
import { afterEach, expect, test, vi } from 'vitest'

import { DraftArea, useDraftSurface } from '../drafts/DraftArea.tsx'
import { draftHeld, watchDrafts } from '../drafts/heldDrafts.ts'
import { answerLeave, leaveWithDrafts, useLeaveSurface } from '../drafts/leaveWithDrafts.ts'
import { useDraft } from '../drafts/useDraft.ts'
import { DraftQuestion } from './DraftQuestion.tsx'

const keep = () => userEvent.click(screen.getByText('Keep writing'))
const leave = () => userEvent.click(screen.getByText('Leave without saving'))
const write = (box: string, words = 'x') => userEvent.type(screen.getByLabelText(box), words)

const left = vi.fn<(part: string) => void>()
afterEach(() => {
  left.mockClear()
  answerLeave(false)
})

/** A part of the screen with a press that leaves it, which does not take it away. */
function Part({ name, children }: { name: string; children: ReactNode }) {
  return (
    <DraftArea surface={useDraftSurface()}>
      <LeavePress name={name} />
      {children}
    </DraftArea>
  )
}

function LeavePress({ name }: { name: string }) {
  const leaveSurface = useLeaveSurface()
  return <button onClick={() => leaveSurface(() => left(name))}>Close {name}</button>
}

function Box({ name }: { name: string }) {
  const [words, setWords] = useState('')
  const endDraft = useDraft(words !== '')
  return (
    <>
      <input aria-label={name} value={words} onChange={(change) => setWords(change.target.value)} />
      <button onClick={endDraft}>Settle {name}</button>
    </>
  )
}

function Page() {
  return (
    <>
      <DraftQuestion />
      <Part name="record">
        <Box name="title" />
        <Part name="comments">
          <Box name="comment" />
        </Part>
      </Part>
      <Part name="activity">
        <Box name="reply" />
      </Part>
    </>
  )
}

test.each([
  { written: 'comment', closes: 'record', asks: true },
  { written: 'comment', closes: 'comments', asks: true },
  { written: 'title', closes: 'comments', asks: false },
  { written: 'reply', closes: 'record', asks: false },
])('with words in the $written, closing the $closes asks first: $asks', async ({ written, closes, asks }) => {
  render(<Page />)
  await write(written)
  await userEvent.click(screen.getByText(`Close ${closes}`))
  expect(screen.queryByRole('dialog') !== null).toBe(asks)
  expect(left).toHaveBeenCalledTimes(asks ? 0 : 1)
})

test.each([
  { way: 'Enter', answer: () => userEvent.keyboard('{Enter}'), goes: false },
  { way: 'Escape', answer: () => userEvent.keyboard('{Escape}'), goes: false },
  { way: 'Keep', answer: keep, goes: false },
  { way: 'Leave', answer: leave, goes: true },
])('$way leaves: $goes; the focus is then where it belongs', async ({ answer, goes }) => {
  render(<Page />)
  await write('title')
  await userEvent.click(screen.getByText('Close record'))
  await answer()
  expect(screen.queryByRole('dialog')).toBeNull()
  expect(left).toHaveBeenCalledTimes(goes ? 1 : 0)
  expect(document.activeElement).toBe(
    goes ? screen.getByText('Close record') : screen.getByLabelText('title'),
  )
})

test('leaving drops the drafts concerned, tells it once, and keeps those elsewhere', async () => {
  render(<Page />)
  await write('title')
  await write('comment')
  await write('reply')
  const heard = vi.fn<(held: boolean) => void>()
  const stop = watchDrafts(heard)
  await userEvent.click(screen.getByText('Close record'))
  await leave()
  stop()
  expect(heard.mock.calls).toEqual([[true]])
  expect(left.mock.calls).toEqual([['record']])
})

test('a part that stays through a move guards its words again once the person writes on', async () => {
  render(<Page />)
  await write('title')
  await userEvent.click(screen.getByText('Close record'))
  await leave()
  expect(draftHeld()).toBe(false)

  await write('title', ' and more')
  expect(draftHeld()).toBe(true)
  await userEvent.click(screen.getByText('Settle title'))
  expect(draftHeld()).toBe(false)
})

test('a second way out takes the place of the first, which stays', async () => {
  render(<Page />)
  await write('title')
  const [stay, go] = [vi.fn<() => void>(), vi.fn<() => void>()]
  act(() => leaveWithDrafts(() => left('first'), { stay }))
  expect(stay).not.toHaveBeenCalled()
  act(() => leaveWithDrafts(go))
  expect(stay).toHaveBeenCalledTimes(1)

  await leave()
  expect(go).toHaveBeenCalledTimes(1)
  expect(left).not.toHaveBeenCalled()
})

test('the browser asks before the page goes with words in it', async () => {
  render(<Page />)
  const goesUnasked = () => window.dispatchEvent(new Event('beforeunload', { cancelable: true }))
  expect(goesUnasked()).toBe(true)
  await write('title')
  expect(goesUnasked()).toBe(false)
})
