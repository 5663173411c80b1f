import { expect, test } from 'vitest'

import { type Command, transaction } from '#renderer/model/commands/command.ts'
import type { Element } from '#renderer/model/kinds/element.ts'
import { fromDiagram, toDiagram } from '#renderer/model/kinds/workingBoard.ts'
import type { StoredModel } from '#renderer/model/kinds/workingModel.ts'
import { changeScope } from '#renderer/model/repositories/changeScopes.ts'
import { childrenInOrder } from '#renderer/model/sheets/functionTree.ts'
import { placeBlocks } from '#renderer/model/sheets/poster/placeBlocks.ts'
import { moveAmongSiblings } from '#renderer/model/sheets/siblingMoves.ts'
import { openHostedPage } from '#test/drivers/hostedPage.ts'
import { salesServer } from '#test/drivers/hostedServer.ts'

const crm: Command = {
  type: 'element.create',
  element: { id: 'crm', kind: 'application', name: 'CRM', lifecycle: 'live' },
}
const old = { id: 'old', kind: 'note', text: 'Wash your hands' } as const
const poster = toDiagram({
  id: 'd',
  kind: 'sheet',
  name: 'D',
  members: [],
  poster: { tile: 's', items: [old] },
  geometry: { nodes: [] },
})
const landscape = toDiagram({
  id: 'd',
  kind: 'layer7',
  name: 'D',
  members: [],
  geometry: { nodes: [] },
})
const deepened = (zones: object): Command => ({ type: 'board.set', diagramId: 'd', patch: { zones } })
const note = { id: 'n', kind: 'note', text: 'Read me' }
const place = { id: 'n', x: 1, y: 1, width: 100, height: 100 }
const blocks = ['order', 'ship', 'bill'].map((id, x) => ({ id, x, y: 0, width: 100, height: 100 }))
const blockMoved = (id: string): Command => {
  const layout = { blocks, waiting: [], placed: false, bandRows: 1 as const, width: 900, height: 900 }
  const place = { x: 500, y: 0, width: 100, height: 100 }
  return transaction(placeBlocks(fromDiagram(poster), layout, new Map([[id, place]])))
}
const area = ['order', 'ship', 'bill', 'remind'].map((id, at): Element => ({
  id,
  kind: 'function',
  name: id,
  lifecycle: 'live',
  order: at + 1,
}))
const moved = (id: string, by: number): Command =>
  transaction(
    moveAmongSiblings(area, id, by).map(({ id: each, order }) => ({
      type: 'element.update',
      id: each,
      patch: { order },
    })),
  )
const dated = (lifecycleDates?: object): Command => ({
  type: 'element.update',
  id: 'crm',
  patch: { lifecycleDates },
})
const aspect = { id: 'cheap', number: 1, text: 'Cheap', nature: 'design' }
const principle = {
  id: 'p',
  number: 1,
  title: 'P',
  statement: 'P',
  aspects: [aspect],
  lastAspect: 1,
  groups: [],
  regime: 'flexible',
  status: 'candidate',
}
const sharpened = (first: string, second: string, ...notes: readonly string[]) => ({
  aspects: [
    { ...aspect, text: first },
    { ...aspect, id: 'fast', number: 2, text: second },
  ],
  lastAspect: 2,
  sharpened: notes.map((note) => ({ on: '2026-01-01', note })),
})
const withAspectOf = (text: string): Command => ({
  type: 'principle.update',
  id: 'p',
  patch: { aspects: [aspect, { ...aspect, id: text, number: 2, text }], lastAspect: 2 },
})

