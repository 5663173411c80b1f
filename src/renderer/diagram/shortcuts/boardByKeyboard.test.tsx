import { fireEvent, screen, waitFor } from '@testing-library/react'
import { userEvent } from '@testing-library/user-event'
import { ReactFlowProvider } from '@xyflow/react'
import { expect, test, vi } from 'vitest'

import { placedNode } from '#renderer/model/kinds/placements.ts'
import { useScopeSession } from '#renderer/session/useScopeSession.ts'
import { landscape } from '#test/drivers/openBoard.ts'
import { openEditor } from '#test/drivers/openEditor.tsx'

import { CanvasForDiagram } from '../canvas/CanvasForBoard.tsx'
import type { EditorState } from '../editor/useEditorState.ts'
import { useCanvasRequests } from '../requests/useCanvasRequests.ts'
import { useCanvasShortcuts } from './useCanvasShortcuts.ts'

const asked = {
  tidy: vi.fn<() => void>(),
  rename: vi.fn<(id: string) => void>(),
  openDocumentation: vi.fn<(id: string) => void>(),
  levelIn: vi.fn<() => void>(),
}

function Editor({ editor }: { readonly editor: EditorState }) {
  const session = useScopeSession()
  const requests = useCanvasRequests({ editor, setInspectorCollapsed: () => {}, showView: () => {} })
  const diagram = editor.model.diagrams.find(({ id }) => id === session.activeDiagramId)
  const setContainer = useCanvasShortcuts({
    ...session,
    ...editor,
    readOnly: false,
    diagram,
    onShowHelp: () => {},
    onRequestDeleteElement: editor.actions.deleteFromModel,
    onOpenContextMenu: () => requests.requestMenu('open'),
    onRequestRename: () => requests.requestMenu('rename'),
    onOpenDocumentation: asked.openDocumentation,
    onLevelIn: asked.levelIn,
  })
  return (
    <div ref={setContainer}>
      {diagram && (
        <CanvasForDiagram
          diagram={diagram}
          state={editor}
          menuRequest={requests.menuRequest}
          onRequestRename={asked.rename}
          onTidy={asked.tidy}
        />
      )}
    </div>
  )
}

async function openBoard() {
  const opened = await openEditor({
    board: 'map',
    model: { diagrams: [landscape('map')] },
    children: (editor) => (
      <ReactFlowProvider>
        <Editor editor={editor} />
      </ReactFlowProvider>
    ),
  })
  const model = () => opened.editor.model
  const press = (key: string, held = {}, at: Element = document.activeElement ?? document.body) =>
    opened.act(() => void fireEvent.keyDown(at, { key, ...held }))
  return {
    press,
    model,
    selected: () => opened.editor.selection,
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
  const { press, pick, focusCard, model, selected, idOf, placeOf } = await openBoard()
  await pick('Add here', 'Application')
  await press('F2')
  expect(asked.rename).toHaveBeenCalledWith(idOf(0))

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
  await pick('Tidy the board')
  expect(asked.tidy).toHaveBeenCalledOnce()

  await focusCard(0)
  await press('Enter')
  await press('Enter')
  expect(asked.openDocumentation).toHaveBeenCalledWith(idOf(0))
  await press('ArrowDown', { ctrlKey: true })
  expect(asked.levelIn).toHaveBeenCalledOnce()

  const undo = () => press('z', { ctrlKey: true })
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
