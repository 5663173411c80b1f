import { fireEvent, render, screen } from '@testing-library/react'
import userEvent from '@testing-library/user-event'
import { ReactFlow } from '@xyflow/react'
import { expect, test, vi } from 'vitest'

import { type RouteEditing, RouteEditingContext } from '../canvas/routeEditingContext.ts'
import type { BoardEdge, BoardNode } from '../items/boardItems.ts'
import { FloatingEdge } from './FloatingEdge.tsx'

const EDGE_TYPES = { floating: FloatingEdge }
const NODE_TYPES = { application: () => null }

const card = (id: string, x: number) =>
  ({
    id,
    type: 'application',
    position: { x, y: 0 },
    width: 100,
    height: 60,
    measured: { width: 100, height: 60 },
    handles: (['source', 'target'] as const).map((type) => ({ type, position: 'top', x: 0, y: 0 })),
    data: {},
  }) as unknown as BoardNode

function drawLine(data: Partial<BoardEdge['data']> = {}, editing: Partial<RouteEditing> = {}) {
  const stores = {
    readOnly: false,
    showLabels: true,
    manyLines: false,
    selectConnection: vi.fn(),
    setLabelPosition: vi.fn(),
    setLabelText: vi.fn(),
    setWaypoints: vi.fn(),
    toFlowPosition: (point: { x: number; y: number }) => point,
    ...editing,
  }
  const edge = {
    id: 'line',
    type: 'floating',
    source: 'a',
    target: 'b',
    selected: true,
    data: { isBidirectional: false, waypoints: [], routeSource: 'manual', label: 'reads', ...data },
  } as BoardEdge
  const onLineDoubleClick = vi.fn()
  const { container, unmount } = render(
    <RouteEditingContext value={stores as unknown as RouteEditing}>
      <ReactFlow
        nodes={[card('a', 0), card('b', 300)]}
        edges={[edge]}
        nodeTypes={NODE_TYPES}
        edgeTypes={EDGE_TYPES}
        onEdgeDoubleClick={onLineDoubleClick}
      />
    </RouteEditingContext>,
  )
  return { stores, container, unmount, onLineDoubleClick }
}

function drag(element: Element, by: { x: number; y: number }, end: 'drop' | 'escape' = 'drop') {
  fireEvent.pointerDown(element, { button: 0, clientX: 200, clientY: 30 })
  fireEvent.pointerMove(element, { clientX: 200 + by.x, clientY: 30 + by.y })
  if (end === 'escape') fireEvent.keyDown(window, { key: 'Escape' })
  fireEvent.pointerUp(element, { clientX: 200 + by.x, clientY: 30 + by.y })
}

test('a label that hardly moves is a click on its line; one that moves is stored where it was dropped', () => {
  const { stores } = drawLine()
  const chip = screen.getByTestId('edge-label-line')
  drag(chip, { x: 2, y: 0 })
  expect(stores.selectConnection).toHaveBeenCalledWith('line')
  expect(stores.setLabelPosition).not.toHaveBeenCalled()
  drag(chip, { x: 0, y: 40 }, 'escape')
  expect(stores.setLabelPosition).not.toHaveBeenCalled()
  drag(chip, { x: 0, y: 40 })
  expect(stores.setLabelPosition).toHaveBeenCalledWith('line', { x: 200, y: 70 })
})

test('a leg pulled out of a straight line gives it bends', () => {
  const { stores, container } = drawLine()
  const pill = container.querySelector('.bk-edge-pill')!
  drag(pill, { x: 30, y: 0 })
  expect(stores.setWaypoints).not.toHaveBeenCalled()
  drag(pill, { x: 0, y: 50 })
  expect(stores.setWaypoints).toHaveBeenCalledWith('line', expect.arrayContaining([{ x: 124, y: 80 }]))
})

test('only a single line that may be changed shows handles', () => {
  expect(drawLine({}, { manyLines: true }).container.querySelector('.bk-edge-pill')).toBeNull()
  expect(drawLine({}, { readOnly: true }).container.querySelector('.bk-edge-pill')).toBeNull()
})

test('one press on the place of a missing label opens it', async () => {
  const { stores } = drawLine({ label: '' })
  drag(screen.getByTestId('edge-label-line'), { x: 0, y: 0 })
  await userEvent.type(screen.getByRole('textbox'), 'sends')
  await userEvent.tab()
  expect(stores.setLabelText).toHaveBeenCalledWith('line', 'sends')
})

test('words written in place of a label are kept however it is left, and given up by Escape', async () => {
  const { stores, container, unmount, onLineDoubleClick } = drawLine()
  const write = async (keys: string) => {
    await userEvent.dblClick(screen.getByTestId('edge-label-line'))
    await userEvent.keyboard(keys)
  }
  await write('sends{Escape}')
  expect(stores.setLabelText).not.toHaveBeenCalled()
  expect(onLineDoubleClick).not.toHaveBeenCalled()
  await write('sends  ')
  await userEvent.tab()
  expect(stores.setLabelText).toHaveBeenLastCalledWith('line', 'sends')
  await write('orders{Shift>}{Enter}{/Shift}each night{Enter}')
  expect(stores.setLabelText).toHaveBeenLastCalledWith('line', 'orders\neach night')
  // The next key is the line's, and not that of the card from which it was drawn.
  expect(document.activeElement).toBe(container.querySelector('.react-flow__edge'))
  await write('asks')
  unmount()
  expect(stores.setLabelText).toHaveBeenLastCalledWith('line', 'asks')
})
