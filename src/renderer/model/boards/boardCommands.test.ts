import { expect, test } from 'vitest'

import { landsAndReturns } from '../../../../test/drivers/landsAndReturns.ts'
import { apply } from '../allCommands/applyCommand.ts'
import { writeSet } from '../allCommands/writeSet.ts'
import { type Command, transaction } from '../commands/command.ts'
import type { StoredDiagram } from '../kinds/diagram.ts'
import { toDiagram } from '../kinds/workingBoard.ts'
import { fromArrays, type Model, type StoredModel, toArrays } from '../kinds/workingModel.ts'
import { DIAGRAM_COMMANDS, placeOn, tileLeft } from './boardCommands.ts'
import { GROUP_COMMANDS } from './groupCommands.ts'
import { laidOutView } from './laidOutView.ts'
import { MEMBER_COMMANDS } from './memberCommands.ts'
import { POSTER_COMMANDS } from './posterCommands.ts'
import { ROUTE_COMMANDS } from './routeCommands.ts'

const bend = { x: 5, y: 6 }
const node = (id: string, x = 1) => ({ id, x, y: 2 })
const box = (id: string, x = 1) => ({ ...node(id, x), width: 3, height: 4 })
const route = (relationId: string, x = 5) => ({ relationId, waypoints: [{ ...bend, x }] })
const group = (id: string, name = id) => ({ id, name })

const land = {
  id: 'land',
  kind: 'layer7',
  name: ' Landscape',
  author: 'Ada',
  groups: [group('g1'), group('g2'), group('g3')],
  members: [{ id: 'a' }, { id: 'b', group: 'g1' }, { id: 'c' }, { id: 'elsewhere' }],
  geometry: {
    nodes: [node('a'), node('b'), node('elsewhere')],
    groups: [box('g1'), box('g3')],
    routes: [route('ab'), route('bc'), route('lost')],
  },
} as const satisfies StoredDiagram
const sheet = {
  id: 'sheet',
  kind: 'sheet',
  name: 'Functions',
  poster: {
    items: [
      { id: 'note', kind: 'note', text: 'x' },
      { id: 'unplaced', kind: 'note' },
    ],
  },
  members: [],
  geometry: {
    nodes: [box('a')],
    groups: [box('rail')],
    cells: [{ id: 'b', col: 0, row: 0 }],
    items: [box('note')],
  },
} as const satisfies StoredDiagram

const element = (id: string) => ({ id, kind: 'application', name: id, lifecycle: 'live' }) as const
const relation = (sourceId: string, targetId: string) =>
  ({ id: sourceId + targetId, type: 'flow', sourceId, targetId }) as const
const stored: StoredModel = {
  name: 'Sales',
  elements: ['a', 'b', 'c', 'd', 'constructor'].map(element),
  relations: [relation('a', 'b'), relation('b', 'c'), relation('c', 'a')],
  diagrams: [land, sheet],
}
const model = fromArrays(stored)

const on = (type: string, fields: object, diagramId = 'land'): Command => ({ type, diagramId, ...fields })
const after = (command: Command, id = 'land', from: Model = model) =>
  toArrays(landsAndReturns(from, command)).diagrams.find((diagram) => diagram.id === id)

interface Case {
  what: string
  command: Command
  board?: string
  holds: object | undefined
}

