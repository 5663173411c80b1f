import { render, screen } from '@testing-library/react'
import { userEvent } from '@testing-library/user-event'
import { expect, test, vi } from 'vitest'

import { DraftQuestion } from '../dialogs/DraftQuestion.tsx'
import { DraftArea } from '../drafts/DraftArea.tsx'
import { draftHeld } from '../drafts/heldDrafts.ts'
import { useDraft } from '../drafts/useDraft.ts'
import { FocusedWindow, type FocusedWindowProps } from './FocusedWindow.tsx'
import { useLeaveThrough } from './insideFocused.ts'
import { PageBack, PageClose, useBackToReading } from './PageClose.tsx'
import { PlaceHostContext } from './placeHostContext.ts'

function drawn(given: Partial<FocusedWindowProps>) {
  const heard: string[] = []
  function Link() {
    const leave = useLeaveThrough()
    return <button onClick={() => leave(() => heard.push('gone'))}>Elsewhere</button>
  }
  const { unmount } = render(
    <>
      <DraftArea surface={{}}>
        <FocusedWindow
          open
          title="Context"
          changed={false}
          onSave={() => heard.push('saved')}
          onCancel={() => heard.push('closed')}
          {...given}
        >
          <textarea aria-label="Text" />
          <Link />
        </FocusedWindow>
      </DraftArea>
      <DraftQuestion />
    </>,
  )
  return { heard, unmount }
}
const press = (name: string) => userEvent.click(screen.getByRole('button', { name }))
const escape = async () => {
  await userEvent.click(screen.getByRole('textbox'))
  await userEvent.keyboard('{Escape}')
}

test.each([
  { way: 'Cancel', leave: () => press('Cancel'), goes: [] },
  { way: 'Escape in the text', leave: escape, goes: [] },
  { way: 'a link inside', leave: () => press('Elsewhere'), goes: ['gone'] },
])('$way closes at once without changes, asks with them, and waits for a save', async ({ leave, goes }) => {
  const clean = drawn({})
  await leave()
  expect(clean.heard).toEqual(['closed', ...goes])

  clean.unmount()
  const working = drawn({ changed: true, working: true })
  await leave()
  expect(working.heard).toEqual([])
  expect(screen.queryByText('Leave what you are writing?')).toBeNull()

  working.unmount()
  const written = drawn({ changed: true })
  await leave()
  await press('Keep writing')
  expect(written.heard).toEqual([])
  expect(draftHeld()).toBe(true)
  await leave()
  await press('Leave without saving')
  expect(written.heard).toEqual(['closed', ...goes])
})

test('words that could be saved until a colleague stood in the way say so, and an unfinished one does not', () => {
  const windowWith = (given: Partial<FocusedWindowProps>) => (
    <FocusedWindow open changed title="Context" onSave={vi.fn()} onCancel={vi.fn()} {...given} />
  )
  const { rerender } = render(windowWith({ saveRefused: 'Title needed' }))
  expect(screen.queryByRole('alert')).toBeNull()
  rerender(windowWith({}))
  rerender(windowWith({ saveRefused: 'Accepted meanwhile', error: 'Changed meanwhile' }))
  expect(screen.getByRole('alert').textContent).toBe('Accepted meanwhile')
})

function Elsewhere() {
  useDraft(true)
  return null
}
test('a link that leads on asks about what is written outside the page as well', async () => {
  render(<Elsewhere />)
  const { heard } = drawn({})
  await press('Elsewhere')
  expect(heard).toEqual(['closed'])
  await press('Leave without saving')
  expect(heard).toEqual(['closed', 'gone'])
})

test.each([
  { beside: true, offers: ['Write', 'Side by side', 'Preview'] },
  { beside: false, offers: ['Write', 'Preview'] },
])('a window with room for two ($beside) offers $offers', ({ beside, offers }) => {
  drawn({ views: { value: 'write', onChange: () => {}, beside } })
  expect(screen.getAllByRole('radio').map((view) => view.textContent)).toEqual(offers)
})

test('the aside folds away, and a refused save says why', async () => {
  const { heard } = drawn({ aside: <p>Rules</p>, saveRefused: 'Nothing has changed.' })
  await press('Side column')
  expect(screen.getByText('Rules').closest('[hidden]')).toBeTruthy()
  await press('Save')
  expect(heard).toEqual([])
})

function Ways({ writing }: { writing: boolean }) {
  const way = useBackToReading(writing, vi.fn<() => void>(), vi.fn<() => void>(), 'All decisions')
  return (
    <>
      <PageBack onBack={way.leave} label={way.said} />
      <PageClose onClose={way.leave} label={way.closeSaid} />
    </>
  )
}
test.each([
  { where: 'over the window', framed: false, writing: false, buttons: ['All decisions', 'Close'] },
  { where: 'in the frame', framed: true, writing: false, buttons: [] },
  { where: 'in the frame', framed: true, writing: true, buttons: ['Back to reading', 'Back to reading'] },
])('a page $where, written in: $writing, offers $buttons', ({ framed, writing, buttons }) => {
  render(
    <PlaceHostContext value={framed ? { page: document.body } : undefined}>
      <Ways writing={writing} />
    </PlaceHostContext>,
  )
  expect(screen.queryAllByRole('button').map((each) => each.getAttribute('aria-label'))).toEqual(buttons)
})
