import { screen } from '@testing-library/react'
import { userEvent } from '@testing-library/user-event'
import { expect, test } from 'vitest'

import { placedNode } from '#renderer/model/kinds/placements.ts'

import { element, flow, landscape } from '../../../../../test/drivers/openBoard.ts'
import { openBoardEditor } from '../../../../../test/drivers/openEditor.tsx'
import { SelectionInspector } from '../../editorShell/SelectionInspector.tsx'
import { type BoardSelection, EMPTY_SELECTION } from '../../edits/boardSelection.ts'

async function inspect(selection: Partial<BoardSelection>, readOnly = false) {
  const open = await openBoardEditor({
    board: 'map',
    readOnly,
    model: {
      elements: [
        element('crm', 'application'),
        element('portal', 'application', { lifecycle: 'planned', accentColor: '#7b62b8' }),
        element('clerk', 'actor', { accentColor: '#098777' }),
        element('theirs', 'application', { ref: 'it' }),
      ],
      relations: [
        flow('out', 'crm', 'portal', { protocol: 'REST', validFrom: '2026-02-01' }),
        flow('back', 'portal', 'crm', { protocol: 'SOAP' }),
      ],
      diagrams: [
        landscape('map', {
          members: [
            { id: 'crm', zone: 'landscape', group: 'sales' },
            { id: 'portal', zone: 'landscape' },
            { id: 'clerk', zone: 'actors' },
            { id: 'theirs', zone: 'landscape' },
          ],
          groups: [{ id: 'sales', name: 'Sales' }],
          geometry: {
            nodes: [
              { id: 'crm', x: 400, y: 300 },
              { id: 'portal', x: 700, y: 420 },
            ],
          },
        }),
      ],
    },
    children: <SelectionInspector />,
  })
  await open.act(({ state }) => state.setSelection({ ...EMPTY_SELECTION, ...selection }))
  return {
    model: () => open.editor.state.model,
    selected: () => open.editor.state.selection,
    heights: () => ['crm', 'portal'].map((id) => placedNode(open.editor.kept, id)?.y),
    undo: open.scope.undo,
  }
}

const press = (name: RegExp | string) => userEvent.click(screen.getByRole('button', { name }))
const edit = (label: string) => press(new RegExp(`^Edit ${label}`))

test.each([
  { selection: { elementIds: ['crm', 'portal'] }, says: '2 × Application' },
  { selection: { elementIds: ['crm', 'clerk'] }, says: '2 elements' },
  {
    selection: { elementIds: ['crm'], connectionIds: ['out'], domainGroups: [] },
    says: '1 element, 1 line',
  },
])('a selection says that it holds $says', async ({ selection, says }) => {
  await inspect(selection)
  expect(screen.getByText(says)).toBeTruthy()
})

test('elements change together in one step, without those that another scope defines', async () => {
  const { model, undo } = await inspect({ elementIds: ['crm', 'portal', 'theirs'] })
  const phases = () => model().elements.map(({ lifecycle }) => lifecycle)
  await edit('Lifecycle')
  await userEvent.keyboard('{End}{Enter}')
  expect(phases()).toEqual(['retired', 'retired', 'live', 'live'])
  undo()
  expect(phases()).toEqual(['live', 'planned', 'live', 'live'])
})

test.each([
  { keys: 'Field work{Enter}', groups: ['field-work', 'field-work', undefined] },
  { keys: 'not set{Enter}', groups: [undefined, undefined, undefined] },
])('“$keys” files the cards of the landscape, and those alone', async ({ keys, groups }) => {
  const { model, undo } = await inspect({ elementIds: ['crm', 'portal', 'clerk'] })
  await edit('Domain group')
  await userEvent.keyboard(keys)
  const filed = () =>
    model()
      .diagrams[0]?.members.slice(0, 3)
      .map(({ group }) => group)
  expect(filed()).toEqual(groups)
  undo()
  expect(filed()).toEqual(['sales', undefined, undefined])
})

test('a last day that would hide one of the lines is written to none', async () => {
  const { model } = await inspect({ connectionIds: ['back', 'out'] })
  const days = () => model().relations.map(({ validUntil }) => validUntil)
  await edit('Days')
  const last = screen.getByRole('textbox', { name: 'Last day' })
  await userEvent.type(last, '31/1/2026{Enter}')
  expect([last.getAttribute('aria-invalid'), ...days()]).toEqual(['true', undefined, undefined])
  await userEvent.clear(last)
  await userEvent.type(last, '1/3/2026{Enter}')
  expect(days()).toEqual(['2026-03-01', '2026-03-01'])
})

test('different colours are taken away together', async () => {
  const { model, undo } = await inspect({ elementIds: ['portal', 'clerk'] })
  const colours = () => model().elements.map(({ accentColor }) => accentColor)
  await edit('Colour')
  await press('Clear colour')
  expect(colours()).toEqual([undefined, undefined, undefined, undefined])
  undo()
  expect(colours()).toEqual([undefined, '#7b62b8', '#098777', undefined])
})

test('cards leave the view in one step', async () => {
  const { model, undo } = await inspect({ elementIds: ['crm', 'portal'] })
  await press('More')
  await userEvent.click(screen.getByRole('menuitem', { name: 'Take off this view' }))
  expect(model().diagrams[0]?.members.map(({ id }) => id)).toEqual(['clerk', 'theirs'])
  undo()
  expect(model().diagrams[0]?.members).toHaveLength(4)
})

test('an item is taken out of the selection also where nothing may be changed', async () => {
  const { selected } = await inspect({ elementIds: ['crm', 'portal'], connectionIds: ['out'] }, true)
  expect(screen.getAllByRole('button').map((button) => button.getAttribute('aria-label'))).toEqual([
    'Take crm out',
    'Take portal out',
    'Take crm → portal out',
  ])
  await press('Take crm out')
  expect(selected()).toEqual({ ...EMPTY_SELECTION, elementIds: ['portal'], connectionIds: ['out'] })
})

test('three cards can be spaced out, two only lined up', async () => {
  const { heights } = await inspect({ elementIds: ['crm', 'portal'] })
  expect(screen.queryByRole('button', { name: 'Space evenly' })).toBeNull()
  await press('Align')
  await userEvent.click(screen.getByRole('menuitem', { name: 'Top edges' }))
  expect(heights()).toEqual([300, 300])
})
