import { act, fireEvent, screen, waitFor, within } from '@testing-library/react'
import { userEvent } from '@testing-library/user-event'
import { expect, test } from 'vitest'

import { answerLeave, leaveAsked } from '#renderer/kit/drafts/leaveWithDrafts.ts'
import type { Command } from '#renderer/model/commands/command.ts'
import { DocumentationHost, DocumentHost } from '#renderer/workspace/pageHosts/DocumentHost.tsx'

import { element, flow, landscape } from '../../../../../test/drivers/openBoard.ts'
import { openWorkspace, type WorkspaceOptions } from '../../../../../test/drivers/openWorkspace.tsx'

const TOLD = '## Purpose\n\nKeeps orders for [[Desk]].\n\n## Purpose\n\nOnce more.'
const shop = element('shop', 'application', { name: 'Shop', description: TOLD })
const desk = element('desk', 'application', { name: 'Desk' })
const board = landscape('now', {
  name: 'Today',
  members: [{ id: 'shop', zone: 'landscape' }, { id: 'desk' }],
  geometry: { nodes: [{ id: 'shop', x: 300, y: 200 }] },
})
const orders = flow('orders', 'shop', 'desk', { label: 'orders', isBidirectional: true })
const model = { elements: [shop, desk], relations: [orders], diagrams: [board] }

/** The record on its page, without the board under it. */
async function openRecord(id: string, options: WorkspaceOptions = {}) {
  const workspace = await openWorkspace(model, {
    ...options,
    place: { page: 'document', id },
    children: <DocumentHost />,
  })
  await screen.findByTestId('doc-content')
  const { session } = workspace.parts
  return {
    ...workspace,
    session,
    told: () => session.indexed().elements.get(id)?.description,
    change: (command: Command) => workspace.act(() => session.dispatch(command)),
  }
}

async function writeText() {
  await userEvent.click(screen.getByRole('button', { name: 'Edit' }))
  const field = await screen.findByRole<HTMLTextAreaElement>('textbox', { name: 'Text about the element' })
  return { field, type: (value: string) => fireEvent.input(field, { target: { value } }) }
}

test('a record shows its text and what is known, and leads to the elements around it', async () => {
  const { frame } = await openRecord('shop')
  expect(await screen.findAllByRole('heading', { name: 'Purpose' })).toHaveLength(2)
  expect(screen.getByText('Application on Today')).toBeTruthy()
  expect(screen.getByText(/↔/).textContent).toBe('↔ Desk, orders')
  const isRefused = (name: string) => screen.getByRole('button', { name }).getAttribute('aria-disabled')
  expect([isRefused('Previous element'), isRefused('Next element')]).toEqual([null, 'true'])

  await userEvent.click(within(screen.getByTestId('doc-content')).getByRole('link', { name: 'Desk' }))
  expect(frame.get().place).toEqual({ scope: 'sales', page: 'document', id: 'desk' })
  expect(await screen.findByText('Nobody has written about this element yet.')).toBeTruthy()
})

test('a text is written as it rests, and put back by Cancel as one step with it', async () => {
  const { session, told } = await openRecord('shop')
  const { type } = await writeText()
  type('Keeps orders.')
  await waitFor(() => expect(told()).toBe('Keeps orders.'))
  type('Keeps all orders.')
  await userEvent.click(screen.getByRole('button', { name: 'Cancel' }))
  await userEvent.click(screen.getByRole('button', { name: 'Leave without saving' }))
  expect(told()).toBe(TOLD)
  expect(session.history().length).toBeLessThan(2)
})

const THEIRS = TOLD.replace('Keeps', 'Holds')
const MINE = TOLD.replace('Once more', 'Anew')

