/*
 * Checks the questions asked of a key press before anything acts on it. It is compared with a menu
 * accelerator, its target may take text, a dialog may be up, and a letter still being composed
 * keeps it to itself. Presses for accelerators are plain objects; the other checks need elements
 * in a document.
 */
import { fireEvent, render, screen } from '@testing-library/react'
import { expect, test, vi } from 'vitest'

import { acceleratorMatches } from './accelerator.ts'
import { leaveKeysToComposing } from './composedLetters.ts'
import { modalUp } from './modalUp.ts'
import { takesText } from './takesText.ts'

/**
 * The last word is the key and those before it are held. Splitting at spaces lets + be a key.
 */
const press = (chord: string) => {
  const held = chord.split(' ')
  return {
    key: held.at(-1) ?? '',
    ctrlKey: held.includes('ctrl'),
    metaKey: held.includes('cmd'),
    shiftKey: held.includes('shift'),
    altKey: held.includes('alt'),
  }
}

// The ? passes although its Shift is not asked for, since Shift is ignored for signs; for the
// letter o it is not. Plus is spelled out because + separates the parts. An empty accelerator
// matches nothing.
test.each([
  { accelerator: 'CmdOrCtrl+Shift+E', chord: 'cmd shift e', mac: true, elsewhere: false },
  { accelerator: 'CmdOrCtrl+Shift+E', chord: 'ctrl shift E', mac: false, elsewhere: true },
  { accelerator: 'CmdOrCtrl+O', chord: 'ctrl shift o', mac: false, elsewhere: false },
  { accelerator: 'CmdOrCtrl+O', chord: 'ctrl cmd o', mac: false, elsewhere: false },
  { accelerator: 'CmdOrCtrl+?', chord: 'ctrl shift ?', mac: false, elsewhere: true },
  { accelerator: 'CmdOrCtrl+Plus', chord: 'cmd +', mac: true, elsewhere: false },
  { accelerator: 'Alt+Left', chord: 'alt Left', mac: true, elsewhere: true },
  { accelerator: '', chord: 'a', mac: false, elsewhere: false },
])('$chord is $accelerator on a Mac: $mac, elsewhere: $elsewhere', ({ accelerator, chord, ...on }) => {
  const matches = [true, false].map((mac) => acceleratorMatches(accelerator, press(chord), mac))
  expect(matches).toEqual([on.mac, on.elsewhere])
})

test('text is taken by what one types in, and by lists that choose by letter', () => {
  render(
    <>
      <input aria-label="name" />
      <input type="checkbox" />
      <textarea aria-label="about" />
      <ul role="listbox">
        <li role="option">One</li>
      </ul>
      <button type="button">Go</button>
    </>,
  )
  const taking = ['name', 'about'].map((label) => screen.getByLabelText(label))
  expect([...taking, screen.getByRole('option')].map(takesText)).toEqual([true, true, true])
  // The checkbox fails although it is an input, and the window is no HTMLElement at all.
  const others = [screen.getByRole('checkbox'), screen.getByRole('button'), window]
  expect(others.map(takesText)).toEqual([false, false, false])
})

test('a dialog is up unless it lies in what is hidden', () => {
  const { rerender } = render(<div role="dialog" aria-modal="true" />)
  expect(modalUp()).toBe(true)
  // This dialog matches the selector, but an ancestor is hidden, so it does not count.
  rerender(
    <div aria-hidden="true">
      <div role="alertdialog" />
    </div>,
  )
  expect(modalUp()).toBe(false)
})

test('a field hears no key that only ends a composed letter', () => {
  const heard = vi.fn<() => void>()
  const { container } = render(<input onKeyDown={heard} />)
  // The listener runs in the capture phase on the container, where React listens too, so it stops
  // the press before React's bubbling handlers are reached.
  leaveKeysToComposing(container)
  fireEvent.keyDown(screen.getByRole('textbox'), { key: 'Enter', isComposing: true })
  expect(heard).not.toHaveBeenCalled()
  fireEvent.keyDown(screen.getByRole('textbox'), { key: 'Enter' })
  expect(heard).toHaveBeenCalledOnce()
})
