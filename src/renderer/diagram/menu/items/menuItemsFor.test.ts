import { expect, test } from 'vitest'

import { DEFAULT_TRANSLATE } from '#shared/words/translate.ts'

import { MENU_ACTIONS } from '../actions/dispatchMenuAction.ts'
import type {
  CanvasMenuFacts,
  CanvasMenuItem,
  ConnectionFacts,
  ElementFacts,
  TabFacts,
} from '../canvasMenu.ts'
import type { CanvasMenuTarget } from '../canvasMenuContext.ts'
import { menuItemsFor } from './menuItemsFor.ts'

const element: ElementFacts = {
  kind: 'application',
  lifecycle: 'live',
  hasContainerDiagram: false,
  standIn: false,
  isBoundaryApplication: false,
  changeableKinds: ['actor'],
}
const connection: ConnectionFacts = {
  isBidirectional: false,
  waypointCount: 0,
  hasLabelPosition: false,
  route: 'none',
}
const tab: TabFacts = {
  canRename: true,
  canConfigure: true,
  canDuplicate: true,
  canDelete: true,
  canHistory: true,
  containers: [{ id: 'inside', name: 'CRM' }],
}
const facts: CanvasMenuFacts = {
  readOnly: false,
  platform: 'other',
  language: 'en',
  t: DEFAULT_TRANSLATE,
  diagramKind: 'layer7',
  groups: [{ id: 'sales', name: 'Sales' }],
  allowedKinds: ['application', 'actor'],
  canTidy: true,
  canRouteConnections: true,
  canRouteConnectionsAll: true,
  canTidyGroup: true,
  canAddExisting: true,
  element,
  connection,
  selection: { elementCount: 3, landscapeCount: 3, ownCount: 3 },
  tab,
}
const TARGETS: Readonly<Record<string, CanvasMenuTarget>> = {
  card: { kind: 'node', elementId: 'crm' },
  line: { kind: 'edge', connectionId: 'line' },
  bend: { kind: 'edgeHandle', connectionId: 'line', index: 0 },
  board: { kind: 'pane' },
  selection: { kind: 'selection', elementIds: ['crm', 'billing'] },
  group: { kind: 'group', groupId: 'sales' },
  tab: { kind: 'tab', diagramId: 'landscape' },
}
const itemsOf = (target: string, more: Partial<CanvasMenuFacts> = {}) =>
  menuItemsFor(TARGETS[target]!, { ...facts, ...more })
const idsOf = (items: readonly CanvasMenuItem[]) => items.map(({ id }) => id)
const leavesOf = (items: readonly CanvasMenuItem[]): readonly CanvasMenuItem[] =>
  items.flatMap((item) => (item.children ? leavesOf(item.children) : item.divider ? [] : [item]))

test.each(Object.keys(TARGETS))('every item of the menu of a %s names an action that there is', (target) => {
  const leaves = leavesOf(
    itemsOf(target, { connection: { ...connection, landsOn: [{ id: 'api', name: 'API' }] } }),
  )
  expect(leaves.length).toBeGreaterThan(0)
  expect(leaves.filter(({ action }) => !MENU_ACTIONS[action ?? ''])).toEqual([])
})

test.each([
  { target: 'card', ids: ['open-documentation'] },
  { target: 'line', ids: [] },
  { target: 'board', ids: ['select-all', 'fit-view'] },
  { target: 'selection', ids: [] },
  { target: 'group', ids: [] },
  { target: 'tab', ids: ['open-view-inside'] },
])('on a read-only board the menu of a $target offers $ids', ({ target, ids }) => {
  expect(idsOf(itemsOf(target, { readOnly: true }))).toEqual(ids)
})

test.each([
  { card: 'in the landscape', given: {}, has: ['domain-group', 'create-container', 'rename'] },
  { card: 'in the band of people', given: { zone: 'actors' }, lacks: ['domain-group'] },
  { card: 'on a board without groups', given: {}, more: { groups: [] }, lacks: ['domain-group'] },
  {
    card: 'on the board of an application',
    given: {},
    more: { diagramKind: 'container' },
    lacks: ['move-to-zone'],
  },
  {
    card: 'of another scope',
    given: { standIn: true },
    has: ['open-container', 'icon', 'copy'],
    lacks: ['rename', 'lifecycle', 'change-kind', 'duplicate', 'create-container'],
  },
] as const)('the menu of a card $card has $has, not $lacks', ({ given, more = {}, has = [], lacks = [] }) => {
  const ids = idsOf(itemsOf('card', { element: { ...element, ...given }, ...more }))
  expect(ids).toEqual(expect.arrayContaining([...has]))
  expect(ids.filter((id) => (lacks as readonly string[]).includes(id))).toEqual([])
})

test.each([
  {
    target: 'card',
    id: 'remove-from-diagram',
    more: { element: { ...element, isBoundaryApplication: true } },
  },
  { target: 'card', id: 'change-kind', more: { element: { ...element, changeableKinds: [] } } },
  { target: 'line', id: 'remove-all-bends' },
  { target: 'line', id: 'reset-label-position' },
  { target: 'line', id: 'reset-route', more: { layoutBusy: true } },
  { target: 'board', id: 'paste-here' },
  { target: 'board', id: 'tidy', more: { layoutBusy: true } },
  {
    target: 'selection',
    id: 'distribute',
    more: { selection: { elementCount: 2, landscapeCount: 0, ownCount: 0 } },
  },
  {
    target: 'selection',
    id: 'group-into-domain-group',
    more: { selection: { elementCount: 2, landscapeCount: 0, ownCount: 0 } },
  },
])('$id of a $target says why it may not act', ({ target, id, more }) => {
  const item = itemsOf(target, more).find((each) => each.id === id)
  expect(item).toMatchObject({ disabled: true, disabledReason: expect.stringMatching(/\.$/) })
})

test('what is chosen has the tick, and what is automatic is a choice too', () => {
  const line: ConnectionFacts = { ...connection, sourceSide: 'top' }
  const ticked = leavesOf(itemsOf('line', { connection: line })).filter(({ checked }) => checked)
  expect(idsOf(ticked)).toEqual([
    'attach-source-top',
    'attach-target-auto',
    'shape-smooth',
    'direction-one-way',
  ])
})

test('the menu of a tab parts what it opens, what it changes and what it deletes', () => {
  expect(idsOf(itemsOf('tab'))).toEqual([
    'open-view-inside',
    'sep-views',
    'rename-diagram',
    'diagram-settings',
    'duplicate-diagram',
    'duplicate-diagram-as-of',
    'diagram-history',
    'sep-delete',
    'delete-diagram',
  ])
})
