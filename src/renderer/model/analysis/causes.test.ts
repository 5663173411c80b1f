import { expect, test } from 'vitest'

import { translator } from '#shared/words/translate.ts'

import type { Cause, CauseLink } from '../kinds/cause.ts'
import type { Solution } from '../kinds/solution.ts'
import {
  causeEvidence,
  causeTemplate,
  solutionTemplate,
  underHeading,
  withReason,
  writtenSections,
} from './bodySections.ts'
import {
  causeDepths,
  linkCause,
  type LinkContext,
  linkRefusal,
  type LinkRefusal,
  type LinkTarget,
  removeCause,
} from './causeLinks.ts'
import { updateCause, verifyCause } from './causes.ts'
import { makeCause, makeRootCause } from './rootRefusal.ts'

const t = translator('en')
const link = (id: string, scope?: string): CauseLink => ({ id, ...(scope && { scope }), strength: 'normal' })
const cause = (id: string, explains: readonly string[] = [], more: Partial<Cause> = {}): Cause => ({
  id,
  number: 1,
  title: id,
  state: 'assumed',
  body: '',
  explains: explains.map((each) => link(each)),
  ...more,
})
const merged = { history: [{ date: '2025-01-01', kind: 'merged', id: 'top' }] } as const

const causes = [
  cause('top', ['seen']),
  cause('mid', ['top']),
  cause('deep', ['mid']),
  cause('root', ['deep'], { root: true }),
  cause('old', ['top'], merged),
]
const context: LinkContext = {
  here: 'sales',
  below: [
    {
      scope: 'sales/emea',
      observations: [{ id: 'late' } as never],
      causes: [cause('plain'), cause('end', [], { root: true }), cause('past', [], merged)],
    },
  ],
}

test.each<{ from: string; to: LinkTarget; refusal: LinkRefusal | undefined }>([
  { from: 'deep', to: { id: 'top' }, refusal: undefined },
  { from: 'deep', to: { id: 'anything seen' }, refusal: undefined },
  { from: 'old', to: { id: 'mid' }, refusal: 'merged' },
  { from: 'mid', to: { id: 'old' }, refusal: 'merged' },
  { from: 'mid', to: { id: 'mid' }, refusal: 'self' },
  { from: 'mid', to: { id: 'root' }, refusal: 'root' },
  { from: 'top', to: { id: 'deep' }, refusal: 'loop' },
  { from: 'top', to: { id: 'plain', scope: 'sales/emea' }, refusal: undefined },
  { from: 'top', to: { id: 'late', scope: 'sales/emea' }, refusal: 'observationBelow' },
  { from: 'top', to: { id: 'end', scope: 'sales/emea' }, refusal: 'root' },
  { from: 'top', to: { id: 'past', scope: 'sales/emea' }, refusal: 'merged' },
  { from: 'top', to: { id: 'plain', scope: 'sales/apac' }, refusal: 'unknown' },
  { from: 'top', to: { id: 'plain', scope: 'sales' }, refusal: 'upward' },
  { from: 'top', to: { id: 'plain', scope: '' }, refusal: 'upward' },
  { from: 'top', to: { id: 'plain', scope: 'salesforce' }, refusal: 'sideways' },
])('$from explains $to.id of $to.scope: $refusal', ({ from, to, refusal }) => {
  expect(linkRefusal(causes, from, to, context)).toBe(refusal)
  const linked = linkCause(causes, from, { ...to, strength: 'weak' }, context)
  expect(linked === causes).toBe(refusal !== undefined)
})

test('a link that stands takes another strength in its place, whatever its target has become', () => {
  const held = [cause('haste', ['end', 'late']), cause('end', [], { root: true })]
  const [haste] = linkCause(held, 'haste', { id: 'end', strength: 'strong' })
  expect(haste?.explains).toEqual([{ id: 'end', strength: 'strong' }, link('late')])
})