const cases: Case[] = [
  {
    what: 'A new board stands where it was put',
    command: { type: 'diagram.create', diagram: { ...toDiagram(land), id: 'new' }, at: 1 },
    board: 'new',
    holds: { ...land, id: 'new' },
  },
  {
    what: 'A deleted board goes whole',
    command: { type: 'diagram.delete', id: 'land' },
    holds: undefined,
  },
  {
    what: 'A name is trimmed',
    command: { type: 'diagram.rename', id: 'land', name: ' New ' },
    holds: { name: 'New' },
  },
  {
    what: 'Settings are set as a whole',
    command: { type: 'diagram.settings', id: 'land', settings: { name: ' New', client: 'x', id: 'y' } },
    holds: { id: 'land', name: 'New', client: 'x', author: undefined },
  },
  {
    what: 'A patch changes what it names',
    command: { type: 'diagram.update', id: 'sheet', patch: { poster: undefined, paper: 'A4' } },
    board: 'sheet',
    holds: { paper: 'A4', poster: undefined, name: 'Functions' },
  },
  {
    what: 'The frame of a board has a patch of its own',
    command: on('board.set', { patch: { needsLayout: true, zones: { actors: { size: 90 } } } }),
    holds: { geometry: { ...land.geometry, needsLayout: true, zones: { actors: { size: 90 } } } },
  },
  {
    what: 'Routes are set for lines that the model holds, the last row of a line once',
    command: on('route.set', { routes: [route('ca'), route('no'), route('bc', 9), route('ca', 7)], at: [1] }),
    holds: {
      geometry: { ...land.geometry, routes: [route('ab'), route('ca', 7), route('bc', 9), route('lost')] },
    },
  },
  {
    what: 'Cleared routes come back to their places',
    command: on('route.clear', { relationIds: ['lost', 'ab'] }),
    holds: { geometry: { ...land.geometry, routes: [route('bc')] } },
  },
  {
    what: 'Groups are set, a new one once',
    command: on('group.set', { groups: [group('new', 'old'), group('g2', 'x'), group('new')], at: [0] }),
    holds: { groups: [group('new'), group('g1'), group('g2', 'x'), group('g3')] },
  },
  {
    what: 'A group goes with its box',
    command: on('group.remove', { groupIds: ['g3', 'g1'] }),
    holds: { groups: [group('g2')], geometry: { ...land.geometry, groups: undefined } },
  },
  {
    what: 'Boxes are set for groups of the board',
    command: on('box.set', { boxes: [box('g2'), box('rail'), box('no'), box('g1', 9)] }),
    holds: { geometry: { ...land.geometry, groups: [box('g1', 9), box('g2'), box('g3')] } },
  },
  {
    what: 'Boxes are removed',
    command: on('box.remove', { groupIds: ['g3', 'g3'] }),
    holds: { geometry: { ...land.geometry, groups: [box('g1')] } },
  },
  {
    what: 'A sheet has a box for its column',
    command: on('box.set', { boxes: [box('rail', 9)] }, 'sheet'),
    board: 'sheet',
    holds: { geometry: { ...sheet.geometry, groups: [box('rail', 9)] } },
  },
  {
    what: 'Members are set for elements that the model holds',
    command: on('member.set', {
      members: [{ id: 'd' }, { id: 'no' }, { id: 'constructor' }, { id: 'b' }],
      at: [1],
    }),
    holds: {
      members: [
        { id: 'a' },
        { id: 'd' },
        { id: 'b' },
        { id: 'c' },
        { id: 'elsewhere' },
        { id: 'constructor' },
      ],
    },
  },
  {
    what: 'A member goes with its node, and comes back though its element is defined elsewhere',
    command: on('member.remove', { elementIds: ['elsewhere', 'a'] }),
    holds: { members: land.members.slice(1, 3), geometry: { ...land.geometry, nodes: [node('b')] } },
  },
  {
    what: 'Nodes are set for members',
    command: on('node.set', { nodes: [node('a', 9), node('d')] }),
    holds: { geometry: { ...land.geometry, nodes: [node('a', 9), node('b'), node('elsewhere')] } },
  },
  {
    what: 'Nodes are removed',
    command: on('node.remove', { elementIds: ['b'] }),
    holds: { geometry: { ...land.geometry, nodes: [node('a'), node('elsewhere')] } },
  },
  {
    what: 'A sheet takes nodes of any element',
    command: on('node.set', { nodes: [node('c')] }, 'sheet'),
    board: 'sheet',
    holds: { geometry: { ...sheet.geometry, nodes: [box('a'), node('c')] } },
  },
  {
    what: 'A tile is put in a cell',
    command: on('cell.set', { cells: [{ id: 'a', col: 1, row: 1 }] }, 'sheet'),
    board: 'sheet',
    holds: { geometry: { ...sheet.geometry, cells: [{ id: 'a', col: 1, row: 1 }, ...sheet.geometry.cells] } },
  },
  {
    what: 'The last cell takes the cells with it',
    command: on('cell.remove', { elementIds: ['b'] }, 'sheet'),
    board: 'sheet',
    holds: { geometry: { ...sheet.geometry, cells: undefined } },
  },
  {
    what: 'A note is added with its place',
    command: on('poster.item.add', { item: { id: 'n', kind: 'note' }, place: box('x'), at: 0 }, 'sheet'),
    board: 'sheet',
    holds: {
      poster: { items: [{ id: 'n', kind: 'note' }, ...sheet.poster.items] },
      geometry: { ...sheet.geometry, items: [box('n'), box('note')] },
    },
  },
  {
    what: 'A note is changed',
    command: on('poster.item.update', { id: 'note', patch: { text: undefined } }, 'sheet'),
    board: 'sheet',
    holds: { poster: { items: [{ id: 'note', kind: 'note' }, sheet.poster.items[1]] } },
  },
  {
    what: 'A note is moved',
    command: on('poster.item.place', { place: box('note', 9) }, 'sheet'),
    board: 'sheet',
    holds: { geometry: { ...sheet.geometry, items: [box('note', 9)] } },
  },
  {
    what: 'The last notes take the poster with them',
    command: transaction(
      ['unplaced', 'note'].map((id): Command => on('poster.item.remove', { id }, 'sheet')),
    ),
    board: 'sheet',
    holds: { poster: undefined, geometry: { ...sheet.geometry, items: undefined } },
  },
]

test.each(cases)('$what, and undo restores it', ({ command, board, holds }) => {
  const changed = after(command, board)
  expect({ ...changed }).toEqual(holds ? { ...changed, ...holds } : {})
})