test.each<{
  what: string
  was: Command
  both: readonly [Command, Command]
  read: (model: StoredModel) => unknown
  stand: object
}>([
  {
    what: 'two days of one application',
    was: crm,
    both: [dated({ live: '2026-01-01' }), dated({ retired: '2030-01-01' })],
    read: ({ elements }) => elements[0]?.lifecycleDates,
    stand: { live: '2026-01-01', retired: '2030-01-01' },
  },
  {
    what: 'the removal of the only day of an application, and another day',
    was: transaction([crm, dated({ live: '2026-01-01' })]),
    both: [dated(), dated({ live: '2026-01-01', retired: '2030-01-01' })],
    read: ({ elements }) => elements[0]?.lifecycleDates,
    stand: { retired: '2030-01-01' },
  },
  {
    what: 'a note on a poster, and the size of its blocks',
    was: { type: 'diagram.create', diagram: poster },
    both: [
      { type: 'poster.item.add', diagramId: 'd', item: note, place },
      { type: 'diagram.update', id: 'd', patch: { poster: { tile: 'l', items: [old] } } },
    ],
    read: ({ diagrams }) => diagrams[0]?.poster,
    stand: { tile: 'l', items: [old, note] },
  },
  {
    what: 'the first two blocks that are moved on a poster',
    was: transaction([
      ...area.map((element) => ({ type: 'element.create', element })),
      { type: 'diagram.create', diagram: poster },
    ]),
    both: [blockMoved('order'), blockMoved('ship')],
    read: ({ diagrams }) => diagrams[0]?.geometry?.nodes.map(({ id, x }) => [id, x]).toSorted(),
    stand: [
      ['bill', 2],
      ['order', 500],
      ['ship', 500],
    ],
  },
  {
    what: 'the depths of two bands of one landscape',
    was: { type: 'diagram.create', diagram: landscape },
    both: [deepened({ actors: { size: 200 } }), deepened({ management: { size: 300 } })],
    read: ({ diagrams }) => diagrams[0]?.geometry?.zones,
    stand: { actors: { size: 200 }, management: { size: 300 } },
  },
  {
    what: 'the author and the columns of one view',
    was: { type: 'diagram.create', diagram: landscape },
    both: [
      { type: 'diagram.settings', id: 'd', settings: { name: 'D', author: 'Ada' } },
      {
        type: 'diagram.settings',
        id: 'd',
        settings: { name: 'D', aspectConfig: [{ key: 'cost', label: 'Cost' }] },
      },
    ],
    read: ({ diagrams }) => ({ author: diagrams[0]?.author, aspectConfig: diagrams[0]?.aspectConfig }),
    stand: { author: 'Ada', aspectConfig: [{ key: 'cost', label: 'Cost' }] },
  },
  {
    what: 'the name and the author of one view',
    was: { type: 'diagram.create', diagram: landscape },
    both: [
      { type: 'diagram.rename', id: 'd', name: 'Trade' },
      { type: 'diagram.settings', id: 'd', settings: { name: 'D', author: 'Bo' } },
    ],
    read: ({ diagrams }) => ({ name: diagrams[0]?.name, author: diagrams[0]?.author }),
    stand: { name: 'Trade', author: 'Bo' },
  },
  {
    what: 'the places of two capabilities of one area',
    was: transaction(area.map((element) => ({ type: 'element.create', element }))),
    both: [moved('order', 1), moved('remind', -1)],
    read: ({ elements }) => childrenInOrder(elements).map(({ id }) => id),
    stand: ['ship', 'order', 'remind', 'bill'],
  },
  {
    what: 'an aspect each that is added to one principle',
    was: { type: 'principle.add', principle },
    both: [withAspectOf('Ada'), withAspectOf('Bo')],
    read: ({ principles: [held] = [] }) => ({
      texts: held?.aspects.map(({ text }) => text).toSorted(),
      numbers: held?.aspects.map(({ number }) => number).toSorted(),
      lastAspect: held?.lastAspect,
    }),
    stand: { texts: ['Ada', 'Bo', 'Cheap'], numbers: [1, 2, 3], lastAspect: 3 },
  },
  {
    what: 'earlier words of an accepted principle that are put back, and sharper ones elsewhere in it,',
    was: {
      type: 'principle.add',
      principle: { ...principle, status: 'accepted', ...sharpened('Cheap', 'Fast') },
    },
    both: [
      { type: 'principle.update', id: 'p', patch: sharpened('Free', 'Fast'), put: true },
      { type: 'principle.update', id: 'p', patch: sharpened('Cheap', 'At once', 'Since when') },
    ],
    read: ({ principles: [held] = [] }) => held?.aspects.map(({ text }) => text),
    stand: ['Free', 'At once'],
  },
  {
    what: 'the removal of one application by a person and by an agent',
    was: crm,
    both: [
      { type: 'element.delete', id: 'crm' },
      { type: 'element.delete', id: 'crm', origin: 'agent' },
    ],
    read: ({ elements }) => elements,
    stand: [],
  },
])('$what stand both, where two people write them at the same time', async ({ was, both, read, stand }) => {
  for (const commands of [both, both.toReversed()]) {
    const { environment } = await salesServer()
    await changeScope(environment.repositoriesFor('Ada').scopes, 'sales', () => [was])
    const pages = [await openHostedPage(environment, 'Ada'), await openHostedPage(environment, 'Bo')] as const
    pages.forEach(({ session }, at) => session.dispatch(commands[at]!))
    for (const { work, hosted } of pages) {
      await expect.poll(() => work.pending()).toEqual([])
      await hosted.settledAt('sales')
    }
    expect(pages.flatMap(({ work }) => work.unresolved())).toEqual([])
    expect(read(pages[0].session.current())).toEqual(stand)
  }
})

