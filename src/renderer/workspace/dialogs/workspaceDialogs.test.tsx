import { screen, waitFor } from '@testing-library/react'
import { userEvent } from '@testing-library/user-event'
import { expect, test } from 'vitest'

import type { Relation } from '#renderer/model/kinds/relation.ts'
import { element, landscape } from '#test/drivers/openBoard.ts'
import { openWorkspace } from '#test/drivers/openWorkspace.tsx'

import { WorkspaceDialogs } from './WorkspaceDialogs.tsx'

const line: Relation = {
  id: 'orders',
  type: 'flow',
  sourceId: 'erp',
  targetId: 'crm',
  isBidirectional: false,
}

const open = (readOnly = false) =>
  openWorkspace(
    {
      elements: [element('crm', 'application')],
      diagrams: [
        landscape('now', { members: [{ id: 'crm' }], geometry: { nodes: [{ id: 'crm', x: 300, y: 200 }] } }),
      ],
    },
    {
      others: {
        '': {},
        it: {
          elements: [element('erp', 'application'), element('crm', 'application', { ref: 'sales' })],
          relations: [line],
        },
        lab: { elements: [element('old', 'application', { ref: 'gone' })] },
      },
      readOnly,
      children: <WorkspaceDialogs />,
    },
  )

const press = (name: RegExp | string) => userEvent.click(screen.getByRole('button', { name }))
const choose = (name: RegExp) => userEvent.click(screen.getByText(name))

test('an application of another scope comes onto the board with its lines, as one step', async () => {
  const workspace = await open()
  await workspace.act(() => workspace.parts.library.onAddExisting())
  await userEvent.type(screen.getByRole('searchbox'), 'erp{Enter}')
  await choose(/^Outside$/)
  await waitFor(() => expect(screen.queryByRole('dialog')).toBeNull())
  expect(workspace.model().elements).toContainEqual(expect.objectContaining({ id: 'erp', ref: 'it' }))
  expect(workspace.model().relations).toEqual([line])
  expect(workspace.model().diagrams[0]!.members).toContainEqual({ id: 'erp', zone: 'externalSystems' })

  workspace.command('undo')
  expect(workspace.model().elements.map(({ id }) => id)).toEqual(['crm'])
})

test('what nobody defines is taken on where the person says so, and a pick that was cancelled never lands', async () => {
  const workspace = await open()
  const pick = () => workspace.act(() => ({ landed: workspace.parts.library.onPickExisting('old') }))
  const cancelled = await pick()
  await press('Cancel')
  expect(await cancelled.landed).toBe(false)

  const { landed } = await pick()
  await press('Define it here')
  expect(await landed).toBe(true)
  expect(workspace.model().elements.at(-1)).toMatchObject({ id: 'old' })
  expect(workspace.model().elements.at(-1)).not.toHaveProperty('ref')
})

test('the question stays where the element could not land', async () => {
  const workspace = await open(true)
  await workspace.act(() => workspace.parts.library.onAddExisting())
  await choose(/^old$/)
  await press('Define it here')
  expect(workspace.model().elements.map(({ id }) => id)).toEqual(['crm'])
  expect(screen.getByRole('button', { name: 'Define it here' })).toBeTruthy()
})

test('an element moves to the scope that is chosen, once the person has heard what that means', async () => {
  const workspace = await open()
  await workspace.act(() => workspace.parts.gestures.choose('crm'))
  expect(screen.getByTestId('gesture-go').getAttribute('aria-disabled')).toBe('true')
  await userEvent.click(screen.getByRole('combobox', { name: 'Scope' }))
  await userEvent.click(screen.getAllByRole('option').at(-1)!)
  await press('Move')
  // An agent goes on while the question stands.
  const patch = { vendor: 'Lumenbeck' }
  await workspace.act(() => workspace.parts.session.dispatch({ type: 'element.update', id: 'crm', patch }))
  await press('Move')
  await waitFor(async () =>
    expect((await workspace.stored(''))?.model.elements).toMatchObject([{ id: 'crm', ...patch }]),
  )
  expect(workspace.model().elements[0]).toMatchObject({ ref: '' })
})
