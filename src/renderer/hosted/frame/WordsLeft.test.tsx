import { act, render, screen } from '@testing-library/react'
import userEvent from '@testing-library/user-event'
import { useState } from 'react'
import { expect, test } from 'vitest'

import { listenForWriting } from '#renderer/kit/drafts/boxWrittenIn.ts'
import { useDraft } from '#renderer/kit/drafts/useDraft.ts'
import type { ScopeSession, SessionChange } from '#renderer/shell/sources/scopeSession.ts'
import { type OpenShell, ShellContext } from '#renderer/shell/sources/useShell.ts'

import { registerHostedStrings } from '../words/hostedWords.ts'
import { WordsLeft } from './WordsLeft.tsx'

registerHostedStrings()

/** Takes the place of a name until the person presses Enter. */
function Name() {
  const [text, write] = useState('')
  const [isOpen, setOpen] = useState(true)
  useDraft(isOpen && text !== '')
  return (
    isOpen && (
      <input
        aria-label="Name"
        value={text}
        onChange={({ target }) => write(target.value)}
        onKeyDown={({ key }) => key === 'Enter' && setOpen(false)}
      />
    )
  )
}

test('who ends a name just as a colleague adds something is not told that it was removed', async () => {
  listenForWriting()
  let hear: (change: SessionChange) => void = () => {}
  const onChange = (listener: typeof hear) => {
    hear = listener
    return () => {}
  }
  const session = { steps: { onChange } } as unknown as ScopeSession
  const person = userEvent.setup({ delay: null })
  render(
    <ShellContext value={{ hostControls: {} } as OpenShell}>
      <WordsLeft session={session} />
      <Name />
    </ShellContext>,
  )
  await person.type(screen.getByLabelText('Name'), 'Read the meters')
  hear({
    kind: 'step',
    changeId: 'c',
    stepId: 's',
    commands: [{ type: 'element.create', element: { id: 'shop', kind: 'application', name: 'Shop' } }],
    inverses: [{ type: 'element.delete', id: 'shop' }],
    at: 0,
    revision: 1,
    origin: 'remote',
    by: 'Bo',
  })
  // Keys overtake timers.
  act(
    () =>
      void screen
        .getByLabelText('Name')
        .dispatchEvent(new KeyboardEvent('keydown', { key: 'Enter', bubbles: true })),
  )
  await act(() => new Promise((settle) => setTimeout(settle, 50)))
  expect(screen.queryByLabelText('Name')).toBeNull()
  expect(screen.queryByRole('dialog')).toBeNull()
})
