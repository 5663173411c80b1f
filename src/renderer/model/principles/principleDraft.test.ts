/*
 * Checks how an edited draft becomes a principle again, how new group names turn into groups and
 * how principles are listed by group. The cases start from one fully filled principle and override
 * a few fields, so a failure points at the field that was changed.
 */
import { expect, test } from 'vitest'

import type { Principle } from '../kinds/principle.ts'
import { groupedPrinciples } from './groupedPrinciples.ts'
import { draftOf, principleOf, withNewGroups } from './principleDraft.ts'

const kept: Principle = {
  id: 'open',
  number: 7,
  title: 'Open first',
  statement: 'Open',
  rationale: 'Why',
  keywords: ['a', 'b'],
  aspects: [{ id: 'x', number: 1, text: 'Claim', nature: 'design' }],
  lastAspect: 1,
  groups: ['g'],
  regime: 'fixed',
  status: 'accepted',
  acceptedOn: '2025-01-01',
  sharpened: [{ on: '2025-02-01', note: 'Clearer' }],
}
const TODAY = '2026-01-01'

test('a principle that is opened and saved stays as it is', () => {
  expect(principleOf(draftOf(kept), kept, kept.groups, TODAY)).toEqual(kept)
})

// Blank text and lists of bare commas count as not given. A question survives only on a candidate,
// and the day of acceptance only on an accepted principle.
test.each([
  { change: { rationale: ' ', keywords: ' , ' }, lacks: ['rationale', 'keywords'], has: {} },
  {
    change: { status: 'candidate', question: ' Is it? ' },
    lacks: ['acceptedOn'],
    has: { question: 'Is it?' },
  },
  { change: { status: 'retired', question: 'Is it?' }, lacks: ['acceptedOn', 'question'], has: {} },
  { change: { keywords: ' c ,, d' }, lacks: [], has: { keywords: ['c', 'd'] } },
] as const)('saved with $change it lacks $lacks', ({ change, lacks, has }) => {
  const written = principleOf({ ...draftOf(kept), ...change }, kept, [], TODAY)
  // A key that is present but undefined would still fail here: the field has to be gone.
  for (const field of lacks) expect(written).not.toHaveProperty(field)
  expect(written).toMatchObject(has)
})

test('a candidate that is accepted takes the day, and claims without words go', () => {
  const draft = {
    ...draftOf(kept),
    aspects: [...kept.aspects, { ...kept.aspects[0]!, number: 2, text: ' ' }],
  }
  // The base has no acceptedOn and the draft carries none, so today is used; a day already in the
  // base would win.
  const written = principleOf(draft, { id: 'new', number: 8 }, [], TODAY)
  expect(written).toMatchObject({ acceptedOn: TODAY, aspects: kept.aspects })
})

test('a new group of a name that is there is that group', () => {
  const groups = [{ id: 'g', name: 'Data' }]
  // "data" finds "Data" whatever its capitals, and "people" finds the group that "People" has just
  // added, so one group is made and "g" is listed once.
  const draft = { groups: ['g'], newGroups: ['data', 'People', 'people'] }
  expect(withNewGroups(groups, draft, (prefix) => `${prefix}-1`)).toEqual({
    groups: [...groups, { id: 'pg-1', name: 'People' }],
    ids: ['g', 'pg-1'],
  })
})

test('principles stand under the first group they name, and the unfiled last', () => {
  const filed = (id: string, number: number, ...groups: string[]) => ({ ...kept, id, number, groups })
  // "late" goes under "g", which it names first, although "h" comes earlier among the groups.
  // "second" skips the unknown "gone" and lands in "h". "absorbed" is left out because it was
  // merged.
  const principles = [
    filed('late', 9, 'g', 'h'),
    filed('early', 1, 'g'),
    filed('loose', 2, 'gone'),
    filed('second', 3, 'gone', 'h'),
    { ...filed('absorbed', 4, 'g'), mergedInto: 'late' },
  ]
  // Sections follow this order, and "empty" gets none.
  const groups = ['h', 'empty', 'g'].map((id) => ({ id, name: id }))
  const sections = groupedPrinciples(principles, groups)
  expect(sections.map(({ group, principles: own }) => [group?.id, ...own.map(({ id }) => id)])).toEqual([
    ['h', 'second'],
    ['g', 'early', 'late'],
    [undefined, 'loose'],
  ])
})
