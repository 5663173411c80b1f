import { expect, test } from 'vitest'

import { landsAndReturns } from '#test/drivers/landsAndReturns.ts'

import { evaluationId } from '../evaluations/evaluationId.ts'
import type { Citation } from '../kinds/citation.ts'
import type { Comment } from '../kinds/comment.ts'
import type { Decision } from '../kinds/decision.ts'
import type { StoredDiagram } from '../kinds/diagram.ts'
import type { Element } from '../kinds/element.ts'
import { fromArrays, type StoredModel, toArrays } from '../kinds/workingModel.ts'
import { restoreCommand, type RestoreSubject } from './restoreCommand.ts'

const element = (id: string, kind: Element['kind'], more: Partial<Element> = {}): Element => ({
  id,
  kind,
  name: id,
  lifecycle: 'live',
  ...more,
})
const line = (id: string, sourceId: string, targetId: string) => ({
  id,
  type: 'flow' as const,
  sourceId,
  targetId,
})
const decision = (id: string, status: Decision['status'], title = id): Decision => ({
  id,
  number: 1,
  title,
  status,
  date: '2026-01-01',
  body: '',
  signers: [],
})
const comment = (id: string, about: string): Comment => ({
  id,
  about: { kind: 'element', id: about },
  by: { person: 'ada' },
  at: '2026-01-01T00:00:00.000Z',
  body: id,
})
const citation = (id: string, about: string): Citation => ({
  id,
  about: { kind: 'element', id: about },
  principle: { scope: '', id: 'open' },
  stance: 'supports',
  on: '2026-01-01',
})
const evaluation = (id: string) => {
  const block = { scope: '', id }
  return { id: evaluationId(block), block, contexts: [], options: [], coverage: {} }
}
const board = (members: readonly string[], more: Partial<StoredDiagram> = {}): StoredDiagram => ({
  id: 'land',
  kind: 'layer7',
  name: 'Land',
  members: members.map((id) => ({ id })),
  geometry: { nodes: members.map((id, at) => ({ id, x: at * 10, y: 0 })) },
  ...more,
})
const sheet = (text: string, x: number): StoredDiagram => ({
  id: 'sheet',
  kind: 'sheet',
  name: 'Sheet',
  members: [],
  poster: {
    foot: text,
    items: [
      { id: 'note', kind: 'note', text },
      { id: text, kind: 'note' },
    ],
  },
  geometry: {
    nodes: [{ id: 'sell', x, y: 0 }],
    cells: [{ id: 'sell', col: x, row: 0 }],
    items: [
      { id: 'note', x, y: 0, width: 1, height: 1 },
      { id: text, x: 0, y: 0, width: 0, height: 0 },
    ],
  },
})

const then: StoredModel = {
  name: 'Sales',
  description: 'What we sell',
  elements: [
    element('crm', 'application', { vendor: 'Acme' }),
    element('gone', 'application'),
    element('sell', 'function'),
    element('team', 'actor', { unitTypeId: 'squad' }),
  ],
  relations: [line('kept', 'crm', 'gone'), line('old', 'crm', 'crm')],
  diagrams: [
    board(['crm', 'gone'], {
      groups: [{ id: 'core', name: 'Core' }],
      lines: [{ relationId: 'kept', pinned: true }],
      geometry: {
        nodes: [
          { id: 'crm', x: 1, y: 2 },
          { id: 'gone', x: 3, y: 4 },
        ],
        groups: [{ id: 'core', x: 0, y: 0, width: 9, height: 9 }],
        routes: [{ relationId: 'kept', waypoints: [{ x: 5, y: 5 }] }],
      },
    }),
    sheet('then', 1),
  ],
  decisions: [decision('open', 'proposed', 'Was'), decision('locked', 'proposed', 'Was')],
  responsibilities: [
    { id: 'pay', name: 'Pay' },
    { id: 'hire', name: 'Hire' },
  ],
  comments: [comment('c1', 'crm')],
  citations: [citation('why', 'gone')],
  evaluations: [evaluation('mail')],
  checkMarks: [
    { check: 'check.drift', key: 'crm', on: '2026-01-01' },
    { check: 'check.old', key: 'crm', on: '2026-01-01' },
  ],
}

const now: StoredModel = {
  name: 'Verkoop',
  elements: [
    element('crm', 'application', { technology: 'Java' }),
    element('sell', 'function'),
    element('new', 'application'),
    element('unit', 'actor', { unitTypeId: 'squad' }),
    element('team', 'actor', { unitTypeId: 'squad', parentId: 'unit' }),
  ],
  relations: [line('kept', 'crm', 'new'), line('fresh', 'new', 'crm'), line('more', 'crm', 'sell')],
  diagrams: [
    sheet('now', 2),
    board(['crm', 'new'], { groups: [{ id: 'other', name: 'Other' }] }),
    { id: 'inside', kind: 'container', name: 'Inside', applicationElementId: 'new', members: [] },
  ],
  decisions: [decision('locked', 'accepted'), decision('later', 'superseded'), decision('no', 'rejected')],
  assignments: [{ id: 'a', unitId: 'unit', roleId: 'lead', person: { person: 'ada' } }],
  comments: [comment('c2', 'new')],
  citations: [citation('because', 'new')],
  evaluations: [evaluation('chat')],
}

