/*
 * Drives a mounted editor against a session to pin down how gestures, layout results, undo and
 * selection play together. Calls go through the editor's actions, mostly inside act, and the
 * outcome is read from the session's model and history and from the editor's selection and token.
 * The tests share one constant model, and each opens an editor of its own.
 */
import { expect, test } from 'vitest'

import { endDraft, holdDraft } from '#renderer/kit/drafts/heldDrafts.ts'
import { answerLeave } from '#renderer/kit/drafts/leaveWithDrafts.ts'

import { element, flow, landscape } from '../../../../test/drivers/openBoard.ts'
import { openEditor } from '../../../../test/drivers/openEditor.tsx'
import { EMPTY_SELECTION, selectConnection, selectElement } from '../edits/boardSelection.ts'

const model = {
  elements: [element('crm', 'application'), element('shop', 'application')],
  relations: [flow('line', 'crm', 'shop')],
  diagrams: [
    landscape('board', {
      members: [{ id: 'crm' }, { id: 'shop' }],
      geometry: {
        nodes: [
          { id: 'crm', x: 300, y: 200 },
          { id: 'shop', x: 700, y: 200 },
        ],
      },
    }),
    landscape('other'),
  ],
}
const to = (x: number) => [{ id: 'crm', x, y: 200 }]
const placed = (x: number) => ({ placements: [{ id: 'crm', x, y: 200 }] })

test('each gesture is a step of its own, and the pass that follows it joins it while it is the newest', async () => {
  const open = await openEditor({ model, board: 'board' })
  const { act, scope } = open
  const before = scope.session.model

  await act(({ actions }) => {
    actions.movePlacements(to(310))
    // The screen has not drawn the first move yet.
    const run = actions.beginRun()
    // beginRun reads the board from the session and not from the last render, so the run already
    // starts at 310 and not at 300.
    expect(run.board?.geometry?.nodes[0]?.x).toBe(310)
    actions.applyTidyResult(run, placed(320), 'step-1')
  })
  expect(scope.session.history()).toHaveLength(1)

  await act(({ actions }) => {
    actions.connect('crm', 'shop')
    actions.applyTidyResult(actions.beginRun(), placed(330), 'step-1')
  })
  // The move and its pass share step-1. The line took step-2, so a pass that asks for step-1 no
  // longer finds it newest and gets step-3, which makes three steps.
  expect(scope.session.history()).toHaveLength(3)

  for (let steps = 3; steps > 0; steps--) scope.undo()
  expect(scope.session.model).toEqual(before)
})

test('what an edit makes takes the place of the words in the inspector only once the person says so', async () => {
  const open = await openEditor({ model, board: 'board' })
  const draft = holdDraft(open.editor.surface)
  await open.act(({ setSelection }) => setSelection(selectElement('crm')))
  // The line is drawn in both rounds, because make sends the edit before it asks about the
  // selection. Only the second answer lets the new line be selected.
  for (const leaves of [false, true]) {
    await open.act(({ actions }) => actions.connect('shop', 'crm'))
    expect(open.editor.selection).toEqual(selectElement('crm'))
    await open.act(() => answerLeave(leaves))
    expect(open.editor.selection.connectionIds).toHaveLength(leaves ? 1 : 0)
  }
  endDraft(draft)
})

test('an element is deleted with the words that are being written about it only once the person says so', async () => {
  const open = await openEditor({ model, board: 'board' })
  const draft = holdDraft(open.editor.surface)
  await open.act(({ setSelection }) => setSelection(selectElement('crm')))
  const isThere = () => open.scope.session.model.elements.some(({ id }) => id === 'crm')
  for (const leaves of [false, true]) {
    await open.act(({ actions }) => actions.deleteSelection(selectElement('crm')))
    // Unlike drawing a line, deleting waits as a whole: deleteSelection runs inside leaveWords, so
    // no command is sent before the answer.
    expect(isThere()).toBe(true)
    await open.act(() => answerLeave(leaves))
    expect(isThere()).toBe(!leaves)
  }
  endDraft(draft)
})

