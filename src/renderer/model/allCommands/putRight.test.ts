import { expect, test } from 'vitest'

import { type Command, transaction } from '../commands/command.ts'
import { fromArrays, storedForm, type StoredModel } from '../kinds/workingModel.ts'
import { apply } from './applyCommand.ts'
import { putRight } from './putRight.ts'

const unit = (id: string, parentId?: string) => ({
  id,
  kind: 'actor',
  name: id,
  lifecycle: 'live',
  unitTypeId: 'team',
  ...(parentId !== undefined && { parentId }),
})
const area = (id: string, parentId?: string): Command => ({
  type: 'element.create',
  element: { id, kind: 'function', name: id, lifecycle: 'live', parentId },
})
const cause = { number: 1, title: 'Cause', state: 'assumed', body: '' }
const seen = { number: 1, title: 'Leak', date: '2026-01-01', seen: 1, body: '', history: [] }
const principle = { number: 1, title: 'Open', statement: '', aspects: [{ id: 'a', number: 1 }], groups: [] }
const holds = { unitId: 'office', roleId: 'lead', person: { person: 'ada' }, from: '2026-01-01' }
const served = (id: string): Command => ({
  type: 'relation.create',
  relation: { id, type: 'interacts', sourceId: 'office', targetId: 'control', mode: 'service' },
})
const note = (id: string): Command => ({
  type: 'poster.item.add',
  diagramId: 'poster',
  item: { id, kind: 'note', text: id },
  place: { id, x: 0, y: 0, width: 100, height: 100 },
})
const began = fromArrays({
  name: 'Works',
  elements: ['control', 'office', 'network'].map((id) => unit(id, id === 'control' ? 'network' : undefined)),
  relations: [],
  diagrams: [{ id: 'poster', kind: 'sheet', name: 'Poster', members: [], geometry: { nodes: [] } }],
  observations: [{ ...seen, id: 'leak' }],
  principles: ['open', 'free'].map((id) => ({ ...principle, id })),
} as unknown as StoredModel)

test.each<{
  what: string
  ours: Command
  theirs: Command
  read: (model: StoredModel) => unknown
  stands: unknown
}>([
  {
    what: 'a unit that was moved beneath one that others moved beneath it goes back',
    ours: { type: 'element.update', id: 'control', patch: { parentId: 'office' } },
    theirs: { type: 'element.update', id: 'office', patch: { parentId: 'control' } },
    read: ({ elements }) => elements.map(({ parentId }) => parentId),
    stands: ['network', 'control', undefined],
  },
  {
    what: 'what was put under a unit that others have removed stands at the top',
    ours: { type: 'element.create', element: unit('desk', 'office') },
    theirs: { type: 'element.delete', id: 'office' },
    read: ({ elements }) => elements.map(({ parentId }) => parentId),
    stands: ['network', undefined, undefined],
  },
  {
    what: 'a unit that was moved under one that others have removed goes back',
    ours: { type: 'element.update', id: 'control', patch: { parentId: 'office' } },
    theirs: { type: 'element.delete', id: 'office' },
    read: ({ elements }) => elements.map(({ parentId }) => parentId),
    stands: ['network', undefined],
  },
  {
    what: 'what others have put under a function stays when that is removed',
    ours: { type: 'element.delete', id: 'sell' },
    theirs: transaction([area('sell'), area('sign', 'sell')]),
    read: ({ elements }) => elements.at(-1),
    stands: { id: 'sign', kind: 'function', name: 'sign', lifecycle: 'live' },
  },
  {
    what: 'of two principles that were merged into each other one is left',
    ours: { type: 'principle.update', id: 'open', patch: { mergedInto: 'free' } },
    theirs: { type: 'principle.update', id: 'free', patch: { mergedInto: 'open' } },
    read: ({ principles }) => principles?.map(({ mergedInto }) => mergedInto),
    stands: [undefined, 'open'],
  },
  {
    what: 'a new cause does not explain what others have removed',
    ours: {
      type: 'cause.add',
      cause: { ...cause, id: 'why', explains: [{ id: 'leak', strength: 'normal' }] },
    },
    theirs: { type: 'observation.remove', id: 'leak' },
    read: ({ causes }) => causes?.map(({ explains }) => explains),
    stands: [[]],
  },
  {
    what: 'a person whom two put into one role at once holds it once',
    ours: { type: 'assignment.add', assignment: { ...holds, id: 'mine' } },
    theirs: { type: 'assignment.add', assignment: { ...holds, id: 'theirs' } },
    read: ({ assignments }) => assignments?.map(({ id }) => id),
    stands: ['theirs'],
  },
  {
    what: 'of two lines that one change makes alike, one stays',
    ours: transaction(['one', 'two'].map(served)),
    theirs: { type: 'observation.remove', id: 'leak' },
    read: ({ relations }) => relations.map(({ id }) => id),
    stands: ['one'],
  },
  {
    what: 'a line that somebody else has drawn too, and whose file names its fields in another order, stays theirs',
    ours: served('mine'),
    theirs: {
      type: 'relation.create',
      relation: { id: 'theirs', mode: 'service', sourceId: 'office', targetId: 'control', type: 'interacts' },
    },
    read: ({ relations }) => relations.map(({ id }) => id),
    stands: ['theirs'],
  },
  {
    what: 'a line to what others have removed goes with it',
    ours: served('mine'),
    theirs: { type: 'element.delete', id: 'control' },
    read: ({ relations }) => relations,
    stands: [],
  },
  {
    what: 'a role in a unit that others have removed goes with it',
    ours: { type: 'assignment.add', assignment: { ...holds, id: 'mine' } },
    theirs: { type: 'element.delete', id: 'office' },
    read: ({ assignments }) => assignments,
    stands: undefined,
  },
  {
    what: 'a note that was put exactly on another one steps aside',
    ours: note('mine'),
    theirs: note('theirs'),
    read: ({ diagrams }) => new Set(diagrams[0]?.geometry?.items?.map(({ x }) => x)).size,
    stands: 2,
  },
])('$what', ({ ours, theirs, read, stands }) => {
  const land = (model: typeof began, command: Command) => {
    const answer = apply(model, command)
    if (!answer.ok) throw new Error(answer.reason)
    return answer.model
  }
  const before = land(began, theirs)
  const met = land(before, ours)
  const righting = putRight(met, [ours], {
    before,
    wasHere: (id) => began.elements.has(id),
    isUnseen: (id) => !began.elements.has(id),
  })
  expect(read(storedForm(land(met, righting!)))).toEqual(stands)
})