test.each([
  { typed: undefined, stays: THEIRS, says: false, saved: THEIRS },
  { typed: 'Mine.', stays: 'Mine.', says: true, saved: 'Mine.' },
  { typed: MINE, stays: MINE, says: false, saved: THEIRS.replace('Once more', 'Anew') },
])('what others write comes in unless there are words of one’s own: $typed', async (each) => {
  const { told, change } = await openRecord('shop')
  const { field, type } = await writeText()
  if (each.typed) type(each.typed)
  await change({ type: 'element.update', id: 'shop', patch: { description: THEIRS } })
  expect(field.value).toBe(each.stays)
  expect(screen.queryByText(/^Someone else changed this/) !== null).toBe(each.says)
  fireEvent.blur(field)
  expect(told()).toBe(THEIRS)
  await userEvent.click(screen.getByRole('button', { name: 'Save' }))
  expect(told()).toBe(each.saved)
  expect(screen.queryByRole('textbox')).toBeNull()
})

test('words stay when somebody deletes their element, and cannot be saved', async () => {
  const { change } = await openRecord('shop')
  const { field, type } = await writeText()
  type('Mine.')
  await change({ type: 'element.delete', id: 'shop' })
  expect(field.value).toBe('Mine.')
  const save = screen.getByRole('button', { name: 'Save' })
  expect(save.getAttribute('aria-disabled')).toBe('true')
})

test('a line of which both ends are gone can be deleted where either of them would stand', async () => {
  const { parts } = await openWorkspace(
    { ...model, relations: [orders, flow('lost', 'old', 'older')] },
    { place: { page: 'document', id: 'old' }, children: <DocumentHost /> },
  )
  await userEvent.click(await screen.findByRole('button', { name: 'Delete line' }))
  expect([...parts.session.indexed().relations.keys()]).toEqual(['orders'])
})

test('whoever may only read a scope is offered nothing to write, also when asked to', async () => {
  const { frame, act } = await openRecord('desk', { readOnly: true })
  await act(() => frame.set({ asked: { edit: true } }))
  expect(screen.queryByRole('button', { name: /^(Edit|Write|Start from)/ })).toBeNull()
  expect(screen.queryByRole('textbox')).toBeNull()
})

test('an application is given a view of its containers, and replaced, on a page that keeps what is written there', async () => {
  const { frame } = await openRecord('shop')
  const { field, type } = await writeText()
  type('Half a sentence')
  await userEvent.click(screen.getAllByText('+ Make one')[0]!)
  expect(await screen.findAllByText('Inside Shop')).not.toEqual([])

  await userEvent.click(screen.getAllByText('Replace…')[0]!)
  expect([leaveAsked(), field.value]).toEqual([true, 'Half a sentence'])
  act(() => answerLeave(true))
  expect(await screen.findByText('Make the plan')).toBeTruthy()
  expect(frame.get().place.page).toBe('document')
})

test.each([
  { what: 'with elements', elements: model.elements, first: 'desk' },
  { what: 'with some of others', elements: [shop, { ...desk, ref: '' }], first: 'shop' },
  {
    what: 'whose own are on no view',
    elements: [{ ...shop, ref: '' }, element('own', 'function')],
    first: 'shop',
  },
])('the documentation of a scope $what begins where the list beside it does', async ({ elements, first }) => {
  const place = { page: 'documentation' }
  const { frame } = await openWorkspace({ ...model, elements }, { pageUp: true, place })
  expect(await screen.findByTestId('doc-content')).toBeTruthy()
  expect(frame.get().place).toEqual({ scope: 'sales', page: 'document', id: first })
})

test('the documentation of a scope without elements stands in place of its view, until there is one', async () => {
  const place = { page: 'documentation' }
  const workspace = await openWorkspace({}, { place, children: <DocumentationHost /> })
  const { session } = workspace.parts
  expect(screen.getByRole('region', { name: 'Documentation' })).toBeTruthy()
  await workspace.act(() => session.dispatch({ type: 'element.create', element: shop }))
  expect(workspace.frame.get().place).toEqual({ scope: 'sales', page: 'document', id: 'shop' })
})
