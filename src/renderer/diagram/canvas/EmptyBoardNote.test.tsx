import { fireEvent, render, screen } from '@testing-library/react'
import { expect, test } from 'vitest'

import { EmptyBoardNote } from './EmptyBoardNote.tsx'

test.each([
  { from: 'the heading of the board that has just opened', role: 'heading', goes: true },
  { from: 'a field beside the board', role: 'textbox', goes: false },
])('Escape from $from: the note on an empty board goes is $goes', ({ from, role, goes }) => {
  render(
    <>
      <h1>Money</h1>
      <input />
      <EmptyBoardNote viewId={from} board={{ current: null }} readOnly />
    </>,
  )
  fireEvent.keyDown(screen.getAllByRole(role)[0]!, { key: 'Escape' })
  expect(screen.queryByText('Nothing stands on this board yet') === null).toBe(goes)
})
