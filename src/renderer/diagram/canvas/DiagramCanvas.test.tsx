import { fireEvent, screen } from '@testing-library/react'
import { expect, test } from 'vitest'

import type { StoredDiagram } from '#renderer/model/kinds/diagram.ts'
import { placedNode } from '#renderer/model/kinds/placements.ts'
import { element, flow, landscape } from '#test/drivers/openBoard.ts'
import { openBoardEditor } from '#test/drivers/openEditor.tsx'

import { EMPTY_SELECTION, selectElement } from '../edits/boardSelection.ts'

const board = landscape('board', {
  members: ['crm', 'billing'].map((id) => ({ id })),
  groups: [{ id: 'sales', name: 'Sales' }],
  geometry: {
    nodes: [
      { id: 'crm', x: 400, y: 300 },
      { id: 'billing', x: 900, y: 300 },
    ],
    groups: [{ id: 'sales', x: 300, y: 380, width: 500, height: 400 }],
  },
})
const inside: StoredDiagram = {
  ...landscape('inside'),
  kind: 'container',
  applicationElementId: 'crm',
  members: ['crm', 'store', 'billing'].map((id) => ({ id })),
  geometry: {
    nodes: [
      { id: 'crm', x: 0, y: 0 },
      { id: 'store', x: 80, y: 90 },
      { id: 'billing', x: 900, y: 0 },
    ],
  },
}

/** A board as a person works it: with pointer and keys, on its cards. */
async function openBoard({ on = board, readOnly = false } = {}) {
  const open = await openBoardEditor({
    board: on.id,
    readOnly,
    model: {
      elements: [
        element('crm', 'application'),
        element('billing', 'application'),
        element('store', 'component', { parentId: 'crm' }),
      ],
      relations: [flow('line', 'crm', 'billing')],
      diagrams: [board, inside],
    },
  })
  const { card } = open
  return {
    card,
    steps: () => open.scope.session.history().length,
    model: () => open.scope.session.model,
    selection: () => open.editor.state.selection,
    select: (ids: readonly string[]) =>
      open.act(({ state }) => state.setSelection({ ...EMPTY_SELECTION, elementIds: ids })),
    placeOf: (id: string) => placedNode(open.editor.kept, id),
    async drag(
      id: string,
      by: { x: number; y: number },
      { givenUp = false, ...keys }: { altKey?: boolean; givenUp?: boolean } = {},
    ) {
      const at = { clientX: 50, clientY: 20, view: window, button: 0, ...keys }
      fireEvent.mouseDown(card(id), at)
      fireEvent.mouseMove(window, { ...at, clientX: 52 })
      fireEvent.mouseMove(window, { ...at, clientX: 52 + by.x, clientY: 20 + by.y })
      if (givenUp) {
        fireEvent.keyDown(document.body, { key: 'Escape' })
        fireEvent.mouseMove(window, { ...at, clientX: 72 + by.x, clientY: 40 + by.y })
      }
      fireEvent.mouseUp(window, { ...at, clientX: 52 + by.x, clientY: 20 + by.y })
      // The canvas drops the click that ends a drag, until the next turn.
      await new Promise((resolve) => setTimeout(resolve))
    },
  }
}

test('a card that is dragged moves once, into the group where it is let go', async () => {
  const { drag, placeOf, steps } = await openBoard()
  await drag('crm', { x: 30, y: 100 })
  expect(placeOf('crm')).toMatchObject({ x: 430, y: 400, group: 'sales' })
  expect(steps()).toBe(1)
})

test('an application that is dragged on its own board takes its containers along', async () => {
  const { drag, placeOf, steps } = await openBoard({ on: inside })
  await drag('crm', { x: 30, y: 100 })
  expect([placeOf('crm'), placeOf('store')]).toMatchObject([
    { x: 30, y: 100 },
    { x: 110, y: 190 },
  ])
  expect(steps()).toBe(1)
})

test('with Alt held a drag leaves a copy and the card where it was', async () => {
  const { drag, placeOf, model } = await openBoard()
  await drag('crm', { x: 30, y: 100 }, { altKey: true })
  expect(placeOf('crm')).toMatchObject({ x: 400, y: 300 })
  expect(placeOf(model().elements.at(-1)!.id)).toMatchObject({ x: 430, y: 400 })
})

test('Escape gives up a drag, and the next one counts again', async () => {
  const { drag, placeOf, selection, steps } = await openBoard()
  await drag('crm', { x: 30, y: 100 }, { givenUp: true })
  expect(placeOf('crm')).toMatchObject({ x: 400, y: 300 })
  expect([steps(), selection().elementIds]).toEqual([0, ['crm']])
  await drag('crm', { x: 30, y: 100 })
  expect(placeOf('crm')).toMatchObject({ x: 430, y: 400 })
})

test('nothing moves on a read-only board', async () => {
  const { drag, placeOf } = await openBoard({ readOnly: true })
  await drag('crm', { x: 30, y: 100 })
  expect(placeOf('crm')).toMatchObject({ x: 400, y: 300 })
})

test('a card has a name for those who listen', async () => {
  const { card } = await openBoard()
  expect(card('crm').getAttribute('aria-label')).toBe('crm, Application')
})

test('cards are selected by Enter, and more of them with Shift', async () => {
  const { card, selection } = await openBoard()
  fireEvent.keyDown(card('crm'), { key: 'Enter' })
  expect(selection()).toEqual(selectElement('crm'))
  fireEvent.keyDown(card('billing'), { key: ' ', shiftKey: true })
  expect(selection().elementIds).toEqual(['crm', 'billing'])
})

test('a press with Shift adds a card, though the canvas has yet to hear of the key', async () => {
  const { card, selection, select } = await openBoard()
  await select(['crm'])
  fireEvent.pointerDown(card('billing'), { shiftKey: true })
  fireEvent.click(card('billing'), { shiftKey: true })
  expect(selection().elementIds).toEqual(['crm', 'billing'])
})

test('a press on one of several selected cards selects that one alone', async () => {
  const { card, selection, select } = await openBoard()
  await select(['crm', 'billing'])
  fireEvent.click(card('billing'))
  expect(selection()).toEqual(selectElement('billing'))
})

test('a line that is started from a menu leads to the card that is pressed next', async () => {
  const { card, selection, model } = await openBoard()
  const startLine = () => {
    fireEvent.contextMenu(card('crm'))
    fireEvent.click(screen.getByRole('menuitem', { name: 'Draw a line from here' }))
  }
  startLine()
  expect(selection()).toEqual(selectElement('crm'))
  fireEvent.keyDown(document.body, { key: 'Escape' })
  fireEvent.click(card('billing'))
  expect(model().relations).toHaveLength(1)

  startLine()
  expect(screen.getByTestId('bk-connect-hint')).toBeTruthy()
  fireEvent.click(card('billing'))
  expect(model().relations[1]).toMatchObject({ sourceId: 'crm', targetId: 'billing' })
})

test('a double press in a group adds there, though the second press meets the panel that the first opened', async () => {
  await openBoard()
  fireEvent.click(document.querySelector('.react-flow__pane')!, { detail: 1 })
  for (const second of [fireEvent.mouseDown, fireEvent.click, fireEvent.dblClick]) {
    second(document.body, { detail: 2 })
  }
  expect(await screen.findAllByRole('combobox')).toHaveLength(1)
})
