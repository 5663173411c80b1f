/*
 * Runs the focus, rename and delete hooks together against a real editor and checks what reaches
 * the selection, the model and the history. A small component calls the hooks on each render and
 * leaves their results in a variable that the tests read back through `now`. Requests go in
 * through `act`, so the next `now()` sees the state they caused. Each test opens an editor of its
 * own, so nothing carries over between them.
 */
import { act, waitFor } from '@testing-library/react'
import { ReactFlowProvider } from '@xyflow/react'
import { useState } from 'react'
import { expect, test } from 'vitest'

import { useScopeSession } from '#renderer/session/useScopeSession.ts'

import { element, flow, landscape } from '../../../../test/drivers/openBoard.ts'
import { openEditor } from '../../../../test/drivers/openEditor.tsx'
import type { EditorState } from '../editor/useEditorState.ts'
import { EMPTY_SELECTION, selectConnection, selectElement } from '../edits/boardSelection.ts'
import type { HostRequests } from './hostRequests.ts'
import { type CanvasRequests, useCanvasRequests } from './useCanvasRequests.ts'
import { type DeleteRequests, type UnitDeletion, useDeleteRequests } from './useDeleteRequests.ts'

interface Drawn {
  readonly canvas: CanvasRequests
  readonly deletes: DeleteRequests
  readonly inspector: 'folded' | 'open'
  ask(requests: HostRequests): void
}

const units: UnitDeletion = { initial: 'up', render: () => null, run: () => {} }

async function openRequests({ readOnly = false } = {}) {
  const boards: string[] = []
  // Written anew on each render, so a result kept from an earlier `now()` can hold outdated
  // callbacks; call it again after every `act`.
  let drawn: Drawn | undefined

  function Requests({ editor }: { editor: EditorState }) {
    const { activeDiagramId, setActiveDiagramId } = useScopeSession()
    // Stands in for the screen around the editor: setting it hands a new request to
    // `useCanvasRequests`.
    const [asked, ask] = useState<HostRequests>({})
    const [folded, setFolded] = useState(true)
    // Records the id before switching, so a test can count the switches as well as see where they
    // led.
    const showView = (id: string) => {
      boards.push(id)
      setActiveDiagramId(id)
    }
    const board = editor.model.diagrams.find(({ id }) => id === activeDiagramId)
    drawn = {
      canvas: useCanvasRequests({ editor, asked, setInspectorCollapsed: setFolded, showView }),
      deletes: useDeleteRequests({
        editor,
        board,
        readOnly,
        today: '2025-01-01',
        // Only `team` counts as a unit here; other ids get undefined and take the ordinary path.
        unitDeletion: (ids) => (ids.includes('team') ? units : undefined),
      }),
      inspector: folded ? 'folded' : 'open',
      ask,
    }
    // The field exists only while the inspector is unfolded, so focus has to wait for a later
    // render. The quote and bracket in its name would end an unescaped attribute selector too
    // early.
    return folded ? null : <button data-field='name"]'>Name</button>
  }

  const open = await openEditor({
    board: 'board',
    readOnly,
    model: {
      elements: [
        element('crm', 'application'),
        element('shop', 'application'),
        element('mail', 'application', { ref: 'it' }),
        element('team', 'actor'),
        element('web', 'component', { parentId: 'shop' }),
      ],
      relations: [
        flow('line', 'crm', 'shop', { label: 'Orders' }),
        flow('part', 'crm', 'web', { refines: 'line' }),
      ],
      diagrams: [
        landscape('board', { members: [{ id: 'crm' }] }),
        landscape('other', { members: [{ id: 'shop' }] }),
      ],
    },
    children: (editor) => (
      <ReactFlowProvider>
        <Requests editor={editor} />
      </ReactFlowProvider>
    ),
  })
  // The assertion holds because `openEditor` has rendered `Requests` by the time it resolves.
  return { open, boards, now: () => drawn! }
}

