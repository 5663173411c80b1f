import { expect, test } from 'vitest'

import { apply } from '../allCommands/applyCommand.ts'
import type { Element } from '../kinds/element.ts'
import { fromArrays, type StoredModel, toArrays } from '../kinds/workingModel.ts'
import {
  type GesturePlan,
  type GestureRequest,
  planGesture,
  type TravellingWrite,
  writeCommand,
} from './scopeGestures.ts'

const unit = (id: string, more: Partial<Element> = {}): Element => ({
  id,
  kind: 'actor',
  name: id,
  lifecycle: 'live',
  ...more,
})
const stored = (elements: readonly Element[], more: Partial<StoredModel> = {}): StoredModel => ({
  name: '',
  elements,
  relations: [],
  diagrams: [],
  ...more,
})
const assignment = { id: 'a1', unitId: 'team', roleId: 'lead', person: { person: 'ada' } }

const about = { kind: 'element', id: 'squad' } as const
const said = { id: 'c1', about, by: { person: 'ada' }, at: '2026-01-01T00:00:00.000Z', body: 'Too small' }
const answer = { ...said, id: 'c2', replyTo: 'c1' }
const cited = {
  id: 'ci1',
  about,
  principle: { scope: '', id: 'open' },
  stance: 'supports',
  on: '2026-01-01',
} as const

const open = stored(
  [
    unit('team', { parentId: 'division', order: 2, lane: 'lane', category: 'core' }),
    unit('squad', { parentId: 'team' }),
    unit('guest', { ref: 'hr' }),
    unit('elsewhere'),
  ],
  { assignments: [assignment], comments: [answer, said], citations: [cited] },
)
const above = stored([unit('team', { ref: 'a/b', description: 'What we do' }), unit('division')])
const models = [
  { path: '', model: above },
  { path: 'a', model: stored([unit('squad', { category: 'other' })]) },
  { path: 'a/b', model: open },
  { path: 'a/b/c', model: stored([unit('squad')]) },
  { path: 'hr', model: stored([unit('elsewhere', { name: 'Else' })]) },
]
const index = {
  lookup: (id: string) =>
    id === 'elsewhere' ? { name: 'Other', master: 'hr', declarations: ['a/b', ''] } : undefined,
}
const planned = (request: Omit<GestureRequest, 'scope'>) =>
  planGesture({ request: { scope: 'a/b', ...request }, model: fromArrays(open), index, models })

test.each<{ request: Omit<GestureRequest, 'scope'>; refusal: object }>([
  { request: { gesture: 'promote', id: 'nobody', to: '' }, refusal: { refused: 'gesture.unknownId' } },
  { request: { gesture: 'link', id: 'guest' }, refusal: { refused: 'gesture.notADefinition' } },
  {
    request: { gesture: 'promote', id: 'elsewhere', to: '' },
    refusal: { refused: 'gesture.notAMaster', scope: 'hr' },
  },
  {
    request: { gesture: 'promote', id: 'team', to: 'x' },
    refusal: { refused: 'gesture.noSuchScope', scope: 'x' },
  },
  {
    request: { gesture: 'promote', id: 'team', to: 'hr' },
    refusal: { refused: 'gesture.notAnAncestor', scope: 'hr' },
  },
  {
    request: { gesture: 'demote', id: 'team', to: 'a' },
    refusal: { refused: 'gesture.notADescendant', scope: 'a' },
  },
  {
    request: { gesture: 'promote', id: 'squad', to: 'a' },
    refusal: { refused: 'gesture.wouldConflict', scope: 'a' },
  },
  {
    request: { gesture: 'transfer', id: 'team', to: 'hr', keepStandIn: false },
    refusal: { refused: 'gesture.hasChildren', scope: 'hr' },
  },
  { request: { gesture: 'link', id: 'team' }, refusal: { refused: 'gesture.noMaster' } },
  {
    request: { gesture: 'link', id: 'elsewhere', to: 'a' },
    refusal: { refused: 'gesture.noMaster', scope: 'a' },
  },
])('$request.gesture of $request.id to $request.to is refused', ({ request, refusal }) => {
  expect(planned(request)).toEqual(refusal)
})

test('a definition moves with what it has there, and leaves a stand-in', () => {
  const plan = planned({ gesture: 'promote', id: 'team', to: '' }) as GesturePlan
  expect(plan).toMatchObject({ barrier: true, name: 'team', owner: '' })

  const [write] = plan.writes as [TravellingWrite]
  const there = apply(fromArrays(above), writeCommand(above, write))
  const here = apply(fromArrays(open), plan.command)
  if (!there.ok || !here.ok) throw new Error('refused')
  const moved = unit('team', {
    parentId: 'division',
    order: 2,
    category: 'core',
    description: 'What we do',
  })
  expect(toArrays(there.model)).toMatchObject({ assignments: [assignment] })
  expect(there.model.elements.get('team')).toEqual(moved)
  expect(here.model.elements.get('team')).toMatchObject({ ref: '', name: 'team' })
  expect(here.model.assignments).toBeUndefined()
})

test('a definition that leaves nothing behind is deleted, and takes along what was said about it', () => {
  const plan = planned({ gesture: 'transfer', id: 'squad', to: 'hr', keepStandIn: false }) as GesturePlan
  expect(plan).toMatchObject({ command: { type: 'element.delete', id: 'squad' } })
  const there = apply(fromArrays(above), writeCommand(above, plan.writes[0]!))
  expect(there).toMatchObject({ ok: true })
  if (!there.ok) return
  const { comments, citations } = toArrays(there.model)
  const from = { ...about, scope: 'a/b' }
  expect(comments).toEqual([said, answer].map((comment) => ({ ...comment, from })))
  expect(citations).toEqual([cited])
})

test('a unit goes on serving the scope that kept it, while that one draws it', () => {
  const typed = { ...open, elements: [unit('team', { unitTypeId: 'squad' })] }
  const moved = (keepStandIn: boolean) =>
    planGesture({
      request: { gesture: 'transfer', id: 'team', scope: 'a/b', to: 'hr', keepStandIn },
      model: fromArrays(typed),
      index,
      models,
    }) as GesturePlan
  expect(moved(true).writes[0]?.element.scopes).toEqual(['a/b'])
  expect(moved(false).writes[0]?.element.scopes).toBeUndefined()
})

test('a link takes the name of the definition that it follows, and can be undone', () => {
  expect(planned({ gesture: 'link', id: 'elsewhere' })).toEqual({
    gesture: 'link',
    writes: [],
    command: { type: 'element.link', id: 'elsewhere', name: 'Else', ref: 'hr' },
    barrier: false,
    name: 'elsewhere',
    owner: 'hr',
  })
})
