import { expect, test } from 'vitest'

import { landsAndReturns } from '../../../../test/drivers/landsAndReturns.ts'
import { apply } from '../allCommands/applyCommand.ts'
import type { Command } from '../commands/command.ts'
import { plainCommands } from '../commands/plainFamily.ts'
import type { Patch } from '../commands/recordChanges.ts'
import type { Principle } from '../kinds/principle.ts'
import { fromArrays, principlesOf } from '../kinds/workingModel.ts'
import { formatAspectNumber, nextPrincipleNumber, withAspect } from './aspects.ts'
import { citationPrincipleRefusal } from './principleRefusal.ts'

const aspect = (number: number, more = {}) =>
  ({ id: `a${number}`, number, text: `claim ${number}`, nature: 'design', ...more }) as const
const principle = (id: string, more: Partial<Principle> = {}): Principle => ({
  id,
  number: 7,
  title: id,
  statement: 'Say it once.',
  aspects: [aspect(1), aspect(3)],
  lastAspect: 3,
  groups: [],
  regime: 'flexible',
  status: 'accepted',
  ...more,
})

const { aspects: _aspects, lastAspect: _lastAspect, ...bare } = principle('bare')
const model = fromArrays({
  name: 'Sales',
  elements: [],
  relations: [],
  diagrams: [],
  principles: [principle('once'), bare as Principle],
  comments: [
    { id: 'c', about: { kind: 'principle', id: 'once' }, by: { person: 'ada' }, at: '2025-01-01', body: 'x' },
  ],
})
const say = plainCommands('principles')
const note = { on: '2025-01-01', note: 'Clearer' }

test.each<{ change: string; patch: Patch<Principle>; id?: string }>([
  { change: 'takes another title without a note', patch: { title: 'Once only' } },
  { change: 'is sharpened with a note', patch: { statement: 'Say it once only.', sharpened: [note] } },
  { change: 'is reworded once it is no longer accepted', patch: { statement: 'x', status: 'candidate' } },
  { change: 'without aspects can still be retired', id: 'bare', patch: { status: 'retired' } },
])('an accepted principle $change', ({ patch, id = 'once' }) => {
  expect(principlesOf(landsAndReturns(model, say.update(id, patch))).get(id)).toMatchObject(patch)
})

test('a removed principle takes its comments along', () => {
  expect(landsAndReturns(model, say.remove('once')).comments).toBeUndefined()
})

test.each<{ what: string; command: Command; reason: string }>([
  {
    what: 'a principle without aspects',
    command: say.add(principle('new', { aspects: [] })),
    reason: 'aspectsEmpty',
  },
  {
    what: 'two aspects with one number',
    command: say.add(principle('new', { aspects: [aspect(1), aspect(1)] })),
    reason: 'aspectNumber',
  },
  {
    what: 'an aspect past the last number',
    command: say.update('once', { lastAspect: 2 }),
    reason: 'aspectNumber',
  },
  {
    what: 'a last number without aspects',
    command: say.update('bare', { lastAspect: 2 }),
    reason: 'aspectsEmpty',
  },
  { what: 'a blank title', command: say.update('once', { title: ' ' }), reason: 'titleEmpty' },
  {
    what: 'another nature of a claim without a note',
    command: say.update('once', { aspects: [aspect(1, { nature: 'behaviour' }), aspect(3)] }),
    reason: 'sharpenNote',
  },
  {
    what: 'an aspect that is none',
    command: { type: 'principle.update', id: 'once', patch: { aspects: [null] } },
    reason: 'unreadable',
  },
])('$what is refused', ({ command, reason }) => {
  expect(apply(model, command)).toEqual({ ok: false, reason: `command.${reason}` })
})

test('numbers go on from the highest, and an aspect never takes a freed one', () => {
  const { aspects, lastAspect } = withAspect(principle('x', { aspects: [aspect(1)] }), aspect(1))
  expect([aspects.at(-1)?.number, lastAspect]).toEqual([4, 4])
  expect([nextPrincipleNumber([]), nextPrincipleNumber([principle('x'), { number: 2 }])]).toEqual([1, 8])
  expect([formatAspectNumber(7, 3), formatAspectNumber(12345, 1)]).toEqual(['PR-0007.3', 'PR-12345.1'])
})

test.each([
  { of: principle('x', { regime: 'fixed' }), stance: 'deviates', refusal: 'principleFixed' },
  { of: principle('x', { regime: 'fixed' }), stance: 'supports', refusal: undefined },
  { of: principle('x', { status: 'retired' }), stance: 'supports', refusal: 'principleRetired' },
  { of: principle('x', { mergedInto: 'y' }), stance: 'deviates', refusal: 'principleRetired' },
] as const)('a new citation that $stance answers $refusal', ({ of, stance, refusal }) => {
  expect(citationPrincipleRefusal(of, stance)).toBe(refusal)
})
