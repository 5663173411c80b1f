import { fireEvent } from '@testing-library/react'
import { expect, test, vi } from 'vitest'

import type { Element as Card } from '#renderer/model/kinds/element.ts'
import type { HostCommands } from '#renderer/shell/sources/shell.ts'
import { element, flow, landscape } from '#test/drivers/openBoard.ts'
import { openBoardEditor } from '#test/drivers/openEditor.tsx'

import type { EditorProps } from '../editorShell/editorParts.ts'
import { EMPTY_SELECTION, selectConnection, selectElement } from '../edits/boardSelection.ts'

interface BoardOptions {
  readonly hostCommands?: HostCommands
  readonly over?: Partial<EditorProps>
  readonly elements?: readonly Card[]
  readonly readOnly?: boolean
}

async function openBoard({ elements = [], ...options }: BoardOptions = {}) {
  const opened = await openBoardEditor({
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
              { id: 'billing', x: 1100, y: 300 },
              ...elements.map(({ id }) => ({ id, x: 400, y: 600 })),
            ],
          },
        }),
        { ...landscape('inside'), kind: 'container', applicationElementId: 'crm' },
        { ...landscape('poster'), kind: 'sheet' },
      ],
    },
    ...options,
  })
  return {
    card: opened.card,
    open: (id: string) => opened.act(() => opened.scope.session.setActiveDiagramId(id)),
    elements: () => opened.editor.state.model.elements,
    selection: () => opened.editor.state.selection,
    boardId: () => opened.editor.kept.id,
    deletes: () => opened.editor.deletes,
    select: (selection = selectElement('crm')) => opened.act(({ state }) => state.setSelection(selection)),
    /** Answers whether the browser still does what it does by the key. */
    press: (key: string, held: Held = {}, at: HTMLElement = document.body) =>
      opened.act(() => fireEvent.keyDown(at, { key, ...held })),
    placeOf(id: string) {
      const { x, y } = opened.editor.kept.geometry!.nodes!.find((node) => node.id === id)!
      return { x, y }
    },
  }
}