test('a change that is refused or changes nothing leaves no step and no trace', async () => {
  const open = await openEditor({ model, board: 'board' })
  const { act, scope } = open
  // Landed means that the session did not refuse. The model came back unchanged, so the answer is
  // true although no step was made.
  expect(await act(({ actions }) => actions.updateElement('crm', { name: 'crm' }))).toBe(true)
  expect(await act(({ actions }) => actions.updateElement('crm', { ratings: { cost: 9 } }))).toBe(false)
  expect(await act(({ actions }) => actions.updateElement('gone', { name: 'Gone' }))).toBe(false)
  expect(await act(({ actions }) => actions.resetEdgeRoute('line'))).toBeUndefined()
  expect(scope.session.history()).toEqual([])
  // A try may count a token as given before it is dispatched, but the current one is set only
  // after the model has changed, so it is still empty.
  expect(open.editor).toMatchObject({ geometryVersion: 0, commitToken: '' })
})

test('a pass that ends after an undo does not bring back what was undone, and stays on its board', async () => {
  const open = await openEditor({ model, board: 'board' })
  const { act, scope } = open
  await act(({ actions }) => actions.movePlacements(to(310)))
  const run = open.editor.actions.beginRun()
  const token = open.editor.commitToken
  scope.undo()
  // The run was begun at 0 turns and the undo made it 1. As the result asks to join a step, it
  // counts as late and is dropped, which leaves the redo in place.
  await act(({ actions }) => actions.applyTidyResult(run, placed(400), token))
  expect(scope.session.canRedo).toBe(true)

  const next = open.editor.actions.beginRun()
  await open.openBoard('other')
  // Without a token to amend, the turns are not compared. The board is looked up by the id held in
  // the run, so the result lands on it although another board is open now.
  await act(({ actions }) => actions.applyTidyResult(next, placed(400)))
  const [board, other] = scope.session.model.diagrams
  expect(board?.geometry?.nodes[0]?.x).toBe(400)
  expect(other?.members).toEqual([])
})

test('what a board is coloured by or shown with is not undone, and its days are undone at once', async () => {
  const open = await openEditor({ model, board: 'board' })
  const { act, scope } = open
  await act(({ actions }) => {
    actions.setAutoRoute(false)
    actions.setAutoRoute(true)
    actions.setColourBy('platform')
    actions.setAsOf('2025-01-01')
    actions.setAsOf('2025-01-02')
  })
  // Of the five changes, the two days fold into one step and the other three leave none.
  expect(scope.session.history()).toHaveLength(1)
  scope.undo()
  expect(scope.session.model.diagrams[0]).toMatchObject({ autoRoute: true, colourBy: 'platform' })
  expect(scope.session.model.diagrams[0]?.asOf).toBeUndefined()
})

test('the selection follows what becomes of its records', async () => {
  const open = await openEditor({ model, board: 'board' })
  const { act, scope } = open
  await act(({ setSelection }) => setSelection({ ...selectElement('crm'), connectionIds: ['line'] }))
  // With a line selected beside it there is no single selected element; once the line is deleted
  // below, crm becomes that element.
  expect(open.editor.selectedElement).toBeUndefined()

  scope.dispatch({ type: 'relation.delete', id: 'line' })
  expect(open.editor.selectedElement?.id).toBe('crm')

  await scope.act(() => {
    scope.session.steps.renamed({ crm: 'crm-2' })
    scope.session.dispatch({ type: 'element.create', element: element('crm-2', 'application') })
  })
  expect(open.editor.selectedElement?.id).toBe('crm-2')

  const line = await act(({ actions }) => actions.connect('crm', 'shop', { sourceSide: 'top' }))
  expect(open.editor.selection).toEqual(selectConnection(line!))
  await act(({ actions }) => actions.removeFromDiagram(['crm', 'shop']))
  expect(open.editor.selection).toEqual(EMPTY_SELECTION)
  // The deleted line, the created element, the new line and the removed cards make four steps; the
  // rename and the selecting add none.
  expect(scope.session.history()).toHaveLength(4)
})

test('nothing is changed where the scope is only read', async () => {
  const open = await openEditor({ model, board: 'board', readOnly: true })
  const { act, scope } = open
  const before = scope.session.model
  await act(({ actions, setSelection }) => {
    setSelection(selectElement('crm'))
    actions.movePlacements(to(310))
    actions.deleteSelection(selectElement('crm'))
    expect(actions.connect('crm', 'shop')).toBeUndefined()
  })
  // Selecting does not look at readOnly, so it still works while send turns the edits away.
  expect(open.editor.selection).toEqual(selectElement('crm'))
  // This compares identity: send returns before it dispatches, so not even an equal copy has
  // replaced the model.
  expect(scope.session.model).toBe(before)
  expect(open.editor.commitToken).toBe('')
})
