/*
 * Checks what a double click opens, how unsaved writing holds back a change of selection, and how
 * the editor publishes its handle. The double click cases call plain functions on one small model.
 * The other two render a hook and follow its state through several steps, where each step depends
 * on the one before.
 */
import { act, renderHook } from '@testing-library/react'
import { useState } from 'react'
import { expect, test, vi } from 'vitest'

import { useDraftSurface } from '#renderer/kit/drafts/DraftArea.tsx'
import { endDraft, holdDraft } from '#renderer/kit/drafts/heldDrafts.ts'
import { answerLeave, leaveAsked } from '#renderer/kit/drafts/leaveWithDrafts.ts'
import type { StoredDiagram } from '#renderer/model/kinds/diagram.ts'
import type { StoredModel } from '#renderer/model/kinds/workingModel.ts'

import { selectElement } from '../edits/boardSelection.ts'
import { doubleClickTarget, lineDoubleClickTarget } from './doubleClicks.ts'
import { type EditorHandle, useEditorHandle } from './editorHandle.ts'
import { usePanelDrafts } from './panelDrafts.ts'

const landscape = { id: 'landscape', kind: 'layer7' } as StoredDiagram
/**
 * Holds only the fields that the lookups read, hence the cast. `crm` has a container board and a
 * drawing, `shared` has a `ref`, and `plain` has none of these.
 */
const model = {
  elements: [
    { id: 'crm', kind: 'application' },
    { id: 'shared', kind: 'application', ref: 'elsewhere' },
    { id: 'plain', kind: 'application' },
    { id: 'agent', kind: 'actor' },
    { id: 'cloud', kind: 'platform' },
  ],
  relations: [
    { id: 'line', type: 'flow', sourceId: 'crm', targetId: 'plain' },
    { id: 'landing', type: 'flow', sourceId: 'web', targetId: 'plain', refines: 'line' },
  ],
  diagrams: [
    landscape,
    { id: 'inside', kind: 'container', applicationElementId: 'crm' },
    { id: 'sketch', kind: 'drawing', name: 'Sketch', elementId: 'crm' },
  ],
} as unknown as StoredModel
const drawings = [{ id: 'sketch', name: 'Sketch' }]

// `crm` has both a board and a drawing: the board decides the kind and the drawing comes along.
// `plain` finds nothing to open, and `gone` is not in the model.
test.each([
  { card: 'crm', opens: { kind: 'container', diagramId: 'inside', drawings } },
  { card: 'shared', opens: { kind: 'owner', show: expect.any(Function) } },
  { card: 'plain', opens: undefined },
  { card: 'agent', opens: { kind: 'documentation' } },
  { card: 'cloud', opens: { kind: 'platformReport', platformId: 'cloud' } },
  { card: 'gone', opens: undefined },
])('a double click on $card opens $opens.kind', ({ card, opens }) => {
  expect(doubleClickTarget(model, card, (id) => (id === 'shared' ? () => {} : undefined))).toEqual(opens)
})

test('a double click on a line opens the inside of an end that has one, with what lands there', () => {
  const opened = { diagramId: 'inside', select: ['landing'] }
  // The target `plain` has no container board, so the lookup falls back to the source `crm` and
  // finds `inside`. `landing` is selected because it refines `line`.
  expect(lineDoubleClickTarget(model, landscape, 'line')).toEqual(opened)
  // The second diagram is a container, and only a `layer7` diagram leads inside from a line.
  expect(lineDoubleClickTarget(model, model.diagrams[1]!, 'line')).toBeUndefined()
})

test('selecting something else asks about what is being written, and staying selects the same again', () => {
  const { result } = renderHook(() => {
    const [selection, setSelection] = useState(selectElement('crm'))
    return { selection, ...usePanelDrafts({ selection, setSelection, surface: useDraftSurface() }) }
  })
  const before = result.current.selection
  // Without a held draft there would be nothing to ask about.
  const draft = holdDraft(result.current.surface)
  act(() => result.current.choose(selectElement('plain')))
  expect([leaveAsked(), result.current.selection]).toEqual([true, before])

  act(() => answerLeave(false))
  expect(result.current.selection).toEqual(before)
  // Staying sets a copy of the selection: equal in content, but a new object, which is what makes
  // the canvas show it again.
  expect(result.current.selection).not.toBe(before)

  // The same choice can be asked again because the earlier answer cleared the remembered one;
  // otherwise this call would return without asking.
  act(() => result.current.choose(selectElement('plain')))
  act(() => answerLeave(true))
  expect(result.current.selection).toEqual(selectElement('plain'))
  endDraft(draft)
})

test('while a layout runs the editor refuses another, and when it goes so does its handle', async () => {
  const tidy = vi.fn()
  let handle: EditorHandle | undefined
  // Built outside the hook callback so that `onHandle` keeps its identity over renders; a new
  // function each time would publish the handle again.
  const editor = { activeDiagramId: 'landscape', tidy, onHandle: (next?: EditorHandle) => (handle = next) }
  const { rerender, unmount } = renderHook((busy: boolean) => useEditorHandle({ ...editor, busy } as never), {
    initialProps: true,
  })
  // The refusal arrives as a rejected promise, not a synchronous throw, because the wrapper is
  // async.
  await expect(handle?.tidy()).rejects.toMatchObject({ name: 'EditorRefused', reason: 'busy' })
  expect(tidy).not.toHaveBeenCalled()
  rerender(false)
  await handle?.tidy()
  expect(tidy).toHaveBeenCalledOnce()
  unmount()
  // The cleanup of the effect reports undefined.
  expect(handle).toBeUndefined()
})
