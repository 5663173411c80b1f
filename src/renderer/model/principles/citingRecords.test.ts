import { expect, test } from 'vitest'

import type { Citation, CitationStance } from '../kinds/citation.ts'
import type { Solution } from '../kinds/solution.ts'
import { fromArrays, toArrays } from '../kinds/workingModel.ts'
import { citationRefusal, mayRemove } from './citationRefusal.ts'
import { citedNearbyIn, labelElsewhere, recordLabelIn } from './citingRecords.ts'
import { principleUse } from './principleUse.ts'

const flexible = { regime: 'flexible', status: 'accepted' } as const

test.each([
  {
    of: { ...flexible, status: 'retired' },
    kind: 'observation',
    stance: 'supports',
    refusal: 'stanceNotHere',
  },
  {
    of: { ...flexible, status: 'retired' },
    kind: 'element',
    stance: 'supports',
    refusal: 'principleRetired',
  },
  { of: { ...flexible, regime: 'fixed' }, kind: 'decision', stance: 'deviates', refusal: 'principleFixed' },
  { of: flexible, kind: 'decision', stance: 'deviates', reason: '  ', refusal: 'reasonMissing' },
  { of: flexible, kind: 'decision', stance: 'deviates', reason: 'Costs', refusal: undefined },
  { of: flexible, kind: 'observation', stance: 'chafes', refusal: undefined },
] as const)('whether a $kind $stance “$reason”: $refusal', ({ of, kind, stance, refusal, ...given }) => {
  expect(citationRefusal(of, kind, stance, 'reason' in given ? given.reason : undefined)).toBe(refusal)
})

const citation = (about: string, stance: CitationStance = 'supports', scope = ''): Citation => {
  const [kind = '', id = ''] = about.split(' ')
  return { id: about, about: { kind, id }, principle: { scope, id: 'open' }, stance, on: '2026-01-01' }
}

test('a principle may go while only one of the same id in another scope is cited', () => {
  const citations = [citation('element crm', 'supports', 'it')]
  expect([mayRemove({ id: 'open' }, '', citations), mayRemove({ id: 'open' }, 'it', citations)]).toEqual([
    true,
    false,
  ])
})

test('an observation tests a principle, whatever it says of it', () => {
  const citations = [
    citation('decision d'),
    citation('decision e', 'deviates'),
    citation('observation o', 'holds'),
    citation('observation p', 'missing'),
    citation('element crm', 'supports', 'it'),
  ]
  const use = principleUse({ scope: '', id: 'open' }, citations)
  expect(use).toEqual({ cited: 1, departed: 1, tested: 2, holds: 1, chafes: 0, missing: 1 })
})

const decision = (id: string, subjectId?: string) => ({
  id,
  number: 3,
  title: `About ${id}`,
  status: 'proposed' as const,
  date: '2026-01-01',
  body: '',
  signers: [],
  ...(subjectId && { subjectId }),
})
const model = fromArrays({
  name: 'Sales',
  elements: [{ id: 'crm', kind: 'application', name: 'CRM', lifecycle: 'live' }],
  relations: [],
  diagrams: [],
  decisions: [decision('d', 'crm'), decision('e', 'crm'), decision('loose')],
})

test.each([
  { about: { kind: 'decision', id: 'd' }, label: 'ADR-0003 About d' },
  { about: { kind: 'element', id: 'crm' }, label: 'CRM' },
  { about: { kind: 'decision', id: 'gone' }, label: 'gone' },
])('$about.kind $about.id is called $label', ({ about, label }) => {
  expect(recordLabelIn(model, about)).toBe(label)
})

test('a record of another scope is named as far as the index knows it', () => {
  const solutions = [{ id: 'split', number: 4, title: 'Split it' } as Solution]
  const elsewhere = { ...toArrays(model), solutions }
  const labelled = (kind: string, id: string) => labelElsewhere(elsewhere, { kind, id })
  expect(labelled('element', 'crm')).toBe('CRM')
  expect(labelled('solution', 'split')).toBe('SO-0004 Split it')
  expect(labelled('decision', 'd')).toBeUndefined()
})

test.each([
  { about: { kind: 'decision', id: 'd' }, count: 2 },
  { about: { kind: 'element', id: 'crm' }, count: 2 },
  { about: { kind: 'decision', id: 'loose' }, count: 0 },
  { about: { kind: 'solution', id: 'crm' }, count: 0 },
])('near $about.kind $about.id $count citations are about the same element', ({ about, count }) => {
  const citations = ['decision d', 'decision e', 'element crm', 'decision loose'].map((each) =>
    citation(each),
  )
  expect(citedNearbyIn(model, citations, about)).toHaveLength(count)
})