/** Stands somewhere in the editor. */
function control(name: 'button' | 'input' | 'textarea'): HTMLElement {
  const made = document.createElement(name)
  const bar = document.createElement('div')
  if (name === 'button') bar.setAttribute('role', 'toolbar')
  bar.append(made)
  document.querySelector('.bk-editor')!.append(bar)
  return made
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

test('words that are marked beside a board are copied in place of its cards', async () => {
  const { select, press } = await openBoard()
  await select()
  getSelection()!.selectAllChildren(document.querySelector('h1')!)
  expect(await press('c', ctrl)).toBe(true)
  getSelection()!.removeAllRanges()
  expect(await press('c', ctrl)).toBe(false)
})

test('a view that is no board takes no copies, and has the keys for zooming to itself', async () => {
  const { elements, select, press, open } = await openBoard()
  await select()
  await press('c', ctrl)
  await open('poster')
  await press('v', ctrl)
  expect(elements()).toHaveLength(2)
  expect(await press('=')).toBe(true)
})

test('what another scope defines is not duplicated', async () => {
  const { elements, select, press } = await openBoard({
    elements: [element('shared', 'application', { ref: 'it' })],
  })
  await select({ ...EMPTY_SELECTION, elementIds: ['crm', 'shared'] })
  await press('d', ctrl)
  expect(elements().map(({ name }) => name)).toEqual(['crm', 'billing', 'shared', 'crm (copy)'])
})

test('cutting never deletes what was not copied, and asks where deleting is refused', async () => {
  const inside = element('api', 'component', { parentId: 'crm' })
  const { elements, select, selection, press, deletes } = await openBoard({ elements: [inside] })
  await select(selectConnection('line'))
  await press('x', ctrl)
  expect(selection().connectionIds).toEqual(['line'])

  await select(selectElement('billing'))
  await press('x', ctrl)
  expect(elements().map(({ id }) => id)).toEqual(['crm', 'api'])
  await select()
  await press('x', ctrl)
  expect(deletes().confirmDelete).toMatchObject({ refused: 'dialog.deleteComponentsFirst' })
  expect(elements()).toHaveLength(2)
})

test.each([
  { key: 'Delete', at: 'input', keeps: 'a field' },
  { key: 'ArrowLeft', at: 'button', keeps: 'a toolbar' },
  { key: 'Enter', at: 'button', keeps: 'a button' },
] as const)('$key stays with $keeps', async ({ key, at }) => {
  const onOpenDocumentation = vi.fn<() => void>()
  const { select, press, placeOf, deletes } = await openBoard({ over: { onOpenDocumentation } })
  await select()
  expect(await press(key, {}, control(at))).toBe(true)
  expect(placeOf('crm')).toEqual({ x: 400, y: 300 })
  expect(deletes().deleteTarget).toBeUndefined()
  expect(onOpenDocumentation).not.toHaveBeenCalled()
})

test('saving is heard from a field too', async () => {
  const onForceSave = vi.fn<() => void>()
  const { press } = await openBoard({ over: { onForceSave } })
  expect(await press('s', ctrl, control('input'))).toBe(false)
  expect(onForceSave).toHaveBeenCalledOnce()
})

test('a read-only board changes nothing, and the browser makes no bookmark of it', async () => {
  const { elements, select, press, deletes } = await openBoard({ readOnly: true })
  await select()
  expect(await press('d', ctrl)).toBe(false)
  await press('Delete')
  expect(elements()).toHaveLength(2)
  expect(deletes().deleteTarget).toBeUndefined()
})

test('where the menu of the host undoes by key, the press is left to it', async () => {
  const { select, press, placeOf } = await openBoard({ hostCommands: {} as HostCommands })
  await select()
  await press('ArrowRight')
  expect(await press('z', ctrl)).toBe(true)
  expect(placeOf('crm').x).toBe(426)
})

test('Enter opens the selected card, and is left to any other that has the focus', async () => {
  const onOpenDocumentation = vi.fn<(id: string) => void>()
  const { select, press, card } = await openBoard({ over: { onOpenDocumentation } })
  await select()
  await press('Enter', {}, card('billing'))
  expect(onOpenDocumentation).not.toHaveBeenCalled()
  await select()
  await press('Enter', {}, card('crm'))
  expect(onOpenDocumentation).toHaveBeenCalledWith('crm')
})

test('one chord leads into the selected application, and another back out', async () => {
  const { select, press, boardId } = await openBoard()
  await select()
  await press('ArrowDown', ctrl)
  expect(boardId()).toBe('inside')
  await press('ArrowUp', ctrl)
  expect(boardId()).toBe('map')
})

test('Escape leaves a text first, and only then what is selected', async () => {
  const { select, selection, press } = await openBoard()
  await select()
  const text = control('textarea')
  text.focus()
  await press('Escape', {}, text)
  expect([document.activeElement, selection().elementIds]).toEqual([document.body, ['crm']])
  await press('Escape')
  expect(selection()).toEqual(EMPTY_SELECTION)
})

test('under a dialog the board hears no keys', async () => {
  const { select, press, deletes } = await openBoard()
  await select()
  const dialog = document.body.appendChild(document.createElement('div'))
  dialog.setAttribute('role', 'alertdialog')
  await press('Delete')
  dialog.remove()
  expect(deletes().deleteTarget).toBeUndefined()
  await press('Delete')
  expect(deletes().deleteTarget).toBe('crm')
})

test('copies of all that lies inside an application stay inside it, without a second application', async () => {
  const open = await openBoardEditor({
    board: 'inside',
    model: {
      elements: [element('crm', 'application'), element('web', 'component', { parentId: 'crm' })],
      diagrams: [
        landscape('inside', {
          kind: 'container',
          applicationElementId: 'crm',
          members: [{ id: 'crm' }, { id: 'web' }],
          geometry: {
            nodes: [
              { id: 'crm', x: 0, y: 0, width: 700, height: 400 },
              { id: 'web', x: 56, y: 56 },
            ],
          },
        }),
      ],
    },
  })
  const press = (key: string) => open.act(() => void fireEvent.keyDown(document.body, { key, ctrlKey: true }))
  await press('a')
  await press('d')
  expect(open.editor.state.model.elements.slice(2)).toMatchObject([{ kind: 'component', parentId: 'crm' }])
})

test('cutting a unit asks what becomes of its people and units, as deleting it does', async () => {
  const units = { initial: 'up', render: () => null, run() {} }
  const open = await openBoardEditor({
    board: 'map',
    model: {
      elements: [element('sales', 'actor', { unitTypeId: 'team' })],
      diagrams: [landscape('map', { members: [{ id: 'sales', zone: 'actors' }] })],
    },
    over: { ownership: { unitDeletion: (ids) => (ids.includes('sales') ? units : undefined) } },
  })
  await open.act(({ state }) => state.setSelection(selectElement('sales')))
  await open.act(() => void fireEvent.keyDown(document.body, { key: 'x', ctrlKey: true }))
  expect(open.editor.deletes.confirmDelete).toMatchObject({ units })
  expect(open.editor.state.model.elements).toHaveLength(1)
})
