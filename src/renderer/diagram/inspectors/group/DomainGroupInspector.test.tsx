/*
 * Drives the panel of a domain group inside an opened board editor, with real clicks and keys.
 * Each test starts from the same landscape: one card in "Sales", and a second group without cards.
 * Results are read from the board that the editor keeps as well as from the screen.
 */
import { screen, waitFor } from '@testing-library/react'
import { userEvent } from '@testing-library/user-event'
import { expect, test } from 'vitest'

import { element, landscape } from '../../../../../test/drivers/openBoard.ts'
import { openBoardEditor } from '../../../../../test/drivers/openEditor.tsx'
import { SelectionInspector } from '../../editorShell/SelectionInspector.tsx'
import { selectDomainGroup } from '../../edits/boardSelection.ts'

async function inspect({ readOnly = false } = {}) {
  const open = await openBoardEditor({
    board: 'map',
    readOnly,
    model: {
      elements: [element('crm', 'application')],
      diagrams: [
        landscape('map', {
          members: [{ id: 'crm', zone: 'landscape', group: 'sales' }],
          groups: [
            { id: 'sales', name: 'Sales' },
            { id: 'field', name: 'Field work' },
          ],
          geometry: { nodes: [], groups: [{ id: 'sales', x: 0, y: 0, width: 400, height: 300 }] },
        }),
      ],
    },
    children: <SelectionInspector />,
  })
  await open.act(({ state }) => state.setSelection(selectDomainGroup('sales')))
  // A function, so that each call reads the board as it stands after the latest edit.
  return { board: () => open.editor.kept, scope: open.scope }
}

test('a group takes a new name, but not one that another group has', async () => {
  const { board } = await inspect()
  await userEvent.click(screen.getByRole('button', { name: 'Rename: Sales' }))
  // The spaces around the name show that it still clashes with "Field work" once trimmed.
  await userEvent.keyboard(' Field work {Enter}')
  expect(screen.getByRole('alert').textContent).toContain('Field work')
  await userEvent.clear(screen.getByRole('textbox'))
  await userEvent.keyboard('Customers{Enter}')
  expect(board().groups?.map(({ name }) => name)).toEqual(['Customers', 'Field work'])
})

test('a group that is removed leaves its cards, and comes back in one step', async () => {
  const { board, scope } = await inspect()
  const before = board()
  await userEvent.click(screen.getByRole('button', { name: 'More' }))
  await userEvent.click(screen.getByRole('menuitem'))
  // The card keeps its zone and loses just its group.
  expect(board().members).toEqual([{ id: 'crm', zone: 'landscape' }])
  // One undo has to bring back the group, its frame and the membership together.
  scope.undo()
  expect(board()).toEqual(before)
})

test('a group is tidied with its cards', async () => {
  const { board } = await inspect()
  await userEvent.click(screen.getByRole('tab', { name: 'Tidy' }))
  await userEvent.click(screen.getByRole('button', { name: 'Tidy Sales' }))
  // The board starts without any stored node, so a node for the card shows that tidying placed it.
  // The edit arrives later than the click, hence the wait.
  await waitFor(() => expect(board().geometry?.nodes.map(({ id }) => id)).toEqual(['crm']))
})

test('a group that is only read says what it holds', async () => {
  await inspect({ readOnly: true })
  expect([screen.queryAllByRole('button'), screen.queryAllByRole('tab')]).toEqual([[], []])
  expect(screen.getAllByRole('definition').map(({ textContent }) => textContent)).toEqual([
    'Landscape',
    'crm',
  ])
})
