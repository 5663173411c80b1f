import { expect, test } from 'vitest'

import type { CheckKey } from '../checks/checkCatalogue.ts'
import type { CheckInstance } from './checkInstances.ts'
import { checksByCategory } from './checksByCategory.ts'
import { firstAccepted, firstCheck, heldByTwo, workSections } from './workSections.ts'

type Counts = { readonly [Check in CheckKey]?: number }

/** Findings of each check, in "a" and "b" by turns; of the accepted ones only how many. */
function found(shown: Counts, marked: Counts = {}, unread: readonly string[] = []) {
  const instances = (counts: Counts) =>
    Object.entries(counts).flatMap(([key, count]) =>
      Array.from({ length: count }, (_, at) => ({ key, scope: at % 2 ? 'b' : 'a' }) as CheckInstance),
    )
  const accepted = instances(marked).map((item) => ({ item, scope: '', mark: {} as never }))
  return checksByCategory({ shown: instances(shown), marked: accepted }, { unread: () => unread })
}

const sections = (categories: ReturnType<typeof found>, group: string) =>
  workSections(categories, group).map(({ id, count, rows }) => [id, count, rows[0]?.key])

test('checks stand by what there is to do, the biggest first', () => {
  const categories = found(
    { 'check.drift': 1, 'check.roleVacant': 3, 'check.conflict': 1, 'check.proposal': 2 },
    { 'check.unitSpans': 2, 'check.planOverdue': 1 },
  )
  expect(sections(categories, 'weight')).toEqual([
    ['fix', 1, 'check.conflict'],
    ['review', 4, 'check.roleVacant'],
    ['note', 2, 'check.proposal'],
    ['accepted', 3, 'check.planOverdue'],
    ['nothing', 37, 'check.kindClash'],
    ['notCounted', 8, 'check.danglingEnd'],
  ])
  expect(sections(categories, 'scope')).toEqual([
    ['scope:a', 5, 'check.conflict'],
    ['scope:b', 2, 'check.proposal'],
  ])
  expect(sections(categories, 'none')).toEqual([['all', 7, 'check.roleVacant']])
  expect([firstCheck(categories), firstAccepted(categories)]).toEqual(['check.conflict', 'check.unitSpans'])
})

test('where a scope is not read, what it could answer for is neither found nor in order', () => {
  const [nothing, notCounted] = workSections(found({}, {}, ['a']), 'weight')
  expect(nothing?.rows.some(({ key }) => key === 'check.dangling')).toBe(false)
  expect(notCounted?.rows.some(({ key, unread }) => key === 'check.dangling' && unread)).toBe(true)
  expect(firstCheck(found({}))).toBeUndefined()
})

test.each([
  { counts: [8, 3, 1], held: 11 },
  { counts: [2, 1, 2, 1, 2], held: undefined },
  { counts: [8, 3], held: undefined },
])('two checks hold most of $counts: $held', ({ counts, held }) => {
  const keys = ['check.drift', 'check.roleVacant', 'check.unitSpans', 'check.planOverdue', 'check.unmapped']
  const categories = found(Object.fromEntries(counts.map((count, at) => [keys[at], count])))
  const rows = categories.flatMap(({ rows: all }) => all.filter(({ shown }) => shown.length > 0))
  expect(heldByTwo(rows)).toBe(held)
})
