/*
 * Tests the menus of a board by building their rows for a target and calling `onSelect` on the one
 * picked by its label, without drawing the menu. `openMenuOn` opens an editor on a small board and
 * returns readers for the model, the kept diagram and the session, through which the tests see
 * what a pick has changed. Rows are built anew for every pick, so later picks in a test depend on
 * what earlier ones did. The last test goes through the drawn card and menu instead.
 */
import { fireEvent, screen } from '@testing-library/react'
import { userEvent } from '@testing-library/user-event'
import { expect, test, vi } from 'vitest'

import type { MenuAct, MenuEntry } from '#renderer/kit/surfaces/menuEntries.ts'
import { routeFor } from '#renderer/model/kinds/boardRoutes.ts'
import type { StoredDiagram } from '#renderer/model/kinds/diagram.ts'
import { placedNode } from '#renderer/model/kinds/placements.ts'
import type { StoredModel } from '#renderer/model/kinds/workingModel.ts'
import { DEFAULT_TRANSLATE } from '#shared/words/translate.ts'
import { element, flow, landscape } from '#test/drivers/openBoard.ts'
import { openBoardEditor } from '#test/drivers/openEditor.tsx'

import type { EditorProps } from '../editorShell/editorParts.ts'
import { EMPTY_SELECTION, selectElement } from '../edits/boardSelection.ts'
import type { BoardMenu } from './boardMenu.ts'
import type { CanvasMenuTarget } from './canvasMenuContext.ts'
import { menuItemsFor } from './items/menuItemsFor.ts'

const CRM: CanvasMenuTarget = { kind: 'node', elementId: 'crm' }
const LINE: CanvasMenuTarget = { kind: 'edge', connectionId: 'line' }
const BOTH: CanvasMenuTarget = { kind: 'selection', elementIds: ['crm', 'billing'] }
const GROUP: CanvasMenuTarget = { kind: 'group', groupId: 'sales' }
const PANE: CanvasMenuTarget = { kind: 'pane' }
/**
 * Serves as both the screen point and the board point of every menu built here, so whatever is
 * added or pasted there must have exactly these coordinates.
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
 * The line from crm to billing with two bends, a fixed side at its source and a label moved by
 * hand. Its `geometry` is merged over the default one in `board`, so the frame of the group stays
 * although only nodes and routes are given.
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

/**
 * `on` is the board to open, and `model` replaces whole lists of the default model.
 * `model.diagrams` therefore wins over `on`, and a test that passes it must include the board
 * `map` itself.
 */
interface MenuOn {
  readonly on?: StoredDiagram
  readonly model?: Partial<StoredModel>
  readonly readOnly?: boolean
  readonly over?: Partial<EditorProps>
}

async function openMenuOn({ on = board(), model, ...more }: MenuOn = {}) {
  const opened = await openBoardEditor({
    board: 'map',
    model: {
      elements: [element('crm', 'application'), element('billing', 'application')],
      relations: [flow('line', 'crm', 'billing')],
      diagrams: [on],
      ...model,
    },
    ...more,
  })
  // The doors do nothing, but they have to be there: without them the menu of a group has no items
  // at all.
  const groups = { colour: () => {}, rename: () => {}, tidy: () => {} }
  // Builds the rows from `opened.editor` as it is at the moment of the call, so refusals and
  // checked choices follow earlier picks.
  const rowsOf = (target: CanvasMenuTarget): readonly MenuEntry[] => {
    const menu: BoardMenu = {
      editor: opened.editor,
      groups,
      t: DEFAULT_TRANSLATE,
      language: 'en',
      editLabel: () => {},
      fitView: () => {},
      pickIcon: () => {},
      startConnection: () => {},
    }
    return menuItemsFor(target, menu, { screen: AT, position: AT })
  }
  // Follows a path of labels down through submenus. For `'Direction', 'The other way round'` it
  // finds the first label, then searches that entry's `items` for the second. An unknown label
  // throws, so a misspelt or absent row fails the test by name.
  const row = (entries: readonly MenuEntry[], [name, ...below]: readonly string[]): MenuEntry => {
    const entry = entries.find((each) => 'label' in each && each.label === name)
    if (!entry) throw new Error(`there is no ${name}`)
    return below.length > 0 && 'items' in entry ? row(entry.items, below) : entry
  }
  return {
    scope: opened.scope,
    // These are functions rather than values, so that each call reads the editor after the latest
    // change and not the one first opened.
    editor: () => opened.editor,
    model: () => opened.editor.state.model,
    line: () => opened.editor.state.model.relations[0]!,
    route: () => routeFor(opened.editor.kept, 'line'),
    card: (id: string) => placedNode(opened.editor.kept, id),
    // Entries without a label, such as dividing lines, are left out.
    names: (target: CanvasMenuTarget) =>
      rowsOf(target).flatMap((entry) => ('label' in entry ? [entry.label as string] : [])),
    row: (target: CanvasMenuTarget, ...names: readonly string[]) => row(rowsOf(target), names),
    // The row is looked up inside `act`, and its `onSelect` is called without regard to `refused`.
    // Whether a row is refused has to be tested through `row`.
    pick: (target: CanvasMenuTarget, ...names: readonly string[]) =>
      opened.act(() => (row(rowsOf(target), names) as MenuAct).onSelect()),
  }
}

