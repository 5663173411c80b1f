import { screen, within } from '@testing-library/react'
import { userEvent } from '@testing-library/user-event'
import { expect, test, vi } from 'vitest'

import type { Element } from '#renderer/model/kinds/element.ts'
import type { StoredModel } from '#renderer/model/kinds/workingModel.ts'
import { ScopeComments } from '#renderer/records/comments/ScopeComments.tsx'
import { PartsContext } from '#renderer/shell/parts/useParts.ts'

import { element, flow, landscape } from '../../../../../test/drivers/openBoard.ts'
import { openEditor } from '../../../../../test/drivers/openEditor.tsx'
import { partsAround } from '../../../../../test/drivers/partsAround.ts'
import { selectElement } from '../../edits/boardSelection.ts'
import { ElementInspector } from './ElementInspector.tsx'
import type { ElementInspectorProps, TechnologyAnswers } from './inspectorArguments.ts'

const line = (type: 'hostedOn' | 'uses', from: string, to: string) => ({
  ...flow(`${from} ${type} ${to}`, from, to),
  type,
})

const MODEL: Partial<StoredModel> = {
  elements: [
    element('crm', 'application', { category: 'Core', vendor: 'Acme', owner: 'Ada' }),
    element('portal', 'application'),
    element('web', 'component', { parentId: 'portal' }),
    element('clerk', 'actor'),
    element('hall', 'platform', { platformArchetype: 'place' }),
    element('rack', 'platform', { parentId: 'hall' }),
    element('mail', 'platformService'),
    element('queue', 'platformService'),
    element('theirs', 'application', { ref: 'billing' }),
  ],
  relations: [flow('r1', 'crm', 'portal'), line('hostedOn', 'web', 'rack'), line('uses', 'crm', 'mail')],
  diagrams: [
    landscape('map', {
      members: [{ id: 'crm', zone: 'landscape' }, { id: 'portal' }, { id: 'clerk', zone: 'actors' }],
      groups: [{ id: 'sales', name: 'Sales' }],
      aspectConfig: [{ key: 'security', label: 'Security' }],
    }),
    { ...landscape('inside'), kind: 'container', applicationElementId: 'portal' },
  ],
}

const PARTS = partsAround()

async function inspect(id: string, given: Partial<Omit<ElementInspectorProps, 'day'>> = {}) {
  const open = await openEditor({
    board: 'map',
    model: MODEL,
    children: ({ model, selectedElement, actions }) =>
      selectedElement && (
        <PartsContext value={PARTS}>
          <ScopeComments project={{ path: 'sales' }}>
            <ElementInspector
              element={selectedElement}
              model={model}
              diagram={model.diagrams[0]!}
              day="2026-11-08"
              readOnly={false}
              actions={actions}
              {...given}
            />
          </ScopeComments>
        </PartsContext>
      ),
  })
  const choose = (next: string) => open.act((editor) => editor.setSelection(selectElement(next)))
  await choose(id)
  const held = () => open.editor.model.elements.find((each) => each.id === id)
  return {
    choose,
    says: (field: keyof Element) => held()?.[field],
    /** What the element says once one undo has proved to take it back. */
    async after(field: keyof Element) {
      const written = held()?.[field]
      open.scope.undo()
      expect(held()).toEqual(MODEL.elements?.find((each) => each.id === id))
      return written
    },
    relations: () =>
      open.editor.model.relations.map(({ type, sourceId, targetId }) => `${sourceId} ${type} ${targetId}`),
    elements: () => open.editor.model.elements.map((each) => each.id),
    act: open.act,
    scope: open.scope,
  }
}

const press = (name: RegExp | string) => userEvent.click(screen.getByRole('button', { name }))
const edit = (label: string) => press(new RegExp(`^Edit ${label}`))

