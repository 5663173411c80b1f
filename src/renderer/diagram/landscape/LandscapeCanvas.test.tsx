import { createEvent, fireEvent, render, screen } from '@testing-library/react'
import userEvent from '@testing-library/user-event'
import { ReactFlowProvider } from '@xyflow/react'
import { useState } from 'react'
import { expect, test, vi } from 'vitest'

import type { StoredDiagram } from '#renderer/model/kinds/diagram.ts'

import { PALETTE_DRAG_MIME } from '../canvas/paletteDrops.ts'
import { type BoardSelection, EMPTY_SELECTION, selectDomainGroup } from '../editor/boardSelection.ts'
import type { EditorActions } from '../editor/editorActions.ts'
import { type LandscapeCanvasInputs, Layer7Canvas } from './LandscapeCanvas.tsx'

const diagram: StoredDiagram = {
  id: 'board',
  kind: 'layer7',
  name: 'Board',
  members: [],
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
}

function openLandscape(board: Partial<LandscapeCanvasInputs> = {}) {
  const actions = {
    addElement: vi.fn(),
    renameDomainGroup: vi.fn(),
    moveDomainGroup: vi.fn(),
    setZoneSize: vi.fn(),
  }
  let selection: BoardSelection = EMPTY_SELECTION
  function Editor() {
    const [held, setHeld] = useState<BoardSelection>(EMPTY_SELECTION)
    selection = held
    return (
      <Layer7Canvas
        model={{ name: 'Model', elements: [], relations: [], diagrams: [diagram] }}
        diagram={diagram}
        selection={held}
        onSelectionChange={setHeld}
        actions={actions as unknown as EditorActions}
        {...board}
      />
    )
  }
  const { container } = render(<Editor />, { wrapper: ReactFlowProvider })
  return {
    actions,
    selection: () => selection,
    pane: container.querySelector('.react-flow__pane')!,
    drop(kind: string, clientX: number, clientY: number) {
      const board_ = container.querySelector('.bk-board')!
      const dataTransfer = {
        getData: (type: string) => (type === PALETTE_DRAG_MIME ? JSON.stringify({ kind }) : ''),
      }
      const event = createEvent.drop(board_, { dataTransfer })
      Object.defineProperties(event, { clientX: { value: clientX }, clientY: { value: clientY } })
      fireEvent(board_, event)
    },
  }
}

test('a press inside groups selects the smallest of them, and one beside them nothing', () => {
  const { pane, selection } = openLandscape()
  fireEvent.click(pane, { clientX: 400, clientY: 300 })
  expect(selection()).toEqual(selectDomainGroup('orders'))
  fireEvent.click(pane, { clientX: 900, clientY: 300 })
  expect(selection()).toEqual(EMPTY_SELECTION)
})

test('what is dropped belongs to the band below it, and in the landscape to the group', () => {
  const { actions, drop } = openLandscape()
  drop('application', 400, 300)
  drop('application', 400, 20)
  const landed = actions.addElement.mock.calls.map(([{ zone, group }]) => [zone, group])
  expect(landed).toEqual([
    ['landscape', 'orders'],
    ['actors', undefined],
  ])
})

test('a group is renamed where its name stands, but not by Escape or by an untouched field', async () => {
  const { actions } = openLandscape()
  const rename = async (keys: string) => {
    await userEvent.dblClick(screen.getByRole('button', { name: 'Domain group Sales' }))
    await userEvent.keyboard(keys)
  }
  await rename('Selling{Escape}')
  await rename('{Enter}')
  expect(document.activeElement).toBe(screen.getByRole('button', { name: 'Domain group Sales' }))
  expect(actions.renameDomainGroup).not.toHaveBeenCalled()
  await rename('Selling{Enter}')
  expect(actions.renameDomainGroup).toHaveBeenCalledWith('sales', 'Selling')
  expect(actions.moveDomainGroup).not.toHaveBeenCalled()
})

test('a band is as deep as its seam was dragged, unless that was given up', () => {
  const { actions } = openLandscape()
  const seam = screen.getByRole('separator', { name: 'Depth of the band people' })
  const dragTo = (clientY: number) => {
    fireEvent.pointerDown(seam, { button: 0, clientX: 500, clientY: 110 })
    fireEvent.pointerMove(seam, { clientX: 500, clientY })
  }
  dragTo(180)
  fireEvent.keyDown(window, { key: 'Escape' })
  fireEvent.pointerUp(seam)
  expect(actions.setZoneSize).not.toHaveBeenCalled()
  dragTo(180)
  fireEvent.pointerUp(seam)
  expect(actions.setZoneSize).toHaveBeenCalledWith('actors', 180)
})

test('a read-only board has no seams', () => {
  openLandscape({ readOnly: true })
  expect(screen.queryAllByRole('separator')).toEqual([])
})