const unit = { id: 'ops', kind: 'actor', name: 'Ops', lifecycle: 'live', unitTypeId: 'squad' }
const plan = { id: 'p', number: 1, title: 'P', status: 'draft', decisions: [], milestones: [], body: '' }
const lead = { role: 'lead', min: 1 }
const column = { key: 'security', label: 'Security' }
const milestone = { date: '2026-01-01', name: 'Open' }
const line = { role: 'lead', kind: 'solid' }
const move = { unitId: 'ops', on: '2026-01-01' }

type List = readonly object[] | undefined

/** A list with one member, and how each of two people changes that at the same time. */
test.each<{
  list: string
  was: Command
  change: (members: readonly object[]) => Command
  ways: readonly [object, object]
  read: (model: StoredModel) => List
}>([
  {
    list: 'the roles of a unit',
    was: { type: 'element.create', element: { ...unit, extraSlots: [lead] } },
    change: (extraSlots) => ({ type: 'element.update', id: 'ops', patch: { extraSlots } }),
    ways: [
      { ...lead, min: 2 },
      { ...lead, max: 3 },
    ],
    read: ({ elements }) => elements[0]?.extraSlots,
  },
  {
    list: 'the applications of a plan',
    was: {
      type: 'transition.add',
      transition: { ...plan, elements: [{ elementId: 'crm', role: 'changes' }] },
    },
    change: (elements) => ({ type: 'transition.update', id: 'p', patch: { elements } }),
    ways: [
      { elementId: 'crm', role: 'retires' },
      { elementId: 'crm', role: 'introduces' },
    ],
    read: ({ transitions }) => transitions?.[0]?.elements,
  },
  {
    list: 'the units that a plan moves',
    was: { type: 'transition.add', transition: { ...plan, elements: [], moves: [move] } },
    change: (moves) => ({ type: 'transition.update', id: 'p', patch: { moves } }),
    ways: [
      { ...move, on: '2026-02-01' },
      { ...move, on: '2026-03-01' },
    ],
    read: ({ transitions }) => transitions?.[0]?.moves,
  },
  {
    list: 'the milestones of a plan',
    was: { type: 'transition.add', transition: { ...plan, elements: [], milestones: [milestone] } },
    change: (milestones) => ({ type: 'transition.update', id: 'p', patch: { milestones } }),
    ways: [
      { ...milestone, date: '2026-02-01' },
      { ...milestone, name: 'Opened' },
    ],
    read: ({ transitions }) => transitions?.[0]?.milestones,
  },
  {
    list: 'the reporting lines of a unit',
    was: { type: 'element.create', element: { ...unit, reportingLines: [line] } },
    change: (reportingLines) => ({ type: 'element.update', id: 'ops', patch: { reportingLines } }),
    ways: [
      { ...line, from: '2026-01-01' },
      { ...line, from: '2026-02-01' },
    ],
    read: ({ elements }) => elements[0]?.reportingLines,
  },
  {
    list: 'the status columns of new boards',
    was: { type: 'project.settings', patch: { defaultAspectConfig: [column] } },
    change: (defaultAspectConfig) => ({ type: 'project.settings', patch: { defaultAspectConfig } }),
    ways: [
      { ...column, label: 'Safety' },
      { ...column, label: 'Sec' },
    ],
    read: ({ defaultAspectConfig }) => defaultAspectConfig,
  },
])(
  'two who change one of $list at the same time do not get it twice',
  async ({ was, change, ways, read }) => {
    const { environment } = await salesServer()
    await changeScope(environment.repositoriesFor('Ada').scopes, 'sales', () => [was])
    const pages = [await openHostedPage(environment, 'Ada'), await openHostedPage(environment, 'Bo')] as const
    pages.forEach(({ session }, at) => session.dispatch(change([ways[at]!])))
    for (const { work, hosted } of pages) {
      await expect.poll(() => work.pending()).toEqual([])
      await hosted.settledAt('sales')
    }
    expect(read(pages[0].session.current())).toHaveLength(1)
  },
)