test('an element that was asked for is selected on the first board that shows it, once for each request', async () => {
  const { open, boards, now } = await openRequests()
  // `shop` is a member of `other` only, so showing it has to leave the board that is open.
  act(() => now().ask({ focus: { id: 'shop', nonce: 1 } }))
  expect(open.editor.selection).toEqual(selectElement('shop'))
  await open.act(({ setSelection }) => setSelection(EMPTY_SELECTION))
  await open.openBoard('board')
  // A new object with the same id and nonce is still the same request, so the cleared selection
  // must stay empty.
  act(() => now().ask({ focus: { id: 'shop', nonce: 1 } }))
  expect(open.editor.selection).toEqual(EMPTY_SELECTION)

  // The higher nonce makes it a new request, and `line` is selected in place of the element.
  act(() => now().ask({ focus: { id: 'shop', nonce: 2, line: 'line' } }))
  expect(open.editor.selection).toEqual(selectConnection('line'))
  // `team` is a member of neither landscape, so no third switch is recorded after the two for
  // `shop`.
  act(() => now().canvas.requestFocus('team'))
  expect(boards).toEqual(['other', 'other'])
})

test('a field that was asked for is written in as soon as the inspector shows it', async () => {
  const { now } = await openRequests()
  act(() => now().canvas.requestFocus('crm', { field: 'name"]' }))
  expect(now().inspector).toBe('open')
  // Unfolding and focusing happen in separate renders, hence the wait.
  await waitFor(() => expect(document.activeElement?.textContent).toBe('Name'))
})

test('a name is asked for only while its element is selected', async () => {
  const { open, now } = await openRequests()
  act(() => now().canvas.requestRename('crm'))
  expect(now().canvas.renameRequest).toMatchObject({ id: 'crm' })
  // Moving to `shop` drops the request, and returning to `crm` must not bring it back.
  await open.act(({ setSelection }) => setSelection(selectElement('shop')))
  await open.act(({ setSelection }) => setSelection(selectElement('crm')))
  expect(now().canvas.renameRequest).toBeUndefined()
})

test('a line is asked about with its parts, and goes with them in one step', async () => {
  const { open, now } = await openRequests()
  act(() => now().deletes.requestDeleteConnection('line'))
  // `part` refines `line`, which makes one landing. Until an answer is given the history stays
  // empty.
  expect(now().deletes.confirmDelete).toMatchObject({ subject: 'Orders', landings: 1 })
  expect(open.scope.session.history()).toEqual([])
  act(() => now().deletes.confirmDelete?.runWithLandings?.())
  // Both relations are gone with a single history entry, so one undo step covers the line and its
  // part.
  expect(open.scope.session.model.relations).toEqual([])
  expect(open.scope.session.history()).toHaveLength(1)
})

test('one card goes at once', async () => {
  const { open, now } = await openRequests()
  act(() => now().deletes.requestDeleteSelection(selectElement('crm')))
  expect(now().deletes.confirmDelete).toBeUndefined()
  // Five elements less `crm` leaves four.
  expect(open.scope.session.model.elements).toHaveLength(4)
})

// Each row reaches the question by a different condition: the size of the summary, the answer of
// `unitDeletion`, and a refusal because `web` has `shop` as its parent.
test.each([
  { what: 'two cards', ids: ['crm', 'mail'], asks: { summary: { elements: 2 } } },
  { what: 'a unit, with what is inside', ids: ['team'], asks: { units } },
  {
    what: 'an application with components',
    ids: ['shop'],
    asks: { refused: 'dialog.deleteComponentsFirst' },
  },
])('a question comes before $what', async ({ ids, asks }) => {
  const { open, now } = await openRequests()
  act(() => now().deletes.requestDeleteSelection({ ...EMPTY_SELECTION, elementIds: ids }))
  expect(now().deletes.confirmDelete).toMatchObject(asks)
  expect(open.scope.session.history()).toEqual([])
})

test('nothing is asked where the scope is only read', async () => {
  const { open, now } = await openRequests({ readOnly: true })
  // With `crm` selected, `requestDeleteSelected` would otherwise set a delete target, so the check
  // below covers that path too.
  await open.act(({ setSelection }) => setSelection(selectElement('crm')))
  act(() => {
    now().deletes.requestDeleteConnection('line')
    now().deletes.requestDeleteSelection({ ...EMPTY_SELECTION, elementIds: ['crm', 'mail'] })
    now().deletes.requestDeleteSelected()
  })
  expect(now().deletes).toMatchObject({ confirmDelete: undefined, deleteTarget: undefined })
})
