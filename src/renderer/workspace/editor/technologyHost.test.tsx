import { createEvent, fireEvent, screen, within } from '@testing-library/react'
import userEvent from '@testing-library/user-event'
import { expect, test } from 'vitest'

import type { StoredModel } from '#renderer/model/kinds/workingModel.ts'
import { openWorkspace, type WorkspaceOptions } from '#test/drivers/openWorkspace.tsx'
import { element, line } from '#test/drivers/smallRecords.ts'

const VIEW = { id: 'tech', kind: 'technology', name: 'What runs where', members: [] }
const ELEMENTS = [
  element('Shop'),
  element('Web', { kind: 'component', parentId: 'Shop' }),
  element('Ledger'),
  element('Mail', { kind: 'platformService' }),
  element('Queue', { kind: 'platformService' }),
  element('Hall', { kind: 'platform', platformArchetype: 'place' }),
]
const RELATIONS = [
  line('uses', 'Ledger', 'Mail', { validFrom: '2020-01-01' }),
  line('uses', 'Web', 'Queue'),
  line('realises', 'Hall', 'Mail'),
]
/** "CRM" is kept in another scope, and uses a service of this one. */
const IT = {
  elements: [element('CRM'), element('Mail', { kind: 'platformService', ref: 'sales' })],
  relations: [line('uses', 'CRM', 'Mail')],
}

async function open(options: WorkspaceOptions = {}, more: object = {}) {
  const model = { elements: ELEMENTS, relations: RELATIONS, diagrams: [VIEW], ...more }
  const workspace = await openWorkspace(model as unknown as Partial<StoredModel>, {
    others: { it: IT as unknown as Partial<StoredModel> },
    ...options,
    place: { page: 'technology', id: 'tech', ...options.place },
  })
  await screen.findByRole('region', { name: 'Technology landscape' })
  return {
    ...workspace,
    row: (name: string) => screen.getAllByRole('row', { name: new RegExp(name) })[0]!,
    reader: (name: string) => within(screen.getByRole('complementary', { name })),
    uses: (application: string) =>
      workspace
        .model()
        .relations.filter(({ type, sourceId }) => type === 'uses' && sourceId === application)
        .map(({ targetId }) => targetId),
    press: (name: RegExp | string) => userEvent.click(screen.getByRole('button', { name })),
  }
}

test('a card tells what it stands on, and a use that is taken away comes back with its days', async () => {
  const { row, reader, uses, press, model } = await open()
  await userEvent.click(row('Ledger'))
  expect(row('Mail').dataset['state']).toContain('strong')
  expect(row('Queue').dataset['state']).toContain('dim')
  await userEvent.click(reader('Ledger').getByRole('button', { name: 'Remove Mail' }))
  await expect.poll(() => uses('Ledger')).toEqual([])
  await press('Undo')
  await expect.poll(() => uses('Ledger')).toEqual(['Mail'])
  expect(model().relations.find(({ sourceId }) => sourceId === 'Ledger')).toMatchObject({
    validFrom: '2020-01-01',
  })
})

test('while its uses are edited, presses on rows say what an application uses and where it runs', async () => {
  const { row, uses, press, model } = await open()
  await userEvent.click(row('Ledger'))
  await press('More for this card')
  await userEvent.click(screen.getByRole('menuitem', { name: /^Edit uses/ }))
  await userEvent.click(row('Queue'))
  await userEvent.click(row('Hall'))
  await expect.poll(() => uses('Ledger')).toEqual(['Mail', 'Queue'])
  await expect
    .poll(() => model().relations.find(({ type }) => type === 'hostedOn'))
    .toMatchObject({ sourceId: 'Ledger', targetId: 'Hall' })
  await userEvent.keyboard('{Escape}')
  expect(screen.getByRole('button', { name: 'Done' })).toBeTruthy()
})

test('Enter picks the row that has the focus, and opens nothing of the one picked before', async () => {
  const { row, reader, frame } = await open()
  await userEvent.click(row('Queue'))
  await userEvent.keyboard('{ArrowUp}{Enter}')
  reader('Mail')
  expect(frame.get().place.page).toBe('technology')
})

test('Escape leads from the record of a card back to its reader, and the record can be read again', async () => {
  const { row, reader } = await open()
  await userEvent.click(row('Mail'))
  const readRecord = async () => {
    await userEvent.click(reader('Mail').getByRole('button', { name: /^Record/ }))
    await reader('Mail').findByText('Decisions about it')
  }
  await readRecord()
  await userEvent.keyboard('{Escape}')
  expect(reader('Mail').queryByText('Who leans on it')).not.toBeNull()
  await readRecord()
})

test('a finding about a field of a record leads into that field, once', async () => {
  const other = { ...VIEW, id: 'later', name: 'Later' }
  const { views } = await open(
    { place: { page: 'element', id: 'Mail', field: 'successor' } },
    { diagrams: [VIEW, other] },
  )
  const findEditor = () => screen.findByRole('combobox', { name: 'Successor' }, { timeout: 9000 })
  const editor = await findEditor()
  await expect.poll(() => document.activeElement).toBe(editor)

  for (const name of ['Later', VIEW.name]) {
    await userEvent.click(views.getByRole('tab', { name }))
    expect(screen.queryByRole('combobox', { name: 'Successor' })).toBeNull()
  }
})