test('a cause ends the chain only while no other explains it and no solution needs it', () => {
  const top = causes[0] as Cause
  expect(makeRootCause(causes, 'top')).toMatchObject({ ok: false, causes: [{ id: 'mid' }], above: [] })
  const above = { scope: '', cause: cause('high'), strength: 'weak' } as const
  expect(makeRootCause([top], 'top', [above])).toMatchObject({ ok: false, above: [above] })
  const alone = [top, cause('old', ['top'], merged)]
  expect(makeRootCause(alone, 'top')).toMatchObject({ ok: true, causes: [{ root: true }, {}] })

  const solution = { id: 's', number: 2, title: 'Teach', addresses: [link('root')] } as unknown as Solution
  const refusal = { refusal: 'command.rootAddressed', solutions: [{ id: 's', number: 2, title: 'Teach' }] }
  expect(makeCause(causes, 'root', [solution])).toEqual({ ok: false, ...refusal })
  expect(makeCause([cause('root', [], { root: true })], 'root', [])).toEqual({
    ok: true,
    causes: [cause('root')],
  })
})

test('depth counts causes, and ends in a loop', () => {
  const depthOf = (id: string, list: readonly Cause[]) => causeDepths(list).get(id)
  expect(['top', 'deep', 'root'].map((id) => depthOf(id, causes))).toEqual([1, 3, 4])
  expect(depthOf('a', [cause('a', ['b']), cause('b', ['a'])])).toBe(3)
  const chain = Array.from({ length: 20_000 }, (_, at) => cause(`c${at}`, [`c${at + 1}`]))
  expect(depthOf('c0', chain)).toBe(20_000)
})

test('a removed cause leaves no link behind', () => {
  expect(removeCause({ observations: [], causes }, 'mid').causes[1]?.explains).toEqual([])
})

const proved = '## waarom we DIT denken ##\n\nSaid so\n\n### Wie wir das prüfen\nCounted\n'

test('a cause is verified by what its text says, in whatever language, or by a word for it', () => {
  const list = [cause('a'), cause('b', [], { body: proved })]
  expect(updateCause(list, 'a', { state: 'verified', title: ' A ' })[0]).toEqual(
    cause('a', [], { title: 'A' }),
  )
  expect(updateCause(list, 'a', { state: 'verified', body: proved })[0]?.state).toBe('verified')

  const date = '2025-03-01'
  expect(verifyCause(list, 'a', { date, t, confirmed: ' ' })).toBe(list)
  expect(verifyCause(list, 'b', { date, t })[1]).toEqual({ ...list[1], state: 'verified' })
  expect(verifyCause(list, 'a', { date, t, confirmed: 'Ada saw it' })[0]).toMatchObject({
    state: 'verified',
    body: '## How to verify it\n\n2025-03-01: Ada saw it\n',
  })
  expect(causeEvidence(causeTemplate(t))).toEqual({ why: false, verify: false, complete: false })
})

test.each([
  {
    where: 'in an empty section',
    body: causeTemplate(t),
    is: '## Why we think so\n\nx\n\n## How to verify it\n',
  },
  { where: 'after what stands there', body: '# Why we think so\na\n\n\n', is: '# Why we think so\na\n\nx\n' },
  { where: 'in a section of its own', body: 'a \n\n', is: 'a\n\n## Why we think so\n\nx\n' },
])('a reason is written $where', ({ body, is }) => {
  expect(withReason(body, ' x ', t)).toBe(is)
  expect(underHeading(body, 'observation.tplWhy', 'x', t)).toBe(is)
})

test('a text is read without the headings of its template that hold nothing', () => {
  expect(writtenSections(solutionTemplate(t))).toBe('')
  const merged = '## From OB-0003\n\n## Evidence\n\n### Photos\n\nTwo.\n'
  expect(writtenSections(`${causeTemplate(t)}\n${merged}`)).toBe(merged)
})