test.each([
  { id: 'crm', label: 'Lifecycle', keys: '{ArrowDown}{Enter}', field: 'lifecycle', says: 'retiring' },
  { id: 'crm', label: 'Category', keys: 'Register{Enter}', field: 'category', says: 'Register' },
  { id: 'crm', label: 'Category', keys: '{ArrowDown}{Enter}', field: 'category', says: undefined },
  { id: 'crm', label: 'Owner', keys: 'clerk{Enter}', field: 'partyId', says: 'clerk' },
  { id: 'crm', label: 'Owner', keys: '{ArrowDown}{Enter}', field: 'owner', says: undefined },
  {
    id: 'crm',
    label: 'Vendor',
    keys: '{Control>}a{/Control}{Delete}{Enter}',
    field: 'vendor',
    says: undefined,
  },
  { id: 'rack', label: 'Part of', keys: 'nothing{Enter}', field: 'parentId', says: undefined },
  { id: 'hall', label: 'Part of', keys: 'rack{Enter}{Escape}', field: 'parentId', says: undefined },
] as const)('$label of $id answers “$keys” with $says', async ({ id, label, keys, field, says }) => {
  const { after } = await inspect(id)
  await edit(label)
  await userEvent.keyboard(keys)
  expect(await after(field)).toBe(says)
})

test('an application that has no successor yet can be replaced', async () => {
  const onReplace = vi.fn<(id: string) => void>()
  await inspect('crm', { onReplace })
  await userEvent.click(screen.getByRole('button', { name: /^More/ }))
  await userEvent.click(screen.getByRole('menuitem', { name: 'Replace…' }))
  expect(onReplace).toHaveBeenCalledWith('crm')
})

test('nothing else can be replaced: the plan would make an application of what takes over', async () => {
  await inspect('clerk', { onReplace: () => {}, onRequestDelete: () => {} })
  await userEvent.click(screen.getByRole('button', { name: /^More/ }))
  expect(screen.queryByRole('menuitem', { name: 'Replace…' })).toBeNull()
})

test('a day that runs backwards stays in its field and says why', async () => {
  const { after } = await inspect('crm')
  const add = async (phase: string) => {
    await press(/^\+ /)
    await userEvent.click(screen.getByRole('menuitem', { name: phase }))
  }
  await add('Live since')
  await userEvent.keyboard('4/3/2026{Enter}')
  await add('Retired on')
  await userEvent.keyboard('4/3/2019{Enter}')
  expect(screen.getByRole('textbox', { name: 'Retired on' }).getAttribute('aria-invalid')).toBe('true')
  await userEvent.keyboard('{Escape}')
  expect(await after('lifecycleDates')).toEqual({ live: '2026-03-04' })
})

test('where containers run says where their application runs; what is picked elsewhere comes along', async () => {
  const cloud = element('cloud', 'platform', { ref: 'it' })
  const technology: TechnologyAnswers = {
    elsewhere: [{ id: 'cloud', name: 'Cloud', kind: 'platform', where: 'IT' }],
    standInFor: () => cloud,
    chosen: new Map(),
  }
  const { choose, relations, elements, scope } = await inspect('portal', { technology })
  expect(screen.getByText('rack · containers hosted: 1')).toBeTruthy()
  await choose('crm')
  await edit('Hosted on')
  await userEvent.keyboard('cloud{Enter}')
  expect(relations()).toContain('crm hostedOn cloud')
  scope.undo()
  expect([relations().length, elements().includes('cloud')]).toEqual([3, false])
})

test.each([
  { ends: 'the editor is left', end: () => userEvent.keyboard('{Escape}') },
  { ends: 'another element is shown', end: (choose: (id: string) => unknown) => choose('portal') },
])('what an element uses is written in one step once $ends', async ({ end }) => {
  const { choose, relations, scope } = await inspect('crm')
  await edit('Uses')
  await userEvent.keyboard('queue{Enter}')
  await press('Remove mail')
  expect(relations()).toContain('crm uses mail')
  await end(choose)
  expect(relations().filter((said) => said.includes('uses'))).toEqual(['crm uses queue'])
  scope.undo()
  expect(relations()).toContain('crm uses mail')
})

test('picks that wait outlast what somebody else changes meanwhile', async () => {
  const { relations, act } = await inspect('crm')
  await edit('Uses')
  await userEvent.keyboard('queue{Enter}')
  await act((editor) => editor.actions.setUses('crm', []))
  await userEvent.keyboard('{Escape}')
  expect(relations().filter((said) => said.includes('uses'))).toEqual(['crm uses queue'])
})

