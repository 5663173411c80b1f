import { cleanup } from '@testing-library/react'
import { expect, test } from 'vitest'

import { element } from '../../../../test/drivers/openBoard.ts'
import { openWorkspace } from '../../../../test/drivers/openWorkspace.tsx'

const open = (readOnly = false) =>
  openWorkspace({ elements: [element('shop', 'application')] }, { readOnly, children: null })

test('each new map has a name of its own, and comes up', async () => {
  const { act, frame, model, ...workspace } = await open()
  for (let made = 0; made < 3; made += 1) await act(() => workspace.parts.diagrams.makeView('map'))
  const [, second, last] = model().diagrams
  expect(model().diagrams.map(({ name }) => name)).toEqual([
    'Function map',
    'Function map 2',
    'Function map 3',
  ])
  expect(frame.get().place).toEqual({ scope: 'sales', page: 'map', id: last?.id })
  expect(second).toMatchObject({ kind: 'map', members: [] })
})

test.each([
  { who: 'may write', readOnly: false, made: 1 },
  { who: 'may only read', readOnly: true, made: 0 },
])('the question for a drawing goes once the drawing is there: whoever $who', async ({ readOnly, made }) => {
  const workspace = await open(readOnly)
  const drawings = () => workspace.parts.drawings
  await workspace.act(() => drawings().createFor('gone'))
  expect(drawings().asking).toBeUndefined()

  await workspace.act(() => drawings().createFor('shop'))
  expect(drawings().asking).toEqual({ naming: true, about: 'shop' })
  await workspace.act(() => drawings().make('  ', 'shop'))
  expect(drawings().asking === undefined).toBe(made === 1)
  expect(workspace.model().diagrams.map(({ name, elementId }) => [name, elementId])).toEqual(
    made === 1 ? [['Drawing', 'shop']] : [],
  )
})

test('a notice tells that a deleted view no longer comes back from it once the scope is left', async () => {
  const workspace = await open()
  const diagrams = () => workspace.parts.diagrams
  const id = await workspace.act(() => diagrams().makeView('map'))
  await workspace.act(() => diagrams().requestDeleteDiagram(id!))
  await workspace.act(() => diagrams().confirmDeleteDiagram())
  cleanup()
  workspace.toasts.at(-1)!.act!()
  expect(workspace.toasts.at(-1)!.words).toBe(workspace.s('shell.undoPassed'))
})