// Turning the line swaps its ends and must carry the route along: bends at x 650 and 700 are then
// met as 700 and 650, and the side fixed at the source becomes that of the target. The second
// board shows the same line, so its route has to change too.
test('a line is turned round with its bends and sides on every board, as one step', async () => {
  const { pick, line, route, scope, model } = await openMenuOn({
    on: bent,
    model: { diagrams: [bent, { ...bent, id: 'other' }] },
  })
  await pick(LINE, 'Direction', 'The other way round')
  expect(line()).toMatchObject({ sourceId: 'billing', targetId: 'crm' })
  expect(route()?.waypoints.map(({ x }) => x)).toEqual([700, 650])
  expect([route()?.sourceSide, route()?.targetSide]).toEqual([undefined, 'top'])
  expect(routeFor(model().diagrams[1]!, 'line')).toEqual(route())

  await pick(LINE, 'Direction', 'The other way round')
  // Two turns were made, so one undo leaves the line turned once, with billing as its source. The
  // second brings back crm and the first bend at 650, which shows that ends and routes go back
  // together.
  scope.undo()
  expect(line().sourceId).toBe('billing')
  scope.undo()
  expect([line().sourceId, route()?.waypoints[0]?.x]).toEqual(['crm', 650])
})

// Only `labelPosition` is dropped from the route. Both waypoints remain, and undo restores the
// stored position.
test('a label goes back to its own place, and the bends of its line stay', async () => {
  const { pick, route, scope } = await openMenuOn({ on: bent })
  await pick(LINE, 'Let the label find its place')
  expect([route()?.labelPosition, route()?.waypoints.length]).toEqual([undefined, 2])
  scope.undo()
  expect(route()?.labelPosition).toEqual({ x: 10, y: 20 })
})

test('a bend is added where the menu was opened, and a line is pinned and let go', async () => {
  const { pick, route } = await openMenuOn()
  await pick(LINE, 'Add a bend')
  expect(route()?.waypoints).toEqual([AT])
  // The bend just added is the only one, at index 0. Removing it leaves nothing worth storing, so
  // the whole route entry disappears rather than staying with an empty list.
  await pick({ kind: 'edgeHandle', connectionId: 'line', index: 0 }, 'Remove this bend')
  expect(route()).toBeUndefined()
  // Pinning a line that has no stored route creates one marked `manual`, and letting go takes away
  // the pin.
  await pick(LINE, 'Keep this route')
  expect(route()).toMatchObject({ source: 'manual', pinned: true })
  await pick(LINE, 'Let go of this route')
  expect(route()?.pinned).toBeUndefined()
})

test('a card that is put into a group moves there, unless it stands there already', async () => {
  const { pick, card } = await openMenuOn()
  await pick(CRM, 'Domain group', 'Sales')
  // The card stood at 400, 300, outside the frame that spans 800 to 1300 across and 250 to 650
  // down. It is moved to 824, 496, which lies within it.
  expect(card('crm')).toMatchObject({ group: 'sales', x: 824, y: 496 })

  // Leaving the group clears only the membership, and the card keeps its place. When it is put
  // back it already stands inside the frame, so it must not move again.
  await pick(CRM, 'Domain group', 'None')
  expect(card('crm')).toEqual({ id: 'crm', zone: 'landscape', x: 824, y: 496 })
  await pick(CRM, 'Domain group', 'Sales')
  expect(card('crm')).toMatchObject({ group: 'sales', x: 824, y: 496 })
})