const [past, present] = [fromArrays(then), fromArrays(now)]
const sorted = ({ elements, relations, diagrams, ...model }: StoredModel) => {
  const byIds = <Row extends { readonly id: string }>(rows: readonly Row[]) =>
    rows.toSorted((one, other) => (one.id < other.id ? -1 : 1))
  return { ...model, elements: byIds(elements), relations: byIds(relations), diagrams: byIds(diagrams) }
}
const restore = (subject?: RestoreSubject, from = present) =>
  restoreCommand(past, from, subject, '2026-01-01')

test('a scope comes back as it was but for what is locked, and undo takes the restore back', () => {
  const answer = restore()
  if (!answer.ok) throw new Error(answer.reason)
  expect([answer.dropped, answer.kept]).toEqual([0, 3])
  expect(answer.command.restored).toEqual({ what: 'project', name: 'Sales', asOf: '2026-01-01' })

  const restored = toArrays(landsAndReturns(present, answer.command))
  expect(sorted(restored)).toEqual({
    ...sorted(then),
    decisions: [then.decisions![0], ...now.decisions!],
    checkMarks: then.checkMarks!.slice(0, 1),
  })
})

test('what was deleted since comes back to its old place, whatever is new before it', () => {
  const { relations, diagrams, decisions = [], responsibilities = [] } = then
  const from = fromArrays({
    ...then,
    relations: [line('new', 'crm', 'sell'), ...relations.slice(0, 1)],
    diagrams: [board([], { id: 'new' }), ...diagrams.slice(0, 1)],
    decisions: [decision('new', 'proposed'), ...decisions.slice(0, 1)],
    responsibilities: [{ id: 'new', name: 'New' }, ...responsibilities.slice(0, 1)],
  })
  const answer = restore(undefined, from)
  if (!answer.ok) throw new Error(answer.reason)
  expect(toArrays(landsAndReturns(from, answer.command))).toEqual(toArrays(past))
})

test('nothing is left to put back of a scope that stands as it did', () => {
  expect(restore(undefined, past)).toMatchObject({ command: { commands: [] }, dropped: 0, kept: 0 })
})

test('a board comes back alone, without the cards of what is gone', () => {
  const answer = restore({ what: 'diagram', id: 'land' })
  if (!answer.ok) throw new Error(answer.reason)
  expect(answer.dropped).toBe(1)
  const restored = toArrays(landsAndReturns(present, answer.command))
  expect(restored.elements).toEqual(now.elements)
  expect(restored.diagrams.find(({ id }) => id === 'land')).toMatchObject({
    members: [{ id: 'crm' }],
    groups: [{ id: 'core' }],
    geometry: { nodes: [{ id: 'crm', x: 1, y: 2 }], routes: [{ relationId: 'kept' }] },
  })
})

test('a board that waited for its first layout waits again', () => {
  const withBoard = (more: Partial<StoredDiagram> = {}) =>
    fromArrays({ ...then, diagrams: [board(['crm'], more)] })
  const waiting = withBoard({ geometry: { nodes: [], needsLayout: true } })
  const answers = [waiting, withBoard()].map((from) => {
    const answer = restoreCommand(waiting, from, { what: 'diagram', id: 'land' }, '2026-01-01')
    if (!answer.ok) throw new Error(answer.reason)
    return toArrays(landsAndReturns(from, answer.command))
  })
  expect(answers).toEqual([toArrays(waiting), toArrays(waiting)])
})

test('a description or a decision comes back alone', () => {
  const from = fromArrays({
    ...now,
    elements: now.elements.map((each) => ({ ...each, description: 'Since' })),
    decisions: [decision('open', 'proposed', 'Since'), ...now.decisions!],
  })
  const restored = (subject: RestoreSubject) => {
    const answer = restore(subject, from)
    if (!answer.ok) throw new Error(answer.reason)
    return landsAndReturns(from, answer.command)
  }
  const described = restored({ what: 'description', id: 'crm' })
  expect(described.elements.get('crm')).toEqual(now.elements[0])
  expect(toArrays(described).elements.slice(1)).toEqual(toArrays(from).elements.slice(1))
  const decided = toArrays(restored({ what: 'decision', id: 'open' }))
  expect(decided).toEqual({ ...toArrays(from), decisions: [then.decisions![0], ...now.decisions!] })
})

test.each<{ subject: RestoreSubject; reason: string }>([
  { subject: { what: 'diagram', id: 'inside' }, reason: 'restore.absentThen' },
  { subject: { what: 'description', id: 'new' }, reason: 'restore.absentThen' },
  { subject: { what: 'description', id: 'gone' }, reason: 'restore.absentNow' },
  { subject: { what: 'decision', id: 'locked' }, reason: 'restore.locked' },
  { subject: { what: 'decision', id: 'later' }, reason: 'restore.absentThen' },
])('the $subject.what $subject.id does not come back: $reason', ({ subject, reason }) => {
  expect(restore(subject)).toEqual({ ok: false, reason })
})

test('a comment about a plan that is gone stays away', () => {
  const about = { kind: 'transition', id: 'plan' }
  const withPlan = fromArrays({ ...then, comments: [{ ...comment('c3', 'x'), about }] })
  const answer = restoreCommand(withPlan, past, undefined, '2026-01-01')
  if (!answer.ok) throw new Error(answer.reason)
  expect(landsAndReturns(past, answer.command).comments).toBeUndefined()
})