function drag(from: HTMLElement, onto: HTMLElement) {
  const dataTransfer = { setData() {}, effectAllowed: '' }
  const send = (type: 'dragOver' | 'dragStart' | 'drop', at: HTMLElement) => {
    const event = createEvent[type](at)
    Object.defineProperty(event, 'dataTransfer', { value: dataTransfer })
    fireEvent(at, event)
  }
  send('dragStart', from)
  send('dragOver', onto)
  send('drop', onto)
}

test('dropped on what only its container uses, an application uses it too; a second time says so', async () => {
  const { row, uses, toasts } = await open()
  drag(row('Shop'), row('Queue'))
  await screen.findByRole('button', { name: 'Undo' })
  drag(row('Shop'), row('Queue'))
  expect(toasts.map(({ words }) => words)).toEqual(['Shop already uses Queue.'])
  expect(uses('Shop')).toEqual(['Queue'])
})

test('an application with containers is not hosted itself, and the refusal offers no undo', async () => {
  const { row, toasts } = await open()
  drag(row('Shop'), row('Hall'))
  await expect.poll(() => toasts).toHaveLength(1)
  expect(toasts[0]?.words).toContain('runs where these run')
  expect(screen.queryByRole('button', { name: 'Undo' })).toBeNull()
})

test('Space in the matrix turns a use, also one that came only through a container', async () => {
  const { uses } = await open({ place: { tab: 'matrix' } })
  const cell = (name: RegExp) => screen.getByRole('gridcell', { name })
  await userEvent.click(cell(/^Shop, Queue: Uses/))
  await userEvent.keyboard(' ')
  await expect.poll(() => uses('Shop')).toEqual(['Queue'])
  await userEvent.keyboard(' ')
  await expect.poll(() => uses('Shop')).toEqual([])
  await userEvent.click(cell(/^Ledger, Mail/))
  expect(screen.getByRole('complementary', { name: 'Ledger' })).toBeTruthy()
})

test('what another scope keeps is brought forward when a place names it, and written there', async () => {
  const { reader, stored } = await open({ place: { select: 'CRM' } })
  await screen.findByText('Kept in it')
  await userEvent.click(reader('CRM').getByRole('button', { name: 'Remove Mail' }))
  await expect.poll(async () => (await stored('it'))?.model.relations).toEqual([])
})

test('a lens numbers the cards and is kept with the view only when asked', async () => {
  const { press, model, row } = await open()
  const kept = () => model().diagrams[0]?.colourBy
  await press('Colour by')
  await userEvent.click(screen.getByRole('menuitemcheckbox', { name: 'Lifecycle' }))
  expect(row('Ledger').textContent).toContain('1')
  expect(kept()).toBeUndefined()
  await press('Keep on this view')
  expect(kept()).toBe('lifecycle')
  expect(screen.queryByRole('button', { name: 'Keep on this view' })).toBeNull()
})

test('an empty landscape begins with a service', async () => {
  const { press, model } = await open({ others: {} }, { elements: [], relations: [] })
  await press('Add a service')
  expect(model().elements).toMatchObject([{ kind: 'platformService' }])
})

test('whoever may only read is offered no write', async () => {
  const { row, reader } = await open({ readOnly: true })
  await userEvent.click(row('Ledger'))
  expect(reader('Ledger').queryByRole('button', { name: /Remove|Add/ })).toBeNull()
  expect(screen.queryByRole('button', { name: 'Add a platform' })).toBeNull()
})

const MAIL = element('Mail', { kind: 'platformService' })

async function openWith(names: readonly string[], options: WorkspaceOptions = {}) {
  const model = {
    elements: [...names.map((name) => element(name)), MAIL],
    relations: [line('uses', names[0]!, 'Mail')],
    diagrams: [VIEW],
  }
  const workspace = await openWorkspace(model as unknown as Partial<StoredModel>, {
    ...options,
    place: { page: 'technology', id: 'tech', ...options.place },
  })
  await screen.findByRole('region', { name: 'Technology landscape' })
  const stateOf = (name: string) => screen.getByRole('row', { name: new RegExp(name) }).dataset['state'] ?? ''
  return { ...workspace, stateOf }
}

test('among many applications the one that a place names is on the screen, with what it uses', async () => {
  const many = Array.from({ length: 45 }, (_, at) => `App ${at + 10}`)
  const others = {
    it: {
      elements: [element('CRM'), { ...MAIL, ref: 'sales' }],
      relations: [line('uses', 'CRM', 'Mail')],
    } as unknown as Partial<StoredModel>,
  }
  const { stateOf } = await openWith(many, { others, place: { select: 'App 10' } })
  await screen.findByRole('complementary', { name: 'App 10' })
  expect(stateOf('Mail')).toContain('strong')
  expect(stateOf('App 10')).toContain('strong')
})

test('once the picked card is deleted no other steps back any more', async () => {
  const { stateOf, frame, act } = await openWith(['Shop', 'Ledger'])
  await userEvent.click(screen.getByRole('row', { name: /Ledger/ }))
  expect(stateOf('Shop')).toContain('dim')
  await act(() => frame.get().session!.dispatch({ type: 'element.delete', id: 'Ledger' }))
  await expect.poll(() => screen.queryByRole('row', { name: /Ledger/ })).toBeNull()
  expect(stateOf('Shop')).not.toContain('dim')
})
