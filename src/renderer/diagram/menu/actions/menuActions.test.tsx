/*
 * Runs menu actions through dispatchMenuAction against a real editor and checks the model that
 * results. openMenuOn opens a board and returns pick, which builds a host from the editor's
 * current state for each call, along with readers that look at the model afresh. Several tests
 * depend on the order of their picks, since each one starts from what the last has left. Undo is
 * used to check how many steps an action takes.
 */
import { expect, test, vi } from 'vitest'

import { routeFor } from '#renderer/model/kinds/boardRoutes.ts'
import type { StoredDiagram } from '#renderer/model/kinds/diagram.ts'
import { placedNode } from '#renderer/model/kinds/placements.ts'
import type { StoredModel } from '#renderer/model/kinds/workingModel.ts'
import { DEFAULT_TRANSLATE } from '#shared/words/translate.ts'
import { element, flow, landscape } from '#test/drivers/openBoard.ts'
import { openEditor } from '#test/drivers/openEditor.tsx'

import { EMPTY_SELECTION, selectElement } from '../../editor/boardSelection.ts'
import type { ClipboardPayload } from '../../editor/editorActions.ts'
import type { CanvasMenuHost, CanvasMenuItem, MenuArgs } from '../canvasMenu.ts'
import type { CanvasMenuTarget } from '../canvasMenuContext.ts'
import { dispatchMenuAction } from './dispatchMenuAction.ts'

const CRM: CanvasMenuTarget = { kind: 'node', elementId: 'crm' }
const LINE: CanvasMenuTarget = { kind: 'edge', connectionId: 'line' }
/**
 * Serves as the screen point and as the point on the board, so a pasted card or a new bend is
 * expected at exactly these numbers.
 */
const AT = { x: 700, y: 340 }

/** A board with two applications and a line between them, of which one stands in a group. */
const board = (more: Partial<StoredDiagram> = {}): StoredDiagram =>
  landscape('map', {
    members: [{ id: 'crm' }, { id: 'billing', group: 'sales' }],
    groups: [{ id: 'sales', name: 'Sales' }],
    ...more,
    geometry: {
      nodes: [
        { id: 'crm', x: 400, y: 300 },
        { id: 'billing', x: 900, y: 300 },
      ],
      groups: [{ id: 'sales', x: 800, y: 250, width: 500, height: 400 }],
      ...more.geometry,
    },
  })

/**
 * The model argument is laid over the default one key by key: a test that gives elements or
 * diagrams replaces the whole list.
 */
async function openMenuOn(diagram = board(), model: Partial<StoredModel> = {}) {
  const opened = await openEditor({
    board: 'map',
    model: {
      elements: [element('crm', 'application'), element('billing', 'application')],
      relations: [flow('line', 'crm', 'billing')],
      diagrams: [diagram],
      ...model,
    },
  })
  // Both refs are made once per opened board and not per pick, so that what one pick copies is
  // there for the next to paste.
  const clipboardRef = { current: undefined as ClipboardPayload | undefined }
  const pasteCountRef = { current: 0 }
  const requestDeleteSelection = vi.fn<() => void>()
  // The board under test must be the first diagram, also when a test passes several.
  const now = () => opened.editor.model.diagrams[0]!
  return {
    requestDeleteSelection,
    pasteCountRef,
    model: () => opened.editor.model,
    // These are functions and not values: a test that destructures them still sees the state after
    // its latest pick.
    line: () => opened.editor.model.relations[0]!,
    route: () => routeFor(now(), 'line'),
    card: (id: string) => placedNode(now(), id),
    undo: opened.scope.undo,
    pick: (
      target: CanvasMenuTarget,
      action: string,
      args: MenuArgs = {},
      more: Partial<CanvasMenuHost & CanvasMenuItem> = {},
    ) =>
      opened.act(({ model: held, actions, selection, setSelection }) => {
        // Just a part of a host, cast to the whole below. Optional calls such as intercept are
        // absent and thus skipped unless a test brings them in through more, which is spread last
        // and can also replace what stands here.
        const host: Partial<CanvasMenuHost> = {
          model: held,
          diagram: now(),
          actions,
          selection,
          setSelection,
          translate: DEFAULT_TRANSLATE,
          nodeBounds: [],
          clipboardRef,
          pasteCountRef,
          requestDeleteSelection,
          ...more,
        }
        const item = { id: action, label: action, action, args, disabled: more.disabled ?? false }
        dispatchMenuAction(item, { target, screen: AT, flowPosition: AT }, host as CanvasMenuHost)
      }),
  }
}

