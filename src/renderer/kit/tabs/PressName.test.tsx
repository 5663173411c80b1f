import { render, screen } from '@testing-library/react'
import { userEvent } from '@testing-library/user-event'
import { expect, test, vi } from 'vitest'

import { isTypedOverNewer } from '../drafts/writeTyped.ts'
import { PressName, type PressNameProps } from './PressName.tsx'

const CLASSES = { heading: '', press: '', field: '', refused: '' }

/** A record in a page that hears every key which the name does not claim. */
function drawn(first: Partial<PressNameProps> = {}) {
  const onRename = vi.fn<NonNullable<PressNameProps['onRename']>>()
  const heard = vi.fn<(key: string) => void>()
  const page = (given: Partial<PressNameProps>) => (
    <div onKeyDown={(press) => heard(press.key)}>
      <PressName
        heading="h1"
        classes={CLASSES}
        name="Meters"
        subject="m1"
        onRename={onRename}
        {...first}
        {...given}
      />
      <input />
    </div>
  )
  const { rerender } = render(page({}))
  return { onRename, heard, redraw: (given: Partial<PressNameProps>) => rerender(page(given)) }
}
const press = () => screen.getByRole('button')
const box = () => screen.queryByRole('textbox', { name: 'Rename' })

test.each([
  { typed: ' Places {Enter}', sent: [['Places']] },
  { typed: 'Places{Shift>}{Enter}{/Shift}too{Enter}', sent: [['Places\ntoo']] },
  { typed: 'Places{Escape}', sent: [] },
  { typed: '  {Enter}', sent: [] },
  { typed: 'Meters {Enter}', sent: [] },
])('typing “$typed” over the name sends $sent and gives the focus back', async ({ typed, sent }) => {
  const { onRename, heard } = drawn()
  await userEvent.click(press())
  await userEvent.keyboard(typed)

  expect(onRename.mock.calls).toEqual(sent)
  expect(document.activeElement).toBe(press())
  expect(heard).not.toHaveBeenCalledWith('Escape')
})

test('a press into another field commits the name and goes on there', async () => {
  const { onRename } = drawn()
  await userEvent.click(press())
  await userEvent.keyboard('Places')
  const other = screen.getAllByRole('textbox')[1]!
  await userEvent.click(other)

  expect(onRename.mock.calls).toEqual([['Places']])
  expect(document.activeElement).toBe(other)
})

test('a refused name stays in its box under the reason until it is right', async () => {
  const { onRename } = drawn()
  onRename.mockReturnValueOnce('There is one already.')
  await userEvent.click(press())
  await userEvent.keyboard('Places{Enter}')
  expect(screen.getByRole('alert').textContent).toBe('There is one already.')
  expect(box()).toHaveProperty('value', 'Places')

  await userEvent.keyboard(' 2{Enter}')
  expect(onRename).toHaveBeenLastCalledWith('Places 2')
  expect(screen.queryByRole('alert')).toBeNull()
})

test('a name given by someone else while typing is told, and the typed one says that it moved', async () => {
  const { onRename, redraw } = drawn({ movedBy: () => 'Ada' })
  const isOver: boolean[] = []
  onRename.mockImplementation(() => void isOver.push(isTypedOverNewer()))
  await userEvent.click(press())
  await userEvent.keyboard('Places')
  redraw({ name: 'Devices' })
  expect(screen.getByRole('status').textContent).toContain('Ada')
  expect(box()).toHaveProperty('value', 'Places')

  redraw({ name: 'Meters' })
  expect(screen.queryByRole('status')).toBeNull()

  redraw({ name: 'Devices' })
  await userEvent.keyboard('{Enter}')
  expect([onRename.mock.calls, isOver]).toEqual([[['Places']], [true]])
})

test('leaving an untouched box does not undo a name given by someone else meanwhile', async () => {
  const { onRename, redraw } = drawn()
  await userEvent.click(press())
  redraw({ name: 'Devices' })
  await userEvent.tab()
  expect(onRename).not.toHaveBeenCalled()
})

test.each([
  { what: 'another record', given: { subject: 'm2' } },
  { what: 'a new name where nobody says whose it is', first: { subject: undefined }, given: { name: 'New' } },
])('$what drops the typing without a rename', async ({ first, given }) => {
  const { onRename, redraw } = drawn(first)
  await userEvent.click(press())
  await userEvent.keyboard('Places')
  redraw(given)
  expect(box()).toBeNull()
  expect(onRename).not.toHaveBeenCalled()
})

test.each([
  { first: { renameRequest: 1 }, starts: false },
  { first: { renameRequest: 1, renameAtOnce: true }, starts: true },
])('a request from before the drawing ($first) starts the typing: $starts; a new one does', (row) => {
  const { redraw } = drawn(row.first)
  expect(box() !== null).toBe(row.starts)
  redraw({ renameRequest: 2 })
  expect(box()).toBeTruthy()
})

test('whoever asked for the renaming from elsewhere goes on there', async () => {
  const { redraw } = drawn({ renameRequest: 1 })
  const card = document.body.appendChild(document.createElement('button'))
  card.focus()
  redraw({ renameRequest: 2 })
  expect(document.activeElement).toBe(box())
  await userEvent.keyboard('{Escape}')
  expect(document.activeElement).toBe(card)
  card.remove()
})
