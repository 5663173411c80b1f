/*
 * Tests the panel and its parts through what a person can read, press and type. Words typed in a
 * panel have to be asked about before leaving and have to survive folding. The other tests cover
 * the dock's count and widths, what the foot says, and the limits of the progress bar.
 */
import { render, screen } from '@testing-library/react'
import { userEvent } from '@testing-library/user-event'
import { useState } from 'react'
import { afterEach, expect, test, vi } from 'vitest'

import { DraftQuestion } from '../dialogs/DraftQuestion.tsx'
import { answerLeave } from '../drafts/leaveWithDrafts.ts'
import { useDraft } from '../drafts/useDraft.ts'
import { Panel, type PanelProps } from './Panel.tsx'
import { PanelDockProvider } from './panelDock.ts'
import { PanelFoot } from './PanelFoot.tsx'
import { Progress } from './Progress.tsx'

// Answers no to a question that a test may have left open, so that it does not carry over into the
// next test.
afterEach(() => answerLeave(false))

const TABS = [
  { value: 'facts', label: 'Facts' },
  { value: 'talk', label: 'Talk' },
]

/**
 * Counts as a draft as soon as it is not empty. The text lives in its own state, so it would be
 * lost if folding unmounted it.
 */
function Words() {
  const [words, setWords] = useState('')
  useDraft(words !== '')
  return <input aria-label="Words" value={words} onChange={(change) => setWords(change.target.value)} />
}

/**
 * Returns a function that draws the same panel again. Props passed to it are laid over the given
 * ones for that draw only, and do not add up from one redraw to the next.
 */
function drawPanel(given: Partial<PanelProps> = {}) {
  const draw = (more: Partial<PanelProps>) => (
    <>
      <DraftQuestion />
      <Panel kind="Application" name="Meter register" {...given} {...more}>
        <Words />
      </Panel>
    </>
  )
  const { rerender } = render(draw({}))
  return (more: Partial<PanelProps>) => rerender(draw(more))
}

// The press is a function because its button exists only once the panel is drawn.
test.each([
  { way: 'closing it', press: () => screen.getByRole('button', { name: 'Close' }) },
  { way: 'choosing another tab', press: () => screen.getByRole('tab', { name: 'Talk' }) },
])('words typed in a panel are asked about before $way', async ({ press }) => {
  const left = vi.fn<() => void>()
  // One mock serves both ways out, so the same counts hold whether the panel is closed or the tab
  // is changed.
  drawPanel({ onClose: left, tabs: TABS, tab: 'facts', onTab: left })
  await userEvent.type(screen.getByLabelText('Words'), 'x')
  await userEvent.click(press())
  await userEvent.click(screen.getByText('Keep writing'))
  expect(left).not.toHaveBeenCalled()
  await userEvent.click(press())
  await userEvent.click(screen.getByText('Leave without saving'))
  expect(left).toHaveBeenCalledTimes(1)
})

test('folding a panel keeps what is typed in it, out of reach, and moves the focus along', async () => {
  const onCollapse = vi.fn<(collapsed: boolean) => void>()
  const redraw = drawPanel({ onCollapse })
  await userEvent.type(screen.getByLabelText('Words'), 'x')
  await userEvent.click(screen.getByRole('button', { name: 'Fold the panel' }))
  // The mock folds nothing by itself: the panel is controlled, and folds when it is drawn with
  // collapsed set.
  redraw({ collapsed: true })
  expect(onCollapse.mock.calls).toEqual([[true]])
  // Queries by role pass over hidden elements, so null here means out of reach and not removed.
  // The value 'x' found after unfolding shows that the field stayed mounted.
  expect(screen.queryByRole('textbox')).toBeNull()
  expect(document.activeElement).toBe(screen.getByRole('button', { name: 'Unfold the panel' }))

  redraw({ collapsed: false })
  expect(screen.getByRole<HTMLInputElement>('textbox').value).toBe('x')
})

test('a panel that nothing can unfold stays unfolded, and tabs that lead nowhere are left out', () => {
  // There is neither a fold handler nor a dock, so collapsed has no effect, and the tabs lack an
  // onTab.
  drawPanel({ collapsed: true, tabs: TABS, tab: 'facts' })
  expect(screen.getByRole('textbox')).toBeTruthy()
  expect(screen.queryByRole('tab')).toBeNull()
})

test('a dock counts its panels and gives them its width, unless they have their own', () => {
  let count = 0
  // Claiming adds one and the returned function takes it away again, so count follows the panels
  // that are mounted.
  const claim = () => {
    count += 1
    return () => void (count -= 1)
  }
  const dock = { width: 300, claim }
  const draw = (names: string[]) => (
    <PanelDockProvider value={dock}>
      {names.map((name, at) => (
        <Panel key={name} kind="Unit" name={name} width={at === 0 ? undefined : 200} />
      ))}
    </PanelDockProvider>
  )
  const { rerender } = render(draw(['First', 'Second']))
  // The first panel has no width of its own and takes the dock's 300, while the second keeps its
  // 200.
  const widths = screen
    .getAllByRole('complementary')
    .map((panel) => panel.style.getPropertyValue('--kit-panel-w'))
  expect({ count, widths }).toEqual({ count: 2, widths: ['300px', '200px'] })
  rerender(draw(['First']))
  expect(count).toBe(1)
})

test('a foot says its hint, else what can be undone, and nothing when it has neither', async () => {
  const onUndo = vi.fn<() => void>()
  const undo = { word: 'Removed.', onUndo }
  const { rerender, container } = render(
    <PanelFoot undo={undo} helpLink={{ label: 'More', onPress: () => {} }} />,
  )
  // The space after the full stop belongs to the status text. The help link stands outside it, so
  // its label follows without one.
  expect(container.textContent).toBe('Removed. UndoMore')
  await userEvent.click(screen.getByText('Undo'))
  expect(onUndo).toHaveBeenCalledTimes(1)

  rerender(<PanelFoot help="Press a name." undo={undo} />)
  expect(container.textContent).toBe('Press a name.')
  rerender(<PanelFoot />)
  expect(container.childElementCount).toBe(0)
})

// A value above max is held at max, a missing one counts as 0, and a max of 0 leaves the attribute
// out.
test.each([
  { value: 12, max: 10, now: '10' },
  { value: undefined, max: 10, now: '0' },
  { value: 3, max: 0, now: null },
])('progress of $value in $max is $now', ({ value, max, now }) => {
  render(<Progress value={value} max={max} label="Saving" />)
  expect(screen.getByRole('progressbar').getAttribute('aria-valuenow')).toBe(now)
})
