/*
 * Checks how pages opened through PageDialog take Escape and where they put the focus, both in a
 * frame and over the window. Screen supplies the frame when asked, Opener puts a page behind a
 * button, and Words holds a draft while its field has text. Results are read from the focused
 * element and from the labels of the pages in the document.
 */
import { render, screen } from '@testing-library/react'
import { userEvent } from '@testing-library/user-event'
import { type ReactNode, useState } from 'react'
import { afterEach, expect, test } from 'vitest'

import { DraftQuestion } from '../dialogs/DraftQuestion.tsx'
import { answerLeave } from '../drafts/leaveWithDrafts.ts'
import { useDraft } from '../drafts/useDraft.ts'
import { ArrivingPage } from './Arriving.tsx'
import { PageDialog } from './PageDialog.tsx'
import { PlaceHostContext } from './placeHostContext.ts'

afterEach(() => answerLeave(false))

const escape = () => userEvent.keyboard('{Escape}')
const focused = () => document.activeElement?.getAttribute('aria-label')
/**
 * Finds pages by a label ending in "page", which Opener gives them. A page lying under another is
 * still in the document and counts too.
 */
const shown = () => screen.queryAllByLabelText(/page$/).map((page) => page.getAttribute('aria-label'))

function Screen({ framed, children }: { framed: boolean; children: ReactNode }) {
  // Kept as state and not as a ref: the element exists only after the first render, and setting it
  // renders again with the host in the context.
  const [page, setPage] = useState<HTMLElement | null>(null)
  return (
    <PlaceHostContext value={framed && page ? { page } : undefined}>
      <DraftQuestion />
      {children}
      <div ref={setPage} />
    </PlaceHostContext>
  )
}

/** A press that opens a page; its script may still have to arrive. */
function Opener({ page, late = false, children }: { page: string; late?: boolean; children?: ReactNode }) {
  const [open, setOpen] = useState(false)
  // A late page starts with false, so a click on its button shows ArrivingPage until the pointer
  // enters "Arrive".
  const [here, setHere] = useState(!late)
  return (
    <>
      <button onClick={() => setOpen(true)}>Open {page}</button>
      {open && here && (
        <PageDialog onClose={() => setOpen(false)} aria-label={`${page} page`}>
          {children}
        </PageDialog>
      )}
      {open && !here && <ArrivingPage />}
      <span onMouseEnter={() => setHere(true)}>Arrive</span>
    </>
  )
}

function Words() {
  const [words, setWords] = useState('')
  useDraft(words !== '')
  return <input aria-label="Words" value={words} onChange={(change) => setWords(change.target.value)} />
}

test.each([{ framed: true }, { framed: false }])(
  'Escape leaves a text field, then asks about its words, then closes the page (in the frame: $framed)',
  async ({ framed }) => {
    render(
      <Screen framed={framed}>
        <Opener page="Plans">
          <Words />
          <input type="checkbox" />
        </Opener>
      </Screen>,
    )
    await userEvent.click(screen.getByText('Open Plans'))
    const page = screen.getByLabelText('Plans page')
    expect(document.activeElement).toBe(page)

    // The first Escape only moves the focus from the field to the page; the draft is not asked
    // about yet.
    await userEvent.type(screen.getByLabelText('Words'), 'x')
    await escape()
    expect(document.activeElement).toBe(page)
    expect(screen.queryByText('Keep writing')).toBeNull()

    // A checkbox is no text field, so Escape goes straight to the question here.
    screen.getByRole('checkbox').focus()
    await escape()
    await userEvent.click(screen.getByText('Keep writing'))
    expect(shown()).toEqual(['Plans page'])

    screen.getByRole('checkbox').focus()
    await escape()
    await userEvent.click(screen.getByText('Leave without saving'))
    expect(shown()).toEqual([])
    expect(document.activeElement).toBe(screen.getByText('Open Plans'))
  },
)

// Both pages are put into the same host, Record after Plans. A page with a sibling after it
// ignores Escape, so one press closes Record alone.
test('of pages in the frame Escape closes the last opened, and none under a menu', async () => {
  render(
    <Screen framed>
      <Opener page="Plans">
        <Opener page="Record" />
      </Opener>
    </Screen>,
  )
  await userEvent.click(screen.getByText('Open Plans'))
  await userEvent.click(screen.getByText('Open Record'))
  await escape()
  expect(shown()).toEqual(['Plans page'])
  expect(document.activeElement).toBe(screen.getByText('Open Record'))

  // The role alone is enough, as a page in the frame looks for it in the whole document. The list
  // is removed before the check, so a failure cannot leave it behind.
  const menu = document.body.appendChild(document.createElement('ul'))
  menu.setAttribute('role', 'menu')
  await escape()
  menu.remove()
  expect(shown()).toEqual(['Plans page'])
})

test.each([{ framed: true }, { framed: false }])(
  'a page that arrived late gives the focus back to what opened it (in the frame: $framed)',
  async ({ framed }) => {
    render(
      <Screen framed={framed}>
        <Opener page="Plans" late />
      </Screen>,
    )
    // The focus goes from the button to the placeholder and then to the page. When the page closes
    // the placeholder is long gone, so the focus has to find its way further back, to the button.
    await userEvent.click(screen.getByText('Open Plans'))
    expect(focused()).toBe('Loading…')
    await userEvent.hover(screen.getByText('Arrive'))
    expect(focused()).toBe('Plans page')
    await escape()
    expect(document.activeElement).toBe(screen.getByText('Open Plans'))
  },
)
