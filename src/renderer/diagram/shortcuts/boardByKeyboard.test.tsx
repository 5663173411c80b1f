import { fireEvent, screen, waitFor } from '@testing-library/react'
import { userEvent } from '@testing-library/user-event'
import { expect, test, vi } from 'vitest'

import { placedNode } from '#renderer/model/kinds/placements.ts'
import { landscape } from '#test/drivers/openBoard.ts'
import { openBoardEditor } from '#test/drivers/openEditor.tsx'

const onOpenDocumentation = vi.fn<(id: string) => void>()

async function openBoard() {
  const opened = await openBoardEditor({
    board: 'map',
    model: { diagrams: [landscape('map')] },
    over: { onOpenDocumentation },
  })
  const model = () => opened.editor.state.model
  const press = (key: string, held = {}, at: Element = document.activeElement ?? document.body) =>
    opened.act(() => void fireEvent.keyDown(at, { key, ...held }))
  return {
    press,
    model,
    steps: () => opened.scope.session.history().length,
    requests: () => opened.editor.requests,
    selected: () => opened.editor.state.selection,
    idOf: (which: number) => model().elements[which]!.id,
    placeOf: (which: number) => placedNode(model().diagrams[0]!, model().elements[which]!.id),
    /** Opens the menu of what is selected, and picks from it by the names of its rows. */
    async pick(...rows: readonly string[]) {
      await press('F10', { shiftKey: true })
      for (const [at, name] of rows.entries()) {
        const row = (await screen.findByText(name)).closest<HTMLElement>('.kit-menu__row')
        row?.focus()
        await userEvent.keyboard(at < rows.length - 1 ? '{ArrowRight}' : '{Enter}')
      }
    },
    async focusCard(which: number) {
      const id = model().elements[which]!.id
      await waitFor(() => expect(document.querySelector(`[data-id="${id}"]`)).not.toBe(null))
      const card = document.querySelector<HTMLElement>(`.react-flow__node[data-id="${id}"]`)!
      await opened.act(() => card.focus())
    },
  }
}

test('a board is drawn by keyboard alone, and each step is taken back by itself', async () => {
  const { press, pick, focusCard, model, selected, requests, steps, idOf, placeOf } = await openBoard()
  await pick('Add here', 'Application')
  await press('F2')
  expect(requests().renameRequest?.id).toBe(idOf(0))
  await userEvent.keyboard('{Escape}')

  await pick('Move to', 'Landscape')
  const { x } = placeOf(0)!
  await press('ArrowRight')
  await press('ArrowRight', { repeat: true })
  await press('ArrowRight', { repeat: true })
  expect(placeOf(0)?.x).toBe(x + 78)
  await press('z', { ctrlKey: true })
  expect(placeOf(0)?.x).toBe(x)
  await press('ArrowRight')
  expect(placeOf(0)?.x).toBe(x + 26)

  await press('Escape')
  await pick('Add here', 'Application')
  await pick('Draw a line from here')
  await focusCard(0)
  await press('Enter')
  expect(model().relations).toMatchObject([{ sourceId: idOf(1), targetId: idOf(0) }])

  await press('Enter')
  await focusCard(1)
  await press(' ', { shiftKey: true })
  expect(selected().elementIds).toEqual([idOf(0), idOf(1)])
  await pick('Put into a new domain group')
  expect(model().diagrams[0]?.groups).toHaveLength(1)

  await press('Escape')
  const before = steps()
  await pick('Tidy the board')
  await waitFor(() => expect(steps()).toBe(before + 1))

  await focusCard(0)
  await press('Enter')
  await press('Enter')
  expect(onOpenDocumentation).toHaveBeenCalledWith(idOf(0))

  const undo = () => press('z', { ctrlKey: true })
  await undo()
  await undo()
  expect(model().diagrams[0]?.groups ?? []).toHaveLength(0)
  await undo()
  expect(model().relations).toHaveLength(0)
  await undo()
  expect(model().elements).toHaveLength(1)
  await undo()
  expect(placeOf(0)).toMatchObject({ x, zone: 'landscape' })
  await undo()
  await undo()
  expect(model().elements).toHaveLength(0)
})
