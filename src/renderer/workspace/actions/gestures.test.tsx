import { expect, test } from 'vitest'

import { element } from '../../../../test/drivers/openBoard.ts'
import { openWorkspace, type WorkspaceOptions } from '../../../../test/drivers/openWorkspace.tsx'

const open = (options: WorkspaceOptions = {}) =>
  openWorkspace(
    {
      elements: [
        element('crm', 'application', { owner: 'Ada' }),
        element('hr', 'application', { ref: 'it' }),
      ],
    },
    { others: { '': {}, it: {}, 'sales/shop': {} }, children: null, ...options },
  )

test('an element can go wherever a scope is, and a copy of one nowhere', async () => {
  const { parts } = await open()
  const { offers, targets } = parts.gestures
  expect([offers('crm'), offers('hr')]).toEqual([['promote', 'demote', 'transfer'], []])
  expect(['promote', 'demote', 'transfer'].map((each) => targets(each as 'promote'))).toEqual([
    [''],
    ['sales/shop'],
    ['', 'it', 'sales/shop'],
  ])
})

test('a move is asked about, lands in both scopes, and says at undo why it stays', async () => {
  const workspace = await open()
  const { act, command, model, stored, toasts } = workspace
  await act(() => workspace.parts.gestures.ask({ gesture: 'promote', id: 'crm', to: '' }))
  expect(workspace.parts.gestures.choice).toMatchObject({ kind: 'confirming', plan: { owner: '' } })
  expect((await stored(''))?.model.elements).toEqual([])

  await act(() => workspace.parts.gestures.confirm())
  expect(workspace.parts.gestures.choice).toBeUndefined()
  expect((await stored(''))?.model.elements).toMatchObject([{ id: 'crm', owner: 'Ada' }])
  const crm = () => model().elements.find(({ id }) => id === 'crm')
  expect(crm()).toMatchObject({ ref: '' })
  command('undo')
  expect(crm()).toMatchObject({ ref: '' })
  expect(toasts.at(-1)?.words).toContain('cannot be undone here')
})

test('a move that another scope refuses leaves the question up', async () => {
  const workspace = await open({ closed: ['it'] })
  const { act, model, toasts } = workspace
  await act(() => workspace.parts.gestures.ask({ gesture: 'transfer', id: 'crm', to: 'it' }))
  await act(() => workspace.parts.gestures.confirm())
  expect(toasts.at(-1)?.words).toContain('“it”: Nothing was written')
  expect(workspace.parts.gestures.choice).toMatchObject({ kind: 'confirming' })
  expect(model().elements[0]).not.toHaveProperty('ref')
})
