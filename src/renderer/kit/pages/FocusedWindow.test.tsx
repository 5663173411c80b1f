/*
 * Tests how a FocusedWindow is left, how it treats a refused save, and which views and aside it
 * shows. Most tests draw it through drawn, inside a draft area and next to the question that asks
 * before words are lost, and read the order of its callbacks from heard.
 */
import { render, screen } from '@testing-library/react'
import { userEvent } from '@testing-library/user-event'
import { expect, test, vi } from 'vitest'

import { DraftQuestion } from '../dialogs/DraftQuestion.tsx'
import { DraftArea } from '../drafts/DraftArea.tsx'
import { draftHeld } from '../drafts/heldDrafts.ts'
import { FocusedWindow, type FocusedWindowProps } from './FocusedWindow.tsx'

/**
 * What is given comes last and replaces the defaults, so a test with its own onSave or onCancel
 * would no longer fill heard.
 */
function drawn(given: Partial<FocusedWindowProps>) {
  const heard: string[] = []
  const { unmount } = render(
    <>
      <DraftArea surface={{}}>
        <FocusedWindow
          title="Context"
          changed={false}
          onSave={() => heard.push('saved')}
          onCancel={() => heard.push('closed')}
          {...given}
        >
          <textarea aria-label="Text" />
        </FocusedWindow>
      </DraftArea>
      <DraftQuestion />
    </>,
  )
  return { heard, unmount }
}
const press = (name: string) => userEvent.click(screen.getByRole('button', { name }))
/**
 * The click puts the focus in the text, so Escape starts there.
 */
const escape = async () => {
  await userEvent.click(screen.getByRole('textbox'))
  await userEvent.keyboard('{Escape}')
}

test.each([
  { way: 'Cancel', leave: () => press('Cancel') },
  { way: 'Escape in the text', leave: escape },
])('$way closes at once without changes, asks with them, and waits for a save', async ({ leave }) => {
  const clean = drawn({})
  await leave()
  expect(clean.heard).toEqual(['closed'])

  // Each window goes before the next is drawn, or the queries by role would find two.
  clean.unmount()
  // While a save is under way, leaving neither closes nor asks.
  const working = drawn({ changed: true, working: true })
  await leave()
  expect(working.heard).toEqual([])
  expect(screen.queryByText('Leave what you are writing?')).toBeNull()

  working.unmount()
  const written = drawn({ changed: true })
  await leave()
  await press('Keep writing')
  expect(written.heard).toEqual([])
  // Staying keeps the draft held, so the next try has to ask again.
  expect(draftHeld()).toBe(true)
  await leave()
  await press('Leave without saving')
  expect(written.heard).toEqual(['closed'])
})

test('words that could be saved until a colleague stood in the way say so, and an unfinished one does not', () => {
  const windowWith = (given: Partial<FocusedWindowProps>) => (
    <FocusedWindow changed title="Context" onSave={vi.fn()} onCancel={vi.fn()} {...given} />
  )
  // Refused from the very start, which raises no alert.
  const { rerender } = render(windowWith({ saveRefused: 'Title needed' }))
  expect(screen.queryByRole('alert')).toBeNull()
  // This render without a refusal makes the next one new, and then the refusal is shown rather
  // than the error.
  rerender(windowWith({}))
  rerender(windowWith({ saveRefused: 'Accepted meanwhile', error: 'Changed meanwhile' }))
  expect(screen.getByRole('alert').textContent).toBe('Accepted meanwhile')
})

test.each([
  { beside: true, offers: ['Write', 'Side by side', 'Preview'] },
  { beside: false, offers: ['Write', 'Preview'] },
])('a window with room for two ($beside) offers $offers', ({ beside, offers }) => {
  drawn({ views: { value: 'write', onChange: () => {}, beside } })
  // Room for two adds only the middle view.
  expect(screen.getAllByRole('radio').map((view) => view.textContent)).toEqual(offers)
})

test('the aside folds away, and a refused save says why', async () => {
  const { heard } = drawn({ aside: <p>Rules</p>, saveRefused: 'Nothing has changed.' })
  await press('Side column')
  // The folded aside stays in the document under a hidden ancestor, which is why its text can
  // still be found.
  expect(screen.getByText('Rules').closest('[hidden]')).toBeTruthy()
  await press('Save')
  // The button can be pressed, but onSave is not called.
  expect(heard).toEqual([])
})