/**
 * The side and the source stand with the line, the bends and the label with the geometry. The
 * tests read both through routeFor as one route.
 */
const bent = board({
  lines: [{ relationId: 'line', sourceSide: 'top', source: 'manual' }],
  geometry: {
    nodes: board().geometry!.nodes,
    routes: [
      {
        relationId: 'line',
        waypoints: [
          { x: 650, y: 100 },
          { x: 700, y: 200 },
        ],
        labelPosition: { x: 10, y: 20 },
      },
    ],
  },
})

test('a line is turned round with its bends and sides on every board, as one step', async () => {
  const other = { ...bent, id: 'other' }
  const { pick, line, route, undo, model } = await openMenuOn(bent, { diagrams: [bent, other] })
  await pick(LINE, 'set-direction', { direction: 'reverse' })
  expect(line()).toMatchObject({ sourceId: 'billing', targetId: 'crm' })
  // The bends run from the beginning of the line to its end, so 650, 700 must become 700, 650 once
  // the ends have changed places. The side at the old source, top, likewise moves to the target.
  expect(route()?.waypoints.map(({ x }) => x)).toEqual([700, 650])
  expect([route()?.sourceSide, route()?.targetSide]).toEqual([undefined, 'top'])
  // The second board shows the same relation with the same bends, so its route must have turned as
  // well.
  expect(routeFor(model().diagrams[1]!, 'line')).toEqual(route())

  // Two turns make two steps. The first undo takes back the second turn alone and leaves billing
  // as the source; the next one restores crm together with the first bend at 650, which shows that
  // ends and bends share a step.
  await pick(LINE, 'set-direction', { direction: 'reverse' })
  undo()
  expect(line().sourceId).toBe('billing')
  undo()
  expect([line().sourceId, route()?.waypoints[0]?.x]).toEqual(['crm', 650])
})

test('a label goes back to its own place, and the bends of its line stay', async () => {
  const { pick, route, undo } = await openMenuOn(bent)
  await pick(LINE, 'reset-label-position')
  // The label position is gone, but both bends remain; a reset that dropped the whole route would
  // fail here.
  expect([route()?.labelPosition, route()?.waypoints.length]).toEqual([undefined, 2])
  undo()
  expect(route()?.labelPosition).toEqual({ x: 10, y: 20 })
})

test('a bend is added where the menu was opened, and a line is pinned and let go', async () => {
  const { pick, route } = await openMenuOn()
  await pick(LINE, 'add-bend')
  expect(route()?.waypoints).toEqual([AT])
  // Index 0 is the one bend just added. Without it the route holds nothing worth keeping, so no
  // route is expected at all, not one with an empty list.
  await pick({ kind: 'edgeHandle', connectionId: 'line', index: 0 }, 'remove-bend')
  expect(route()).toBeUndefined()
  await pick(LINE, 'pin-route')
  expect(route()).toMatchObject({ source: 'manual', pinned: true })
  // The same action again: it now finds a manual route and lets it go.
  await pick(LINE, 'pin-route')
  expect(route()?.pinned).toBeUndefined()
})

test('a card that is put into a group moves there, unless it stands there already', async () => {
  const { pick, card } = await openMenuOn()
  await pick(CRM, 'set-domain-group', { group: 'sales' })
  // The group begins at 800, 250, so the card lands 24 inside its left edge and 182 below its top.
  expect(card('crm')).toMatchObject({ group: 'sales', x: 824, y: 432 })

  // Without a group the card leaves the one it is in but keeps its place. That place, 824, 432,
  // still lies within the group's area, so joining again must not move it.
  await pick(CRM, 'set-domain-group')
  expect(card('crm')).toEqual({ id: 'crm', zone: 'landscape', x: 824, y: 432 })
  await pick(CRM, 'set-domain-group', { group: 'sales' })
  expect(card('crm')).toMatchObject({ group: 'sales', x: 824, y: 432 })
})

