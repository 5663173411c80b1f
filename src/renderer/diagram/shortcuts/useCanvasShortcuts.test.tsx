import { fireEvent, screen } from '@testing-library/react'
import { ReactFlowProvider } from '@xyflow/react'
import { useRef } from 'react'
import { beforeEach, expect, test, vi } from 'vitest'

import type { Element } from '#renderer/model/kinds/element.ts'
import { useScopeSession } from '#renderer/session/useScopeSession.ts'
import { element, flow, landscape } from '#test/drivers/openBoard.ts'
import { openEditor } from '#test/drivers/openEditor.tsx'

import { EMPTY_SELECTION, selectConnection, selectElement } from '../editor/boardSelection.ts'
import type { ClipboardPayload } from '../editor/editorActions.ts'
import type { EditorState } from '../editor/useEditorState.ts'
import type { CanvasShortcutHandlers } from './dispatchShortcut.ts'
import { useCanvasShortcuts } from './useCanvasShortcuts.ts'

const asked = {
  onForceSave: vi.fn<() => void>(),
  onShowHelp: vi.fn<() => void>(),
  onRequestDeleteElement: vi.fn<(id: string) => void>(),
  onRequestDeleteSelection: vi.fn<(selection: unknown) => void>(),
  onOpenContextMenu: vi.fn<() => void>(),
  onRequestRename: vi.fn<() => void>(),
  onOpenDocumentation: vi.fn<(id: string) => void>(),
}
beforeEach(() => {
  for (const ask of Object.values(asked)) ask.mockClear()
})

type Given = Partial<Pick<CanvasShortcutHandlers, 'hostOwnsUndo' | 'onOpenSearch' | 'readOnly'>>

function Board({ editor, board }: { readonly editor: EditorState; readonly board: Given }) {
  const clipboardRef = useRef<ClipboardPayload>(undefined)
  const pasteCountRef = useRef(0)
  const setContainer = useCanvasShortcuts({
    ...useScopeSession(),
    ...editor,
    ...asked,
    clipboardRef,
    pasteCountRef,
    copyName: (name) => `${name} (copy)`,
    readOnly: false,
    diagram: editor.model.diagrams[0],
    ...board,
  })
  return (
    <div ref={setContainer} data-testid="editor">
      {['crm', 'billing'].map((id) => (
        <div key={id} className="react-flow__node" data-id={id} data-testid={id} tabIndex={0} />
      ))}
      <input aria-label="name" />
      <textarea aria-label="about" />
      <div role="toolbar">
        <button type="button">Tidy</button>
      </div>
    </div>
  )
}

async function openBoard(board: Given = {}, elements: readonly Element[] = []) {
  const opened = await openEditor({
    board: 'map',
    model: {
      elements: [element('crm', 'application'), element('billing', 'application'), ...elements],
      relations: [flow('line', 'crm', 'billing')],
      diagrams: [
        landscape('map', {
          members: ['crm', 'billing', ...elements.map(({ id }) => id)].map((id) => ({ id })),
          geometry: {
            nodes: [
              { id: 'crm', x: 400, y: 300 },
              { id: 'billing', x: 800, y: 300 },
              ...elements.map(({ id }) => ({ id, x: 400, y: 600 })),
            ],
          },
        }),
      ],
    },
    children: (editor) => (
      <ReactFlowProvider>
        <Board editor={editor} board={board} />
      </ReactFlowProvider>
    ),
  })
  return {
    board: () => opened.editor.model.diagrams[0]!,
    elements: () => opened.editor.model.elements,
    selection: () => opened.editor.selection,
    select: (selection = selectElement('crm')) => opened.act(({ setSelection }) => setSelection(selection)),
    /** Answers whether the browser still does what it does by the key. */
    press: (key: string, held: Held = {}, at: HTMLElement = document.body) =>
      opened.act(() => fireEvent.keyDown(at, { key, ...held })),
    placeOf(id: string) {
      const { x, y } = opened.editor.model.diagrams[0]!.geometry!.nodes!.find((node) => node.id === id)!
      return { x, y }
    },
  }
}

interface Held {
  readonly ctrlKey?: boolean
  readonly shiftKey?: boolean
}
const ctrl: Held = { ctrlKey: true }

test('arrows move the selected cards by the grid, with Shift a little, and each press is one step', async () => {
  const { select, press, placeOf } = await openBoard()
  await select()
  await press('ArrowRight')
  await press('ArrowUp', { shiftKey: true })
  expect(placeOf('crm')).toEqual({ x: 426, y: 299 })
  await press('z', ctrl)
  expect(placeOf('crm')).toEqual({ x: 426, y: 300 })
  await press('y', ctrl)
  expect(placeOf('crm')).toEqual({ x: 426, y: 299 })
})