test('every type of command on a board is among them', () => {
  const said = new Set(cases.flatMap(({ command }) => [command, ...((command.commands as Command[]) ?? [])]))
  const types = new Set([...said].map(({ type }) => type))
  const tables = {
    ...DIAGRAM_COMMANDS,
    ...ROUTE_COMMANDS,
    ...GROUP_COMMANDS,
    ...MEMBER_COMMANDS,
    ...POSTER_COMMANDS,
  }
  expect(Object.keys(tables).filter((type) => !types.has(type))).toEqual([])
})

test.each<{ what: string; command: Command }>([
  { what: 'a blank name', command: { type: 'diagram.rename', id: 'land', name: ' ' } },
  {
    what: 'settings without a name',
    command: { type: 'diagram.settings', id: 'land', settings: { name: '' } },
  },
  {
    what: 'a patch of what is held',
    command: { type: 'diagram.update', id: 'land', patch: { name: ' Landscape' } },
  },
  { what: 'a route that is held', command: on('route.set', { routes: [route('ab')] }) },
  { what: 'a route of no line', command: on('route.set', { routes: [route('no')] }) },
  { what: 'routes that are not there', command: on('route.clear', { relationIds: ['ca'] }) },
  { what: 'a member of a sheet', command: on('member.set', { members: [{ id: 'a' }] }, 'sheet') },
  { what: 'a cell of a landscape', command: on('cell.set', { cells: [{ id: 'a', col: 0, row: 0 }] }) },
  { what: 'a note on a landscape', command: on('poster.item.add', { item: { id: 'n' }, place: box('n') }) },
])('$what changes nothing', ({ command }) => {
  const answer = apply(model, command)
  expect(answer.ok && answer.model).toBe(model)
})

test.each<{ what: string; command: Command; reason: string }>([
  {
    what: 'a held id',
    command: { type: 'diagram.create', diagram: toDiagram(land) },
    reason: 'command.taken',
  },
  {
    what: 'a kind of board that is none',
    command: { type: 'diagram.create', diagram: { id: 'x', name: 'x', kind: 'constructor' } },
    reason: 'command.unreadable',
  },
  {
    what: 'members that are no rows',
    command: { type: 'diagram.create', diagram: { id: 'x', name: 'x', kind: 'chart', members: { a: 1 } } },
    reason: 'command.unreadable',
  },
  {
    what: 'a board that is gone',
    command: on('group.set', { groups: [] }, '__proto__'),
    reason: 'command.gone',
  },
  {
    what: 'a new name by a patch',
    command: { type: 'diagram.update', id: 'land', patch: { name: 'x' } },
    reason: 'command.notAField',
  },
  { what: 'rows without ids', command: on('node.set', { nodes: [{ x: 1 }] }), reason: 'command.unreadable' },
  { what: 'no rows', command: on('member.set', {}), reason: 'command.unreadable' },
  {
    what: 'a held note',
    command: on('poster.item.add', { item: { id: 'note' }, place: box('n') }, 'sheet'),
    reason: 'command.taken',
  },
  {
    what: 'a note that is gone',
    command: on('poster.item.remove', { id: 'n' }, 'sheet'),
    reason: 'command.gone',
  },
])('$what is refused', ({ command, reason }) => {
  expect(apply(model, command)).toEqual({ ok: false, reason })
})

test('a blank name comes back by undo', () => {
  const unnamed = fromArrays({ ...stored, diagrams: [{ ...land, name: ' ' }] })
  expect(after({ type: 'diagram.rename', id: 'land', name: 'New' }, 'land', unnamed)?.name).toBe('New')
  const settings = { name: 'New', author: 'Bob' }
  expect(after({ type: 'diagram.settings', id: 'land', settings }, 'land', unnamed)?.author).toBe('Bob')
})

test('a card is placed with its zone, and a tile that has moved away leaves every sheet', () => {
  const placed = after(placeOn('land', [{ id: 'd', zone: 'actors', x: 9, y: 2 }]))
  expect(placed?.members.at(-1)).toEqual({ id: 'd', zone: 'actors' })
  expect(placed?.geometry?.nodes.at(-1)).toEqual(node('d', 9))
  expect(tileLeft(model, 'b')).toEqual([on('cell.remove', { elementIds: ['b'] }, 'sheet')])
  expect(
    after({ type: 'diagram.create', diagram: laidOutView('chart', 'c', 'Chart') }, 'c')?.members,
  ).toEqual([])
})

test('each row of a board is claimed by itself', () => {
  expect([...writeSet(on('member.remove', { elementIds: ['a', 'b'] }))]).toEqual([
    'diagram/land/member/a',
    'diagram/land/member/b',
    'diagram/land/node/a',
    'diagram/land/node/b',
  ])
  expect([...writeSet(on('board.set', { patch: { zones: { actors: { size: 90 } } } }))]).toEqual([
    'diagram/land/board/zones/actors',
  ])
})
