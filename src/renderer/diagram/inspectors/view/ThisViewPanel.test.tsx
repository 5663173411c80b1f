import { screen } from '@testing-library/react'
import { userEvent } from '@testing-library/user-event'
import { expect, test } from 'vitest'

import type { StoredModel } from '#renderer/model/kinds/workingModel.ts'

import { element, flow, landscape } from '../../../../../test/drivers/openBoard.ts'
import { openBoardEditor } from '../../../../../test/drivers/openEditor.tsx'
import { SelectionInspector } from '../../editorShell/SelectionInspector.tsx'
import { EMPTY_SELECTION, selectElement } from '../../edits/boardSelection.ts'
import { walkingLines } from './walkingLines.ts'

const MODEL: Partial<StoredModel> = {
  elements: [
    element('crm', 'application', { description: 'Every customer.' }),
    element('web', 'component', { parentId: 'crm' }),
    element('bank', 'application'),
    element('mail', 'application'),
  ],
  relations: [
    flow('r1', 'web', 'bank', { label: 'payments', validUntil: '2030-06-30' }),
    flow('r2', 'bank', 'crm'),
    flow('r3', 'mail', 'crm'),
    { ...flow('r4', 'bank', 'mail'), type: 'serves' },
  ],
  diagrams: [
    landscape('map', {
      members: [{ id: 'crm' }, { id: 'bank' }, { id: 'mail' }],
      lines: [{ relationId: 'r2', source: 'manual', pinned: true }],
    }),
    {
      ...landscape('inside', { members: [{ id: 'crm' }, { id: 'web' }, { id: 'bank' }, { id: 'mail' }] }),
      kind: 'container',
      applicationElementId: 'crm',
    },
  ],
}

async function openPanel(board: 'inside' | 'map', { readOnly = false } = {}) {
  const open = await openBoardEditor({ board, model: MODEL, readOnly, children: <SelectionInspector /> })
  await open.act(({ dialogs }) => dialogs.setThisViewOpen(true))
  return {
    walks: () => walkingLines(open.editor),
    selected: () => open.editor.state.selection.connectionIds,
    act: open.act,
  }
}

const press = (name: RegExp | string) => userEvent.click(screen.getByRole('button', { name }))

test.each([
  { board: 'map', readOnly: false, tabs: ['Properties', 'Tidy'] },
  { board: 'map', readOnly: true, tabs: [] },
  { board: 'inside', readOnly: true, tabs: ['Properties', 'Lines 3'] },
] as const)(
  'the board $board, read-only $readOnly, has the tabs $tabs',
  async ({ board, readOnly, tabs }) => {
    await openPanel(board, { readOnly })
    expect(screen.queryAllByRole('tab').map(({ textContent }) => textContent)).toEqual(tabs)
  },
)

test('a landscape counts its lines, and those drawn by hand', async () => {
  await openPanel('map')
  expect(screen.getByText('Elements: 3 · lines: 2 · Today')).toBeTruthy()
  expect(screen.getByText('2, 1 of them drawn by hand')).toBeTruthy()
})

test('lines that end at no container are told of, and the first is chosen for the person', async () => {
  const { selected } = await openPanel('inside')
  expect(screen.getByText('Every customer.')).toBeTruthy()
  expect(screen.getByText('2 lines end at no container')).toBeTruthy()
  expect(screen.getByText(/^The one from bank/)).toBeTruthy()
  await press('Choose its container')
  expect(selected()).toEqual(['r2'])
  expect(screen.getByRole('complementary', { name: 'bank → crm' })).toBeTruthy()
})

test('a line picked in the list stays in it until it is to be edited', async () => {
  const { walks, selected, act } = await openPanel('inside')
  await userEvent.click(screen.getByRole('tab', { name: /^Lines/ }))
  await act(({ state }) => state.setSelection(selectElement('bank')))
  expect(walks()).toBe(false)
  await act(({ state }) => state.setSelection(EMPTY_SELECTION))
  await userEvent.type(screen.getByRole('searchbox'), 'payments')
  expect(screen.getAllByRole('row')).toHaveLength(1)
  await userEvent.click(screen.getByText('web → bank'))
  expect([selected(), walks()]).toEqual([['r1'], true])
  expect(screen.getByText('Shown from any day until 30 Jun 2030')).toBeTruthy()

  await press('Edit this line')
  expect([selected(), walks()]).toEqual([['r1'], false])
  expect(screen.getByRole('complementary', { name: 'web → bank' })).toBeTruthy()
})
