import { act, render, screen } from '@testing-library/react'
import { userEvent } from '@testing-library/user-event'
import { useState } from 'react'
import { expect, test, vi } from 'vitest'

import { DraftQuestion } from '../dialogs/DraftQuestion.tsx'
import { useDraft } from '../drafts/useDraft.ts'
import { RecordActions } from './RecordActions.tsx'
import { RecordPage, type RecordPageProps } from './RecordPage.tsx'
import { type RecordSection, sectionDom } from './recordSections.ts'

const section = (id: string, more: Partial<RecordSection> = {}): RecordSection => ({
  id,
  heading: id,
  ...more,
})
const SECTIONS = ['Facts', 'Context', 'Options', 'Talk'].map((id) => section(id))
const page = { back: { label: 'All', onPress: () => {} }, title: 'Readings' }

/** Says which sections are in the top part of the page, as the browser would. */
function watchSections() {
  // Does nothing until the page creates its observer, so a test has to render before it reports.
  let report: (inside: string[]) => void = () => {}
  class Watch {
    /**
     * Keeps the callback of the latest observer. Its reports only ever say that a section came
     * into view, so sections add up over a test and none is taken away again.
     */
    constructor(heard: (reports: object[]) => void) {
      report = (inside) =>
        act(() =>
          heard(
            inside.map((id, top) => ({
              isIntersecting: true,
              boundingClientRect: { top },
              target: document.getElementById(sectionDom(id)),
            })),
          ),
        )
    }
    observe() {}
    disconnect() {}
  }
  vi.stubGlobal('IntersectionObserver', Watch)
  return (...inside: string[]) => report(inside)
}

const current = () => document.querySelector('[aria-current="location"]')?.textContent
const entry = (name: string) => screen.getByRole('button', { name })
const region = () => screen.getByRole('region', { name: 'Content' })

// Folded sections count towards the four that an outline needs: three drawn ones get none, three
// drawn and one folded get one.
test.each([
  { sections: SECTIONS.slice(1), outlines: 0 },
  { sections: [...SECTIONS.slice(1), section('More', { folded: true })], outlines: 1 },
])('$sections.length sections draw $outlines outlines', ({ sections, outlines }) => {
  render(<RecordPage {...page} sections={sections} />)
  expect(screen.queryAllByRole('navigation')).toHaveLength(outlines)
})

test('the outline marks what is being read, and keeps to a chosen section until the person moves on', async () => {
  const report = watchSections()
  render(<RecordPage {...page} sections={SECTIONS} />)
  // Nothing has been reported yet, so the first drawn section stands in.
  expect(current()).toBe('Facts')
  report('Context', 'Options')
  expect(current()).toBe('Context')
  report('Talk')
  // Context was never reported as gone, and among the sections in view the first in page order
  // wins, not the latest one reported.
  expect(current()).toBe('Context')

  await userEvent.click(entry('Options'))
  expect(document.activeElement).toBe(screen.getByRole('heading', { name: 'Options' }))
  // The choice made by the click holds against this report, although Facts comes first on the
  // page.
  report('Facts')
  expect(current()).toBe('Options')

  // Pressing inside the scrolling region ends the hold on the chosen section. It does not work out
  // the mark anew, which is why another report follows.
  await userEvent.pointer({ target: region(), keys: '[MouseLeft]' })
  report('Facts')
  expect(current()).toBe('Facts')
})

test.each([
  { what: 'a long record at its end is at its last section', height: 900, marked: 'Talk' },
  { what: 'a record that fits its page is at its first', height: 300, marked: 'Facts' },
])('$what', ({ height, marked }) => {
  const report = watchSections()
  render(<RecordPage {...page} sections={SECTIONS} />)
  // The sizes are set after the render and read when the report arrives. With a height of 900, 600
  // + 300 reaches the end and marks the last section. With 300 there is nothing to scroll, so the
  // first section in view is marked.
  Object.defineProperties(region(), {
    clientHeight: { value: 300 },
    scrollHeight: { value: height },
    scrollTop: { value: height - 300 },
  })
  report('Facts', 'Context')
  expect(current()).toBe(marked)
})

test('a folded section is scrolled to once its owner has unfolded it', async () => {
  function Unfolding() {
    // Plays the owner that unfolds a section only after being told of the press: the heading does
    // not exist yet at the click, and the focus can land only after the next render.
    const [unfolded, unfold] = useState('')
    const sections = [...SECTIONS, section('More', { folded: unfolded !== 'More' })]
    return <RecordPage {...page} sections={sections} onSection={unfold} />
  }
  render(<Unfolding />)
  await userEvent.click(entry('More'))
  expect(document.activeElement).toBe(screen.getByRole('heading', { name: 'More' }))
})

test('a group of sections that comes back later begins anew, and entries within stand for their section', () => {
  const sections = [
    section('a', { group: 'First' }),
    section('b', { group: 'First', within: [{ id: 'x', label: 'Chapter', onPress: () => {} }] }),
    section('c', { group: 'Second' }),
    section('d', { group: 'First', count: 0 }),
  ]
  render(<RecordPage {...page} sections={sections} section="b" />)
  const groups = screen.getAllByRole('list').map((list) => list.textContent)
  // The fourth section does not join the first two, as another group lies between them. Chapter
  // stands in place of b, and a count of 0 is still written out.
  expect(groups).toEqual(['aChapter', 'c', 'd 0'])
  // Section b is the current one, but its own button, which would bear the mark, has given way to
  // its entry.
  expect(current()).toBeUndefined()
})

test('the way back asks about what is written on the page', async () => {
  const onPress = vi.fn<() => void>()
  // Reports unsaved writing without drawing a field, which is all that the question needs.
  const Draft = () => {
    useDraft(true)
    return null
  }
  const sections: RecordPageProps['sections'] = [section('Facts', { children: <Draft /> })]
  render(
    <>
      <RecordPage {...page} back={{ label: 'All', onPress }} sections={sections} />
      <DraftQuestion />
    </>,
  )
  await userEvent.click(entry('All'))
  expect(onPress).not.toHaveBeenCalled()
  await userEvent.click(entry('Leave without saving'))
  expect(onPress).toHaveBeenCalledTimes(1)
})

test('a record without anything to do shows no actions', () => {
  const { container } = render(<RecordActions more={[]} />)
  expect(container.innerHTML).toBe('')
})