test('a card moves to another band, also where that is full and its place lies beyond', async () => {
  // Ten cards, 160 apart, fill the band from x 28 to x 1468, so the card that joins them finds no
  // gap in that row.
  const people = Array.from({ length: 10 }, (_, at) => ({ id: `person-${at}`, x: 28 + at * 160, y: 40 }))
  const { pick, card } = await openMenuOn({
    on: board({
      members: [{ id: 'crm' }, ...people.map(({ id }) => ({ id, zone: 'actors' as const }))],
      geometry: { nodes: [...board().geometry!.nodes, ...people] },
    }),
    model: { elements: [element('crm', 'application'), ...people.map(({ id }) => element(id, 'actor'))] },
  })
  const before = card('crm')
  await pick(CRM, 'Move to', 'Landscape')
  // Choosing the band in which the card already stands must leave its placement as it was.
  expect(card('crm')).toEqual(before)
  await pick(CRM, 'Move to', 'People')
  expect(card('crm')).toMatchObject({ zone: 'actors' })
  expect(card('crm')?.group).toBeUndefined()
})

test('pasting from the menu lands at the same place every time', async () => {
  const { pick, card, model, editor } = await openMenuOn()
  await pick(CRM, 'Copy')
  await pick(PANE, 'Paste here')
  await pick(PANE, 'Paste here')
  // The first two elements are crm and billing, so what follows them are the two pasted copies.
  const copies = model().elements.slice(2)
  expect(copies.map(({ id }) => card(id))).toEqual(
    copies.map(({ id }) => expect.objectContaining({ id, ...AT })),
  )
  // Both copies land exactly at the opening point, and the counter of pastes stays at 0, so the
  // second is not shifted against the first.
  expect(editor().pasteCountRef.current).toBe(0)
})

// `elsewhere` is in the model but has no card here, so cutting it asks nothing. `crm` has the
// component `api` inside it, so its cut ends in a refusal and all three elements remain.
test('cutting leaves alone what is not on the board, and asks where an application would leave its inside', async () => {
  const inside = element('api', 'component', { parentId: 'crm' })
  const elements = [element('crm', 'application'), element('elsewhere', 'application'), inside]
  const { pick, model, editor } = await openMenuOn({ model: { elements, relations: [] } })
  await pick({ kind: 'node', elementId: 'elsewhere' }, 'Cut')
  expect(editor().deletes.confirmDelete).toBeUndefined()
  await pick(CRM, 'Cut')
  expect(editor().deletes.confirmDelete).toMatchObject({ refused: 'dialog.deleteComponentsFirst' })
  expect(model().elements).toHaveLength(3)
})

// `ref` makes billing an element that another scope defines. The selection holds both cards, yet
// only crm is retired and billing stays live.
test('a lifecycle set over a selection leaves out what another scope defines', async () => {
  const elements = [element('crm', 'application'), element('billing', 'application', { ref: 'finance' })]
  const { pick, model } = await openMenuOn({ model: { elements } })
  await pick(BOTH, 'Lifecycle', 'Retired')
  expect(model().elements.map(({ lifecycle }) => lifecycle)).toEqual(['retired', 'live'])
})

test('the cards of a group are selected by its menu', async () => {
  const { pick, editor } = await openMenuOn()
  await pick(GROUP, 'Select its cards')
  expect(editor().state.selection).toEqual({ ...EMPTY_SELECTION, elementIds: ['billing'] })
})

// Read-only boards keep just the two rows of the pane that change nothing in the model. The other
// targets get no rows here, since neither card has anything behind it to open.
test.each([
  { of: 'a card', target: CRM, names: [] },
  { of: 'a line', target: LINE, names: [] },
  { of: 'the board', target: PANE, names: ['Select all', 'Show the whole board'] },
  { of: 'a selection', target: BOTH, names: [] },
  { of: 'a group', target: GROUP, names: [] },
])('on a read-only board the menu of $of offers $names', async ({ target, names }) => {
  const menu = await openMenuOn({ readOnly: true })
  expect(menu.names(target)).toEqual(names)
})

