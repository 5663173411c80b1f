/*
 * Mounts the preview in a small page that owns the selected id, then drives it with real key
 * presses and clicks. Each test reads the outcome from a spy on the selection or from the drawn
 * dialog. The question about unsaved writing is mounted beside the preview, because the tests
 * answer it through its buttons.
 */
import { render, screen } from '@testing-library/react'
import { userEvent } from '@testing-library/user-event'
import { useState } from 'react'
import { expect, test, vi } from 'vitest'

import { DraftQuestion } from '../dialogs/DraftQuestion.tsx'
import { useDraft } from '../drafts/useDraft.ts'
import { Preview } from './Preview.tsx'

function CommentBox() {
  const [text, write] = useState('')
  // Counts as unsaved writing from the first character on, so a test that types nothing leaves
  // without being asked.
  useDraft(text !== '')
  return <input aria-label="Comment" value={text} onChange={(change) => write(change.target.value)} />
}

/** Acts on Escape as a ready-made control does: it cancels the key and lets it go on. */
function Folding() {
  return <button onKeyDown={(press) => press.preventDefault()}>Fold</button>
}

/**
 * The spy hears each selection before the state takes it, so a test can check the calls while the
 * preview still moves on as it would in use.
 */
function drawn(first: string | undefined, ids = ['a', 'b', 'c']) {
  const selected = vi.fn<(id: string | undefined) => void>()
  function Page() {
    const [id, select] = useState(first)
    const onSelect = (next: string | undefined) => {
      selected(next)
      select(next)
    }
    return (
      <>
        <Preview ids={ids} currentId={id} onSelect={onSelect} title={`Record ${id}`} listWord="records">
          <CommentBox />
          <Folding />
        </Preview>
        <DraftQuestion />
      </>
    )
  }
  render(<Page />)
  return selected
}
const box = () => screen.getByRole('textbox', { name: 'Comment' })

// From b, the right arrow selects c; the down arrow then finds nothing after c and adds no call. A
// record outside the list has no neighbours at all. Closing is a call with undefined, which flat()
// leaves as a single undefined.
test.each([
  { from: 'b', keys: '{ArrowRight}{ArrowDown}', selects: ['c'] },
  { from: 'b', keys: '{ArrowUp}', selects: ['a'] },
  { from: 'gone', keys: '{ArrowRight}', selects: [] },
  { from: 'b', keys: '{Escape}', selects: [undefined] },
])('from record $from “$keys” selects $selects', async ({ from, keys, selects }) => {
  const selected = drawn(from)
  await userEvent.keyboard(keys)
  expect(selected.mock.calls.flat()).toEqual(selects)
})

test('keys in a field belong to it, and Escape leaves the field before the preview', async () => {
  const selected = drawn('b')
  await userEvent.click(box())
  await userEvent.keyboard('{ArrowRight}{Escape}')
  expect(selected).not.toHaveBeenCalled()
  // The first Escape only moves the focus from the field to the dialog, so the second one no
  // longer starts in a field and closes.
  expect(document.activeElement).toBe(screen.getByRole('dialog'))
  await userEvent.keyboard('{Escape}')
  expect(selected.mock.calls).toEqual([[undefined]])
})

test('Escape that a control in the preview acted on leaves the preview open', async () => {
  const selected = drawn('b')
  // Focus is set directly, as a click is not what is tested: the button cancels Escape before the
  // key bubbles up to the preview.
  screen.getByRole('button', { name: 'Fold' }).focus()
  await userEvent.keyboard('{Escape}')
  expect(selected).not.toHaveBeenCalled()
})

test('what is written is asked about before another record shows', async () => {
  const selected = drawn('b')
  await userEvent.type(box(), 'Why?')
  await userEvent.click(screen.getByRole('button', { name: 'Next' }))
  await userEvent.click(screen.getByRole('button', { name: 'Keep writing' }))
  // Keeping the writing drops the move altogether; Next has to be pressed again for the question
  // to come back.
  expect(selected).not.toHaveBeenCalled()
  expect(box()).toHaveProperty('value', 'Why?')

  await userEvent.click(screen.getByRole('button', { name: 'Next' }))
  await userEvent.click(screen.getByRole('button', { name: 'Leave without saving' }))
  expect(selected.mock.calls).toEqual([['c']])
})

// The list's word is left out when there is only one record.
test.each([
  { at: 'b', ids: ['a', 'b', 'c'], says: '2 of 3 records' },
  { at: 'a', ids: ['a'], says: '1 of 1' },
])('the position of $at among $ids is “$says”', ({ at, ids, says }) => {
  drawn(at, ids)
  expect(screen.getByText(says)).toBeTruthy()
})
