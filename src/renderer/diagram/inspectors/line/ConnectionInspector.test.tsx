/*
 * Drives the panel of a line inside an opened board editor and checks what it says and what it
 * writes. All tests share one model, in which one line lands on another, and pick their line by
 * id. Stored fields are read from the model and routes from the board, since the two are kept
 * apart.
 */
import { screen, waitFor } from '@testing-library/react'
import { userEvent } from '@testing-library/user-event'
import { expect, test } from 'vitest'

import { routeFor } from '#renderer/model/kinds/boardRoutes.ts'
import type { Relation } from '#renderer/model/kinds/relation.ts'
import type { StoredModel } from '#renderer/model/kinds/workingModel.ts'

import { element, flow, landscape } from '../../../../../test/drivers/openBoard.ts'
import { openBoardEditor } from '../../../../../test/drivers/openEditor.tsx'
import { SelectionInspector } from '../../editorShell/SelectionInspector.tsx'
import { selectConnection } from '../../edits/boardSelection.ts'

/**
 * "landing" refines "orders" and ends at a container within the portal, so "orders" has a line
 * landing on it and the board "inside" can be opened from it. "back" has no landings and just a
 * first day, which leaves its protocol and its last day free to test.
 */
const MODEL: Partial<StoredModel> = {
  elements: [
    element('crm', 'application'),
    element('portal', 'application'),
    element('web', 'component', { parentId: 'portal' }),
  ],
  relations: [
    flow('orders', 'crm', 'portal', { label: 'orders', validUntil: '2026-06-30' }),
    flow('landing', 'crm', 'web', { refines: 'orders', protocol: 'REST' }),
    flow('back', 'portal', 'crm', { validFrom: '2026-01-01' }),
  ],
  diagrams: [
    landscape('map', { members: [{ id: 'crm' }, { id: 'portal' }] }),
    { ...landscape('inside'), kind: 'container', applicationElementId: 'portal' },
  ],
}

async function inspect(id: string, { readOnly = false } = {}) {
  const open = await openBoardEditor({
    board: 'map',
    model: MODEL,
    readOnly,
    children: <SelectionInspector />,
  })
  const choose = (next: string) => open.act(({ state }) => state.setSelection(selectConnection(next)))
  await choose(id)
  return {
    choose,
    // Reads the line that inspect was called with, even after choose has moved on to another.
    says: (field: keyof Relation) =>
      open.editor.state.model.relations.find((line) => line.id === id)?.[field],
    // Asked anew each time, as following a line inside changes which board is open.
    board: () => open.editor.kept,
    scope: open.scope,
  }
}

const press = (name: RegExp | string) => userEvent.click(screen.getByRole('button', { name }))
/**
 * Matches the start of the button's name, so that whatever follows the label does not matter.
 */
const edit = (label: string) => press(new RegExp(`^Edit ${label}`))
const labels = () => screen.getAllByRole('term').map(({ textContent }) => textContent)

test('a line on which others land tells of them in place of its own protocol', async () => {
  const { choose, board } = await inspect('orders')
  expect(screen.getByRole('heading').textContent).toBe('crm → portal')
  expect(labels()).toEqual(['From', 'To', 'Label', 'Detail', 'Days', 'Direction'])
  expect(screen.getByText(/1 line between containers: REST/)).toBeTruthy()
  await choose('back')
  expect(labels()).toContain('Protocol')
  await choose('orders')
  await press('Show them')
  expect(board().id).toBe('inside')
})

test('a line between containers can leave the interface that it is part of', async () => {
  const { says } = await inspect('landing')
  await edit('Part of')
  await userEvent.keyboard('no longer{Enter}')
  expect(says('refines')).toBeUndefined()
  expect(screen.getByText('An interface of its own')).toBeTruthy()
})

test('both days of a line are written in one step, once they are in order and the editor is left', async () => {
  const { says, scope } = await inspect('back')
  await edit('Days')
  const [first, last] = [/First day/, /Last day/].map((name) => screen.getByRole('textbox', { name }))
  await userEvent.type(last!, '31/12/2025')
  await userEvent.tab({ shift: true })
  // The last day, 31 December 2025, lies before the stored first day, 1 January 2026, so it is
  // marked invalid and not written.
  expect([last!.getAttribute('aria-invalid'), says('validUntil')]).toEqual(['true', undefined])

  await userEvent.clear(first!)
  await userEvent.type(first!, '1/12/2025')
  // With 1 December as the first day the two are in order, yet nothing is written while the editor
  // is open.
  expect(says('validFrom')).toBe('2026-01-01')
  // Changing the tab takes the editor away, and that writes both days.
  await userEvent.click(screen.getByRole('tab', { name: 'Appearance' }))
  expect([says('validFrom'), says('validUntil')]).toEqual(['2025-12-01', '2025-12-31'])
  // A single undo restores both days, which shows that they were one step.
  scope.undo()
  expect([says('validFrom'), says('validUntil')]).toEqual(['2026-01-01', undefined])
})

test('a route is kept and let go of; its side belongs to whoever leads the lines', async () => {
  const { choose, board } = await inspect('orders')
  await userEvent.click(screen.getByRole('tab', { name: 'Appearance' }))
  expect(screen.getByText(/^Not routed yet, 0 bends\./)).toBeTruthy()
  await press('Keep this route')
  expect(screen.getByText(/^Drawn by hand, 0 bends · kept\./)).toBeTruthy()
  await press('Let go of this route')
  // Letting go leaves no route behind, since the line had none before it was kept.
  expect(screen.getByText(/^Not routed yet/)).toBeTruthy()

  await edit('Leaves from')
  await userEvent.keyboard('{ArrowDown}{Enter}')
  await waitFor(() => expect(routeFor(board(), 'orders')?.sourceSide).toBe('top'))
  await choose('back')
  // "Appearance" was open for the line before; another line starts at its properties again.
  expect(screen.getByRole('tab', { selected: true }).textContent).toBe('Properties')
})

test('a line that is only read has its tabs and nothing else to press', async () => {
  await inspect('back', { readOnly: true })
  expect(screen.queryAllByRole('button')).toEqual([])
  expect(screen.getAllByRole('tab')).toHaveLength(2)
})