test.each([
  { card: 'in the landscape', has: ['Domain group', 'Rename', 'Move to'] },
  {
    card: 'in the band of people',
    on: board({ members: [{ id: 'crm', zone: 'actors' }] }),
    lacks: ['Domain group'],
  },
  { card: 'on a board without groups', on: board({ groups: [] }), lacks: ['Domain group'] },
  {
    card: 'on the board of an application',
    on: { ...board(), kind: 'container', applicationElementId: 'billing' } as const,
    lacks: ['Move to'],
  },
  {
    card: 'of another scope',
    ref: 'finance',
    has: ['Icon…', 'Copy'],
    lacks: ['Rename', 'Lifecycle', 'Change kind', 'Duplicate', 'Draw containers'],
  },
])('the menu of a card $card has $has, not $lacks', async ({ on = board(), ref, has = [], lacks = [] }) => {
  // `ref` is left out entirely when a case does not give one, so that the card counts as defined
  // by this scope.
  const crm = element('crm', 'application', ref === undefined ? {} : { ref })
  // `onCreateContainer` is supplied in every case. That the card of another scope lacks “Draw
  // containers” is thus due to its `ref` and not to a missing handler.
  const { names } = await openMenuOn({
    on,
    model: { elements: [crm, element('billing', 'application')] },
    over: { diagrams: { onCreateContainer: () => {} } },
  })
  expect(names(CRM)).toEqual(expect.arrayContaining(has))
  // Comparing the filtered names with an empty list makes a failure show which unwanted rows were
  // offered.
  expect(names(CRM).filter((name) => lacks.includes(name))).toEqual([])
})

// Each case lacks what its row needs: the line has no bends and no moved label, nothing has been
// copied, only two cards are selected, or the card is the application the board is about.
test.each([
  { target: LINE, name: 'Remove all bends' },
  { target: LINE, name: 'Let the label find its place' },
  { target: PANE, name: 'Paste here' },
  { target: BOTH, name: 'Distribute' },
  {
    target: CRM,
    name: 'Remove from this view',
    on: { ...board(), kind: 'container', applicationElementId: 'crm' } as const,
  },
])('“$name” says why it may not act', async ({ target, name, on = board() }) => {
  const { row } = await openMenuOn({ on })
  // The reason must end in a full stop, which a finished sentence does and a bare text key such as
  // `kindChange.notAllowedHere` does not.
  expect(row(target, name)).toMatchObject({ refused: expect.stringMatching(/\.$/) })
})

// `inside` is the container board of crm, so crm offers to open it. Billing has none and offers to
// have one drawn, which only hands its id to the callback.
test('a card offers what is behind it, and its inside to be drawn where there is none', async () => {
  const inside: StoredDiagram = { ...landscape('inside'), kind: 'container', applicationElementId: 'crm' }
  const onCreateContainer = vi.fn<(id: string) => void>()
  const { pick, scope } = await openMenuOn({
    model: { diagrams: [board(), inside] },
    over: { diagrams: { onCreateContainer } },
  })
  await pick({ kind: 'node', elementId: 'billing' }, 'Draw containers')
  expect(onCreateContainer).toHaveBeenCalledWith('billing')
  await pick(CRM, 'Open containers')
  expect(scope.session.activeDiagramId).toBe('inside')
})

// This one goes through the page itself: the press on the card has to select it, the drawn item
// has to remove it from the board, and the menu has to close afterwards.
test('a right press on a card selects it, and its menu acts where it was opened', async () => {
  const { editor } = await openMenuOn()
  const card = document.querySelector('.react-flow__node[data-id="crm"]')!
  fireEvent.contextMenu(card, { clientX: 420, clientY: 320 })
  expect(editor().state.selection).toEqual(selectElement('crm'))
  await userEvent.click(screen.getByRole('menuitem', { name: 'Remove from this view' }))
  expect(editor().kept.members).toEqual([expect.objectContaining({ id: 'billing' })])
  expect(screen.queryByRole('menu')).toBeNull()
})