test('a note on an aspect is typed as one step, and goes with its status', async () => {
  const { says, scope } = await inspect('crm')
  await edit('Security')
  await userEvent.keyboard('{ArrowDown}{Enter}')
  await userEvent.type(screen.getByRole('textbox', { name: 'Note on Security' }), 'two people')
  expect(says('aspects')).toEqual({ security: { status: 'managed', note: 'two people' } })
  scope.undo()
  expect(says('aspects')).toEqual({ security: { status: 'managed' } })
  scope.redo()
  await userEvent.click(screen.getByRole('combobox', { name: 'Security' }))
  await userEvent.keyboard('{Home}{Enter}')
  expect(says('aspects')).toEqual({})
})

test('a colour that is opened has the focus, so that Escape closes it and not the panel', async () => {
  const person = userEvent.setup()
  await inspect('crm')
  await person.click(screen.getByRole('tab', { name: 'Appearance' }))
  await person.click(screen.getByRole('button', { name: /Accent colour/ }))
  expect(document.activeElement).toBe(screen.getByLabelText('Accent colour'))
  await person.keyboard('{Escape}')
  expect(document.activeElement).toBe(screen.getByRole('button', { name: /Accent colour/ }))
})

test('another element begins with its properties, whatever tab the one before was at', async () => {
  const { choose } = await inspect('crm')
  await userEvent.click(screen.getByRole('tab', { name: /^Comments/ }))
  await screen.findByText(/^No comments yet/)
  await choose('clerk')
  expect(screen.getByRole('tab', { selected: true }).textContent).toBe('Properties')
  await userEvent.click(screen.getByRole('tab', { name: 'Appearance' }))
  expect(screen.queryByText('Domain group')).toBeNull()
})

test('a new domain group is made by its name', async () => {
  const { act } = await inspect('crm')
  await userEvent.click(screen.getByRole('tab', { name: 'Appearance' }))
  await edit('Domain group')
  await userEvent.keyboard('Field work{Enter}')
  expect(await act(({ model }) => model.diagrams[0]?.groups?.map(({ name }) => name))).toEqual([
    'Sales',
    'Field work',
  ])
})

test('an element that another scope defines says so, and is not renamed here', async () => {
  const onOpen = vi.fn<() => void>()
  const owned = {
    label: 'Customers',
    fields: ['name', 'lifecycle', 'description'],
    description: 'Every customer.',
    onOpen,
  } as const
  await inspect('crm', { owned })
  expect(screen.getByText('Every customer.').tagName).toBe('P')
  expect(screen.queryByRole('button', { name: /^(Rename|Edit Lifecycle)/ })).toBeNull()
  await press('Open Customers')
  expect(onOpen).toHaveBeenCalledOnce()
})

test('a stand-in keeps to what its command would take, also where nobody answers for its owner', async () => {
  await inspect('theirs')
  expect(screen.getByText(/^Defined in billing/)).toBeTruthy()
  expect(screen.queryByRole('button', { name: /^(Rename|Edit (Lifecycle|Owner|Category))/ })).toBeNull()
  expect(screen.getByRole('button', { name: /^Edit Hosted on/ })).toBeTruthy()
  // Rows that only the other scope could fill aren't offered.
  expect(screen.queryByRole('button', { name: /^\+/ })).toBeNull()
})

test('a panel that is only read offers nothing that would write', async () => {
  const onOpenView = vi.fn<(id: string) => void>()
  await inspect('portal', {
    readOnly: true,
    onOpenView,
    onRequestDelete: () => {},
    onCreateDrawing: () => {},
    dayShown: '2027-01-31',
  })
  const panel = within(screen.getByRole('complementary'))
  expect(panel.getAllByRole('button').map(({ textContent }) => textContent)).toEqual([
    'Open containers',
    'inside',
  ])
  expect(panel.getByText('1 container · shown on 31 Jan 2027')).toBeTruthy()
  await press('Open containers')
  expect(onOpenView).toHaveBeenCalledExactlyOnceWith('inside')
})

test('a unit shows its people first and folds the rest', async () => {
  const unitSection = { leads: true, section: <p>Its people</p> }
  await inspect('clerk', { unitSection })
  const fold = screen.getByRole('button', { name: /^Element/ })
  expect(fold.getAttribute('aria-expanded')).toBe('false')
  expect(screen.getByText('Its people').compareDocumentPosition(fold)).toBe(Node.DOCUMENT_POSITION_FOLLOWING)
})
