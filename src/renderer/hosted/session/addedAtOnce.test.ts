import { expect, test } from 'vitest'

import { placeOn } from '#renderer/model/boards/boardCommands.ts'
import { type Command, transaction } from '#renderer/model/commands/command.ts'
import { toDiagram } from '#renderer/model/kinds/workingBoard.ts'
import { changeScope } from '#renderer/model/repositories/changeScopes.ts'
import { readScope } from '#renderer/model/repositories/readScopes.ts'
import { openHostedPage } from '#test/drivers/hostedPage.ts'
import { salesServer } from '#test/drivers/hostedServer.ts'
import { landscape } from '#test/drivers/openBoard.ts'

/** What adding to a full board says: more room, the cards that make way, and what is new. */
const added = (...what: readonly Command[]): Command =>
  transaction([
    { type: 'board.set', diagramId: 'board', patch: { canvas: { width: 1700, height: 1000 } } },
    { type: 'node.set', diagramId: 'board', nodes: [{ id: 'backup', x: 1295, y: 963 + what.length }] },
    ...what,
  ])
const card = (id: string, more: object = {}): Command =>
  added(
    { type: 'element.create', element: { id, kind: 'application', name: id, lifecycle: 'live', ...more } },
    placeOn('board', [{ id, zone: 'landscape', x: 888, y: 774 }]),
  )
const group = (width: number): Command =>
  added(
    { type: 'group.set', diagramId: 'board', groups: [{ id: 'cash', name: 'Cash' }] },
    { type: 'box.set', diagramId: 'board', boxes: [{ id: 'cash', x: 0, y: 0, width, height: 200 }] },
  )

const people = ['Ada', 'Bo', 'Cy'].map((name) => ({ name, subject: name, role: 'administrator' as const }))

test.each<[string, readonly Command[], readonly string[]]>([
  ['two cards that are added at once stand both there', [card('alpha'), card('beta')], ['alpha', 'beta']],
  [
    'a card of another scope that both bring in stands there once',
    [card('ledger', { ref: 'billing' }), card('ledger', { ref: 'billing' })],
    ['ledger'],
  ],
  ['two groups of one name are one', [group(300), group(400)], []],
  [
    'three cards of one name stand all there',
    [card('new'), card('new'), card('new')],
    ['new', 'new-2', 'new-2-2'],
  ],
])('on a full board %s, and nobody is asked', async (_, commands, stand) => {
  const { environment } = await salesServer({ people })
  const { scopes } = environment.repositoriesFor('Ada')
  const board = landscape('board', {
    members: [{ id: 'backup', zone: 'landscape' }],
    geometry: { nodes: [{ id: 'backup', x: 1295, y: 800 }] },
  })
  await changeScope(scopes, 'sales', () => [
    {
      type: 'element.create',
      element: { id: 'backup', kind: 'application', name: 'Backup', lifecycle: 'live' },
    },
    { type: 'diagram.create', diagram: toDiagram(board) },
  ])
  const pages = await Promise.all(commands.map((_each, at) => openHostedPage(environment, people[at]!.name)))
  pages.forEach(({ session }, at) => session.dispatch(commands[at]!))
  await expect.poll(() => pages.flatMap(({ work }) => work.pending())).toEqual([])
  for (const { hosted } of pages) await hosted.settledAt('sales')

  expect(pages.flatMap(({ work }) => work.unresolved())).toEqual([])
  const [onBoard] = (await readScope(scopes, 'sales'))!.model.diagrams
  expect(onBoard?.members.map(({ id }) => id).toSorted()).toEqual([...stand, 'backup'].toSorted())
  for (const page of pages) page.close()
})