test('each copy lands beside the one before, and is named as a copy', async () => {
  const { elements, select, press, placeOf } = await openBoard()
  await select()
  await press('c', ctrl)
  await press('v', ctrl)
  await press('v', ctrl)
  const copies = elements().slice(2)
  expect(copies.map(({ name }) => name)).toEqual(['crm (copy)', 'crm (copy)'])
  expect(copies.map(({ id }) => placeOf(id).x)).toEqual([626, 852])
})

test('what another scope defines is not duplicated', async () => {
  const { elements, select, press } = await openBoard({}, [element('shared', 'application', { ref: 'it' })])
  await select({ ...EMPTY_SELECTION, elementIds: ['crm', 'shared'] })
  await press('d', ctrl)
  expect(elements().map(({ name }) => name)).toEqual(['crm', 'billing', 'shared', 'crm (copy)'])
})

test('cutting never deletes what was not copied, and asks where deleting is refused', async () => {
  const inside = element('api', 'component', { parentId: 'crm' })
  const { elements, select, selection, press } = await openBoard({}, [inside])
  await select(selectConnection('line'))
  await press('x', ctrl)
  expect(selection().connectionIds).toEqual(['line'])

  await select()
  await press('x', ctrl)
  expect(asked.onRequestDeleteSelection).toHaveBeenCalledWith(selectElement('crm'))
  await select(selectElement('billing'))
  await press('x', ctrl)
  expect(elements().map(({ id }) => id)).toEqual(['crm', 'api'])
})

test.each([
  { key: 'Delete', at: 'name', keeps: 'a field' },
  { key: 'ArrowLeft', at: 'Tidy', keeps: 'a toolbar' },
  { key: 'Enter', at: 'Tidy', keeps: 'a button' },
])('$key stays with $keeps', async ({ key, at }) => {
  const { select, press, placeOf } = await openBoard()
  await select()
  const control = screen.queryByLabelText(at) ?? screen.getByText(at)
  expect(await press(key, {}, control)).toBe(true)
  expect(placeOf('crm')).toEqual({ x: 400, y: 300 })
  expect(asked.onRequestDeleteElement).not.toHaveBeenCalled()
  expect(asked.onOpenDocumentation).not.toHaveBeenCalled()
})

test('saving is heard from a field too', async () => {
  const { press } = await openBoard()
  expect(await press('s', ctrl, screen.getByLabelText('name'))).toBe(false)
  expect(asked.onForceSave).toHaveBeenCalledOnce()
})

test('the browser finds on a board for as long as nothing else does', async () => {
  const { press } = await openBoard()
  expect(await press('f', ctrl)).toBe(true)
  const onOpenSearch = vi.fn<() => void>()
  const { press: pressThere } = await openBoard({ onOpenSearch })
  expect(await pressThere('f', ctrl)).toBe(false)
  expect(onOpenSearch).toHaveBeenCalledOnce()
})

test('a read-only board changes nothing, and the browser makes no bookmark of it', async () => {
  const { elements, select, press } = await openBoard({ readOnly: true })
  await select()
  expect(await press('d', ctrl)).toBe(false)
  await press('Delete')
  expect(elements()).toHaveLength(2)
  expect(asked.onRequestDeleteElement).not.toHaveBeenCalled()
})

test('where the screen around the editor undoes by key, the press is left to it', async () => {
  const { select, press, placeOf } = await openBoard({ hostOwnsUndo: true })
  await select()
  await press('ArrowRight')
  expect(await press('z', ctrl)).toBe(true)
  expect(placeOf('crm').x).toBe(426)
})

test('Enter opens the selected card, and is left to any other that has the focus', async () => {
  const { select, press } = await openBoard()
  await select()
  expect(await press('Enter', {}, screen.getByTestId('billing'))).toBe(true)
  expect(asked.onOpenDocumentation).not.toHaveBeenCalled()
  await press('Enter', {}, screen.getByTestId('crm'))
  expect(asked.onOpenDocumentation).toHaveBeenCalledWith('crm')
})

test('Escape leaves a text first, and only then what is selected', async () => {
  const { select, selection, press } = await openBoard()
  await select()
  const text = screen.getByLabelText('about')
  text.focus()
  await press('Escape', {}, text)
  expect([document.activeElement, selection().elementIds]).toEqual([document.body, ['crm']])
  await press('Escape')
  expect(selection()).toEqual(EMPTY_SELECTION)
})

test('under a dialog the board hears no keys', async () => {
  const { select, press } = await openBoard()
  await select()
  const dialog = document.body.appendChild(document.createElement('div'))
  dialog.setAttribute('role', 'alertdialog')
  await press('Delete')
  dialog.remove()
  expect(asked.onRequestDeleteElement).not.toHaveBeenCalled()
  await press('Delete')
  expect(asked.onRequestDeleteElement).toHaveBeenCalledWith('crm')
})
