import { fireEvent, render, screen } from '@testing-library/react'
import { ReactFlowProvider } from '@xyflow/react'
import { useState } from 'react'
import { expect, test, vi } from 'vitest'

import type { StoredDiagram } from '#renderer/model/kinds/diagram.ts'
import type { Element } from '#renderer/model/kinds/element.ts'
import type { StoredModel } from '#renderer/model/kinds/workingModel.ts'

import { type BoardSelection, EMPTY_SELECTION, selectElement } from '../editor/boardSelection.ts'
import type { EditorActions } from '../editor/editorActions.ts'
import { DiagramCanvas } from './BoardCanvas.tsx'
import type { BoardCanvasInputs } from './boardCanvasInputs.ts'

const element = (id: string): Element => ({ id, kind: 'application', name: id, lifecycle: 'live' })
const diagram: StoredDiagram = {
  id: 'board',
  kind: 'layer7',
  name: 'Board',
  members: ['crm', 'billing'].map((id) => ({ id })),
  geometry: {
    nodes: [
      { id: 'crm', x: 0, y: 0 },
      { id: 'billing', x: 400, y: 0 },
    ],
  },
}
const model: StoredModel = {
  name: 'Model',
  elements: [element('crm'), element('billing')],
  relations: [{ id: 'line', type: 'flow', sourceId: 'crm', targetId: 'billing' }],
  diagrams: [diagram],
}

/** A board as a person works it: with pointer and keys, on its cards. */
function openBoard(board: Partial<BoardCanvasInputs> = {}, selected: BoardSelection = EMPTY_SELECTION) {
  const actions = { movePlacements: vi.fn(), pasteClipboard: vi.fn(), connect: vi.fn() }
  let selection = selected
  function Editor() {
    const [held, setHeld] = useState(selected)
    selection = held
    return (
      <DiagramCanvas
        model={model}
        diagram={diagram}
        selection={held}
        onSelectionChange={setHeld}
        actions={actions as unknown as EditorActions}
        {...board}
      />
    )
  }
  const { container } = render(<Editor />, { wrapper: ReactFlowProvider })
  const card = (id: string) => container.querySelector<HTMLElement>(`.react-flow__node[data-id="${id}"]`)!
  return {
    actions,
    card,
    selection: () => selection,
    async drag(id: string, by: { x: number; y: number }, keys: { altKey?: boolean } = {}) {
      const at = { clientX: 50, clientY: 20, view: window, button: 0, ...keys }
      fireEvent.mouseDown(card(id), at)
      fireEvent.mouseMove(window, { ...at, clientX: 52 })
      fireEvent.mouseMove(window, { ...at, clientX: 52 + by.x, clientY: 20 + by.y })
      fireEvent.mouseUp(window, { ...at, clientX: 52 + by.x, clientY: 20 + by.y })
      // The canvas drops the click that ends a drag, until the next turn.
      await new Promise((resolve) => setTimeout(resolve))
    },
  }
}

test('a card that is dragged moves once, into the group where it is let go', async () => {
  const { actions, drag } = openBoard({ resolveDrop: () => ({ group: 'sales' }) })
  await drag('crm', { x: 30, y: 100 })
  expect(actions.movePlacements.mock.calls).toEqual([[[{ id: 'crm', x: 30, y: 100, group: 'sales' }]]])
})

test('an application that is dragged on its own board takes its containers along', async () => {
  const inside: StoredDiagram = {
    ...diagram,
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
  const store: Element = { ...element('store'), kind: 'component', parentId: 'crm' }
  const { actions, drag } = openBoard({
    diagram: inside,
    model: { ...model, elements: [...model.elements, store], diagrams: [inside] },
  })
  await drag('crm', { x: 30, y: 100 })
  expect(actions.movePlacements.mock.calls).toEqual([
    [
      [
        { id: 'crm', x: 30, y: 100 },
        { id: 'store', x: 110, y: 190 },
      ],
    ],
  ])
})

test('with Alt held a drag leaves a copy and the card where it was', async () => {
  const { actions, drag } = openBoard()
  await drag('crm', { x: 30, y: 100 }, { altKey: true })
  expect(actions.movePlacements).not.toHaveBeenCalled()
  expect(actions.pasteClipboard).toHaveBeenCalledWith(
    expect.objectContaining({ elements: [expect.objectContaining({ id: 'crm' })] }),
    { x: 30, y: 100 },
  )
})

test('nothing moves on a read-only board', async () => {
  const { actions, drag } = openBoard({ readOnly: true })
  await drag('crm', { x: 30, y: 100 })
  expect(actions.movePlacements).not.toHaveBeenCalled()
})

test('a card has a name for those who listen', () => {
  expect(openBoard().card('crm').getAttribute('aria-label')).toBe('crm, Application')
})

test('cards are selected by Enter, and more of them with Shift', () => {
  const { card, selection } = openBoard()
  fireEvent.keyDown(card('crm'), { key: 'Enter' })
  expect(selection()).toEqual(selectElement('crm'))
  fireEvent.keyDown(card('billing'), { key: ' ', shiftKey: true })
  expect(selection().elementIds).toEqual(['crm', 'billing'])
})

test('a press with Shift adds a card, though the canvas has yet to hear of the key', () => {
  const { card, selection } = openBoard({}, selectElement('crm'))
  fireEvent.pointerDown(card('billing'), { shiftKey: true })
  fireEvent.click(card('billing'), { shiftKey: true })
  expect(selection().elementIds).toEqual(['crm', 'billing'])
})

test('a press on one of several selected cards selects that one alone', () => {
  const { card, selection } = openBoard({}, { ...EMPTY_SELECTION, elementIds: ['crm', 'billing'] })
  fireEvent.click(card('billing'))
  expect(selection()).toEqual(selectElement('billing'))
})

test('a line that is started from a menu leads to the card that is pressed next', () => {
  const { actions, card, selection } = openBoard()
  const startLine = () => {
    fireEvent.contextMenu(card('crm'))
    fireEvent.click(screen.getByRole('menuitem', { name: 'Draw a line from here' }))
  }
  startLine()
  expect(selection()).toEqual(selectElement('crm'))
  fireEvent.keyDown(document.body, { key: 'Escape' })
  fireEvent.click(card('billing'))
  expect(actions.connect).not.toHaveBeenCalled()

  startLine()
  expect(screen.getByTestId('bk-connect-hint')).toBeTruthy()
  fireEvent.click(card('billing'))
  expect(actions.connect).toHaveBeenCalledWith('crm', 'billing')
})
