import { createEvent, fireEvent, screen } from '@testing-library/react'
import userEvent from '@testing-library/user-event'
import { expect, test } from 'vitest'

import type { StoredDiagram } from '#renderer/model/kinds/diagram.ts'
import { placedNode } from '#renderer/model/kinds/placements.ts'
import { element, landscape } from '#test/drivers/openBoard.ts'
import { openBoardEditor } from '#test/drivers/openEditor.tsx'

import { PALETTE_DRAG_MIME } from '../canvas/paletteDrops.ts'
import { EMPTY_SELECTION, selectDomainGroup } from '../edits/boardSelection.ts'

const board = landscape('board', {
  groups: [
    { id: 'sales', name: 'Sales' },
    { id: 'orders', name: 'Orders' },
  ],
  geometry: {
    nodes: [],
    groups: [
      { id: 'sales', x: 300, y: 200, width: 500, height: 400 },
      { id: 'orders', x: 350, y: 250, width: 200, height: 200 },
    ],
  },
})

async function openLandscape({ readOnly = false } = {}) {
  const open = await openBoardEditor({ board: 'board', readOnly, model: { diagrams: [board] } })
  return {
    act: open.act,
    undo: () => open.scope.act(() => open.scope.session.undo()),
    steps: () => open.scope.session.history().length,
    board: () => open.editor.kept,
    elements: () => open.editor.state.model.elements,
    selection: () => open.editor.state.selection,
    pane: document.querySelector('.react-flow__pane')!,
    drop(kind: string, clientX: number, clientY: number) {
      const surface = document.querySelector('.bk-board')!
      const dataTransfer = {
        getData: (type: string) => (type === PALETTE_DRAG_MIME ? JSON.stringify({ kind }) : ''),
      }
      const event = createEvent.drop(surface, { dataTransfer })
      Object.defineProperties(event, { clientX: { value: clientX }, clientY: { value: clientY } })
      fireEvent(surface, event)
    },
  }
}

test('a press inside groups selects the smallest of them, and one beside them nothing', async () => {
  const { pane, selection } = await openLandscape()
  fireEvent.click(pane, { clientX: 400, clientY: 300 })
  expect(selection()).toEqual(selectDomainGroup('orders'))
  fireEvent.click(pane, { clientX: 900, clientY: 300 })
  expect(selection()).toEqual(EMPTY_SELECTION)
})

test('what is dropped belongs to the band below it, and in the landscape to the group', async () => {
  const { board: now, elements, drop } = await openLandscape()
  drop('application', 400, 300)
  drop('application', 400, 20)
  const landed = elements().map(({ id }) => placedNode(now(), id))
  expect(landed).toMatchObject([{ zone: 'landscape', group: 'orders' }, { zone: 'actors' }])
  expect(landed[1]).not.toHaveProperty('group')
})

test('a group is renamed where its name stands, but not by Escape or by an untouched field', async () => {
  const { board: now, steps } = await openLandscape()
  const rename = async (keys: string) => {
    await userEvent.dblClick(screen.getByRole('button', { name: 'Domain group Sales' }))
    await userEvent.keyboard(keys)
  }
  await rename('Selling{Escape}')
  await rename('{Enter}')
  expect(document.activeElement).toBe(screen.getByRole('button', { name: 'Domain group Sales' }))
  expect(steps()).toBe(0)
  await rename('Selling{Enter}')
  expect(now().groups?.[0]).toEqual({ id: 'sales', name: 'Selling' })
  expect(steps()).toBe(1)
})

test('a group that was asked to be renamed is not asked again when it comes back', async () => {
  const { act, undo, board: now } = await openLandscape()
  await act(({ panel }) => panel.choose(selectDomainGroup('sales')))
  await act(({ requests }) => requests.requestMenu('rename'))
  const field = await screen.findByRole('textbox', { name: 'Name of the domain group' })
  fireEvent.keyDown(field, { key: 'Escape' })
  await act(({ state }) => state.actions.removeDomainGroup('sales'))
  await undo()
  expect(now().groups).toHaveLength(2)
  expect(screen.queryByRole('textbox', { name: 'Name of the domain group' })).toBeNull()
})

test('cards go along with their group while it is dragged, and back when that is given up', async () => {
  const full: StoredDiagram = {
    ...board,
    members: [{ id: 'crm', group: 'sales' }, { id: 'shop' }],
    geometry: {
      ...board.geometry,
      nodes: [
        { id: 'crm', x: 320, y: 240 },
        { id: 'shop', x: 900, y: 240 },
      ],
    },
  }
  const elements = [element('crm', 'application'), element('shop', 'application')]
  const { card } = await openBoardEditor({ board: full.id, model: { elements, diagrams: [full] } })
  const places = () => ['crm', 'shop'].map((id) => card(id).style.transform)
  const [crm, shop] = places()
  const name = screen.getByRole('button', { name: 'Domain group Sales' })
  fireEvent.pointerDown(name, { button: 0, clientX: 310, clientY: 210 })
  fireEvent.pointerMove(name, { clientX: 340, clientY: 250 })
  expect(places()).toEqual([expect.not.stringContaining(crm!), shop])
  fireEvent.keyDown(window, { key: 'Escape' })
  expect(places()).toEqual([crm, shop])
})

test('the way a group is tidied is chosen in its own menu, and kept', async () => {
  const { act } = await openLandscape()
  fireEvent.contextMenu(document.querySelector('.react-flow__pane')!, { clientX: 400, clientY: 300 })
  await userEvent.click(screen.getByRole('menuitem', { name: 'Tidy this group' }))
  await userEvent.click(screen.getByRole('button', { name: 'Compact' }))
  expect(await act(({ view }) => view.groupTidyOptions.density)).toBe('compact')
})

test('a band is as deep as its seam was dragged, unless that was given up', async () => {
  const { board: now, steps } = await openLandscape()
  const seam = screen.getByRole('separator', { name: 'Depth of the band people' })
  const dragTo = (clientY: number) => {
    fireEvent.pointerDown(seam, { button: 0, clientX: 500, clientY: 110 })
    fireEvent.pointerMove(seam, { clientX: 500, clientY })
  }
  dragTo(180)
  fireEvent.keyDown(window, { key: 'Escape' })
  fireEvent.pointerUp(seam)
  expect(steps()).toBe(0)
  dragTo(180)
  fireEvent.pointerUp(seam)
  expect(now().geometry).toMatchObject({ zones: { actors: { size: 180 } } })
})

test('a read-only board has no seams', async () => {
  await openLandscape({ readOnly: true })
  expect(screen.queryAllByRole('separator', { name: /^Depth/ })).toEqual([])
})

const alone = landscape('board', {
  groups: [{ id: 'sales', name: 'Sales' }],
  geometry: { nodes: [], groups: [{ id: 'sales', x: 300, y: 200, width: 500, height: 400 }] },
})

test('a press beside a group picks nothing, also where cards snap to the grid', async () => {
  const open = await openBoardEditor({ board: 'board', model: { diagrams: [alone] } })
  await userEvent.click(screen.getByRole('button', { name: 'Grid' }))
  await userEvent.click(screen.getByRole('menuitemcheckbox', { name: 'Snap to the grid' }))
  fireEvent.click(document.querySelector('.react-flow__pane')!, { clientX: 700, clientY: 605 })
  expect(open.editor.state.selection).toEqual(EMPTY_SELECTION)
})