test('a card moves to a free place of another band, also where the board says that it lies beyond', async () => {
  const { pick, card } = await openMenuOn()
  const before = card('crm')
  // The card stands in this zone already, so picking it must change nothing.
  await pick(CRM, 'move-to-zone', { zone: 'landscape' })
  expect(card('crm')).toEqual(before)
  // resolveDrop answers with the old zone and a group, as a board might for the place that was
  // found. The zone picked in the menu must win, and the card must not end up in that group.
  await pick(
    CRM,
    'move-to-zone',
    { zone: 'actors' },
    { resolveDrop: () => ({ zone: 'landscape', group: 'sales' }) },
  )
  expect(card('crm')).toMatchObject({ zone: 'actors' })
  expect(card('crm')?.group).toBeUndefined()
})

test('pasting from the menu lands at the same place every time', async () => {
  const { pick, card, model, pasteCountRef } = await openMenuOn()
  await pick(CRM, 'copy')
  await pick({ kind: 'pane' }, 'paste-here')
  await pick({ kind: 'pane' }, 'paste-here')
  // The first two elements are the board's own, and what follows are the copies. Both are expected
  // exactly at AT, without the second being shifted.
  const copies = model().elements.slice(2)
  expect(copies.map(({ id }) => card(id))).toEqual(
    copies.map(({ id }) => expect.objectContaining({ id, ...AT })),
  )
  // Pasting at a point must leave the count of pastes alone.
  expect(pasteCountRef.current).toBe(0)
})

test('cutting leaves alone what is not on the board, and asks where an application would leave its inside', async () => {
  // The component has crm as its parent, so cutting crm would leave it without one.
  const inside = element('api', 'component', { parentId: 'crm' })
  const elements = [element('crm', 'application'), element('elsewhere', 'application'), inside]
  // The default line ends at billing, which is not among these elements, so the relations are
  // emptied too.
  const { pick, model, requestDeleteSelection } = await openMenuOn(board(), { elements, relations: [] })
  await pick({ kind: 'node', elementId: 'elsewhere' }, 'cut')
  expect(requestDeleteSelection).not.toHaveBeenCalled()
  await pick(CRM, 'cut')
  expect(requestDeleteSelection).toHaveBeenCalledWith(selectElement('crm'))
  // Cutting crm has only asked: all three elements are still in the model.
  expect(model().elements).toHaveLength(3)
})

test('a lifecycle set over a selection leaves out what another scope defines', async () => {
  // The ref marks billing as defined elsewhere. It is picked together with crm, but its lifecycle
  // must stay live while crm becomes retired.
  const elements = [element('crm', 'application'), element('billing', 'application', { ref: 'finance' })]
  const { pick, model } = await openMenuOn(board(), { elements })
  const both = { kind: 'selection', elementIds: ['crm', 'billing'] } as const
  await pick(both, 'set-lifecycle', { lifecycle: 'retired' })
  expect(model().elements.map(({ lifecycle }) => lifecycle)).toEqual(['retired', 'live'])
})

// Both cases end in the first check of dispatchMenuAction: one through the item, the other through
// the host.
test.each([
  { item: 'may not act', more: { disabled: true } },
  { item: 'is answered by the screen', more: { intercept: () => true } },
])('an item that $item runs no action', async ({ more }) => {
  const { pick, card } = await openMenuOn()
  // This action would take the card off the board, so finding the card afterwards shows that it
  // did not run.
  await pick(CRM, 'remove-from-diagram', {}, more)
  expect(card('crm')).toBeDefined()
})

test('the cards of a group are selected by its menu', async () => {
  const { pick } = await openMenuOn()
  const setSelection = vi.fn<() => void>()
  // The mock replaces the editor's own setSelection, so the selection is checked as it is handed
  // over. Of the two cards only billing stands in the group.
  await pick({ kind: 'group', groupId: 'sales' }, 'select-members', {}, { setSelection })
  expect(setSelection).toHaveBeenCalledWith({ ...EMPTY_SELECTION, elementIds: ['billing'] })
})
