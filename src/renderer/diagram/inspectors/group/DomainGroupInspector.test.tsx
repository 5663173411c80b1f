import { screen } from '@testing-library/react'
import { userEvent } from '@testing-library/user-event'
import { expect, test } from 'vitest'

import { DEFAULT_TIDY_OPTIONS } from '#renderer/model/boards/tidyOptions.ts'

import { element, landscape } from '../../../../../test/drivers/openBoard.ts'
import { openEditor } from '../../../../../test/drivers/openEditor.tsx'
import { selectDomainGroup } from '../../editor/boardSelection.ts'
import { DomainGroupInspector } from './DomainGroupInspector.tsx'

async function inspect(given: { readonly readOnly?: boolean } = {}) {
  const tidied: string[] = []
  const open = await openEditor({
    board: 'map',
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
    children: ({ model, selectedDomainGroup, actions }) =>
      selectedDomainGroup && (
        <DomainGroupInspector
          name={selectedDomainGroup}
          diagram={model.diagrams[0]!}
          elements={model.elements}
          readOnly={false}
          actions={actions}
          tidyOptions={DEFAULT_TIDY_OPTIONS}
          onTidy={(id) => tidied.push(id)}
          {...given}
        />
      ),
  })
  await open.act((editor) => editor.setSelection(selectDomainGroup('sales')))
  return { tidied, board: () => open.editor.model.diagrams[0]!, scope: open.scope }
}

test('a group takes a new name, but not one that another group has', async () => {
  const { board } = await inspect()
  await userEvent.click(screen.getByRole('button', { name: 'Rename: Sales' }))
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
  expect(board().members).toEqual([{ id: 'crm', zone: 'landscape' }])
  scope.undo()
  expect(board()).toEqual(before)
})

test('a group is tidied where that is offered', async () => {
  const { tidied } = await inspect()
  await userEvent.click(screen.getByRole('tab', { name: 'Tidy' }))
  await userEvent.click(screen.getByRole('button', { name: 'Tidy Sales' }))
  expect(tidied).toEqual(['sales'])
})

test('a group that is only read says what it holds', async () => {
  await inspect({ readOnly: true })
  expect([screen.queryAllByRole('button'), screen.queryAllByRole('tab')]).toEqual([[], []])
  expect(screen.getAllByRole('definition').map(({ textContent }) => textContent)).toEqual([
    'Landscape',
    'crm',
  ])
})
