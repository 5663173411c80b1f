import { expect, test } from 'vitest'

import { type Command, transaction } from '#renderer/model/commands/command.ts'
import { toDiagram } from '#renderer/model/kinds/workingBoard.ts'
import { childrenInOrder } from '#renderer/model/sheets/functionTree.ts'
import { moveAmongSiblings } from '#renderer/model/sheets/siblingMoves.ts'
import { element } from '#test/drivers/smallRecords.ts'

import { undoStep } from '../undoStep.ts'
import { liveSession } from './liveSession.ts'

const model = { name: 'Sales', elements: [], relations: [], diagrams: [] }
const update = (patch: object): Command => ({ type: 'element.update', id: 'crm', patch })

function opened() {
  const asks = () => ({ notify() {}, s: (key: string) => key, takenInTree: () => [] })
  const from = { path: 'sales', model, activeDiagramId: '', logoLibrary: [], revision: '1' }
  const session = liveSession(from, true, asks)
  session.dispatch({
    type: 'element.create',
    element: { id: 'crm', kind: 'application', name: 'CRM', lifecycle: 'live' },
  })
  return session
}

test('undo of a creation leaves what a colleague has written in it since', () => {
  const session = opened()
  session.steps.applyExternal(update({ description: 'A page of work' }), { by: 'Ada' })
  session.undo()
  expect(session.current().elements).toMatchObject([{ description: 'A page of work' }])
})

test('a notice takes back what it tells of also after a colleague has made a change, and nothing newer', () => {
  const session = opened()
  const [isUndone, isUndoneAgain] = [update({ vendor: 'Acme' }), update({ vendor: 'Bolt' })].map(
    (command) => {
      session.dispatch(command)
      return undoStep(session)
    },
  )
  session.steps.applyExternal(update({ description: 'A page of work' }), { by: 'Ada' })
  expect([isUndone!(), isUndoneAgain!()]).toEqual([false, true])
  expect(session.current().elements).toMatchObject([{ description: 'A page of work', vendor: 'Acme' }])
})

test('undo of a creation leaves the line that a colleague has drawn to it since', () => {
  const session = opened()
  const shop = { id: 'shop', kind: 'application', name: 'Shop', lifecycle: 'live' }
  const line = { id: 'line', type: 'flow', sourceId: 'shop', targetId: 'crm' }
  session.steps.applyExternal({ type: 'element.create', element: shop }, { by: 'Ada' })
  session.steps.applyExternal({ type: 'relation.create', relation: line }, { by: 'Ada' })
  session.undo()
  expect(session.current().relations).toHaveLength(1)
})

test('undo leaves alone what a colleague has changed since, and takes back the rest', () => {
  const session = opened()
  const [live, retired] = [{ live: '2026-01-01' }, { retired: '2030-01-01' }]
  session.dispatch(update({ category: 'Sales', scopes: ['north'], lifecycleDates: live, vendor: 'Acme' }))
  const theirs = { category: 'Service', scopes: ['north', 'south'], lifecycleDates: { ...live, ...retired } }
  session.steps.applyExternal(update(theirs), { by: 'Ada' })
  session.undo()
  const [undone] = session.current().elements
  expect([undone?.category, undone?.scopes, undone?.vendor]).toEqual(['Service', ['south'], undefined])
  expect(undone?.lifecycleDates).toEqual(retired)
  session.redo()
  expect(session.current().elements).toMatchObject([{ category: 'Service', vendor: 'Acme' }])
})

test('undo of the size of the blocks on a poster leaves the note that a colleague has put there since', () => {
  const session = opened()
  const poster = { id: 'what', kind: 'sheet', name: 'What', members: [], poster: { tile: 's' } } as const
  session.dispatch({ type: 'diagram.create', diagram: toDiagram({ ...poster, geometry: { nodes: [] } }) })
  session.dispatch({ type: 'diagram.update', id: 'what', patch: { poster: { tile: 'l' } } })
  const item = { id: 'note', kind: 'note', text: 'Agreed' }
  const place = { id: 'note', x: 0, y: 0, width: 100, height: 100 }
  session.steps.applyExternal({ type: 'poster.item.add', diagramId: 'what', item, place }, { by: 'Ada' })
  session.undo()
  expect(session.current().diagrams[0]?.poster).toEqual({ tile: 's', items: [item] })
})

test('undo and redo leave a decision as a colleague has accepted it since', () => {
  const session = opened()
  const change = (patch: object): Command => ({ type: 'decision.update', id: 'ask', patch })
  const decision = { id: 'ask', number: 1, title: 'Ask', status: 'reviewing', date: '2026-01-01', body: '' }
  session.steps.applyExternal({ type: 'decision.add', decision: { ...decision, signers: [] } }, { by: 'Ada' })
  session.dispatch(change({ title: 'Ask first' }))
  session.dispatch(change({ body: 'Never ring' }))
  session.undo()
  session.steps.applyExternal(change({ status: 'accepted' }), { by: 'Ada' })
  const { decisions } = session.current()
  for (const turn of [session.redo, session.undo]) {
    turn()
    expect(session.current().decisions).toEqual(decisions)
  }
})

test('redo leaves alone what a colleague has written since the undo', () => {
  const session = opened()
  session.dispatch(update({ description: 'Mine', vendor: 'Acme' }))
  session.undo()
  session.steps.applyExternal(update({ description: 'A page of work' }), { by: 'Ada' })
  session.redo()
  expect(session.current().elements).toMatchObject([{ description: 'A page of work', vendor: 'Acme' }])
})

test('undo of the first order of a list leaves that in which a colleague has put it since', () => {
  const session = opened()
  const areas = ['sell', 'ship', 'bill', 'remind'].map((id) => element(id, { kind: 'function' }))
  const order = () => childrenInOrder(session.current().elements).map(({ id }) => id)
  const moved = (id: string, by: number): Command =>
    transaction(
      moveAmongSiblings(session.current().elements, id, by).map((place) => ({
        type: 'element.update',
        id: place.id,
        patch: { order: place.order },
      })),
    )
  session.dispatch(transaction(areas.map((area) => ({ type: 'element.create', element: area }))))
  session.dispatch(moved('sell', 1))
  session.steps.applyExternal(moved('remind', -1), { by: 'Ada' })
  session.undo()
  expect(order()).toEqual(['ship', 'sell', 'remind', 'bill', 'crm'])
})
