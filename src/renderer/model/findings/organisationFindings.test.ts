import { expect, test } from 'vitest'

import { DEFAULT_TRANSLATE } from '#shared/words/translate.ts'

import { holds, organisationOf } from '../../../../test/drivers/organisationOf.ts'
import type { ModelAt } from '../repositories/readScopes.ts'
import { indexScopes } from '../treeIndex/treeIndex.ts'
import { indexWithUnread } from '../treeIndex/unreadScopes.ts'
import { findingSentence } from './findingWords.ts'
import { organisationFindings, readTogether } from './organisationFindings.ts'

interface Kept extends NonNullable<Parameters<typeof organisationOf>[0]> {
  readonly unitTypeId?: string
  readonly functions?: readonly string[]
  /** Functions for which the unit “ops” answers. */
  readonly assigned?: readonly string[]
}

/** The organisation keeps the operating model, and each scope its own units and people. */
function found(scopes: Readonly<Record<string, Kept>>, unread: readonly string[] = []) {
  const models = Object.entries(scopes).map(
    ([path, { unitTypeId, functions = [], assigned = [], ...said }]) => {
      const { units, ...lists } = organisationOf(said)
      const elements = [...units, ...functions.map((id) => ({ id, kind: 'function', name: id }))]
      const relations = assigned.map((id) => ({ id, type: 'assigned', sourceId: 'ops', targetId: id }))
      return { path, ...(unitTypeId && { unitTypeId }), model: { elements, relations, ...lists } }
    },
  )
  const index = indexWithUnread(indexScopes(models as unknown as readonly ModelAt[]), unread)
  return organisationFindings(index, '2030-06-01')
}

const roles = { lead: {}, member: {} }
const team = { top: true } as const

test('a slot that is too empty is found in the scope that keeps the unit, unless another scope would not read', () => {
  const scopes = {
    '': { roles, unitTypes: { team: { ...team, slots: [{ role: 'lead', min: 2 }] } } },
    it: { units: { ops: {} }, assignments: [holds('ada', 'lead', 'ops')] },
  }
  const vacant = { scope: 'it', id: 'ops', name: 'ops', detail: 'lead', fields: ['lead'], count: 1, limit: 2 }
  expect(found(scopes)).toEqual([{ key: 'check.roleVacant', ...vacant }])
  expect(found(scopes, ['sales'])).toEqual([])
})

test('people with too much work are found wherever some of it is kept, which is read as one finding, and roles in units that are gone', () => {
  const half = { share: 0.5 }
  const findings = found({
    '': { roles, unitTypes: { team } },
    b: { units: { ops: {} }, assignments: [holds('ada', 'lead', 'ops')] },
    a: { assignments: [holds('ada', 'member', 'ops', half), holds('bob', 'lead', 'gone', half)] },
  })
  const ada = { key: 'check.personOverloaded', id: 'ada', name: 'ada', person: 'ada', count: 150 }
  expect(findings).toEqual([
    {
      key: 'check.assignmentOrphaned',
      scope: 'a',
      id: 'bob lead gone',
      name: 'bob',
      person: 'bob',
      detail: 'lead',
    },
    { ...ada, scope: 'a' },
    { ...ada, scope: 'b' },
  ])
  expect(readTogether(findings)).toEqual(findings.slice(0, 2))
})

test('scopes and the units that serve them have to fit each other', () => {
  const findings = found({
    '': { roles, unitTypes: { team, squad: { name: 'Squad' } } },
    it: {
      unitTypeId: 'squad',
      units: { ops: { scopes: ['it', 'gone', 'gone'] } },
      functions: ['own'],
      assigned: ['own', 'sell'],
    },
    lost: { unitTypeId: 'old' },
    sales: { unitTypeId: 'team', functions: ['sell'] },
  })
  expect(findings.map(({ key, scope, name, fields = [] }) => [key, scope, name, ...fields])).toEqual([
    ['check.unitSpans', 'it', 'ops'],
    ['check.unitNotServing', 'it', 'sell', 'ops', 'sell'],
    ['check.scopeTypeDisagrees', 'it', 'team', 'squad', 'ops'],
    ['check.scopeTypeGone', 'lost', 'old', 'old'],
    ['check.scopeTypeUnserved', 'sales', 'team', 'team'],
    ['check.servedScopeGone', 'it', 'ops', 'gone'],
  ])
})

test('a loop of reporting lines that is still to come says its day', () => {
  const solid = { kind: 'solid' } as const
  const to = (unit: string) => ({ scope: '', unit, role: 'lead' })
  const line = { role: 'lead', ...solid }
  const findings = found({
    '': {
      roles: { lead: { manages: true } },
      unitTypes: { team: { ...team, slots: [{ role: 'lead', min: 0 }] } },
      units: {
        a: { reportingLines: [{ ...line, to: to('b') }] },
        b: { reportingLines: [{ ...line, to: to('a'), from: '2031-01-01' }] },
        c: { reportingLines: [{ ...line, to: to('gone') }] },
      },
    },
  })
  expect(findings).toEqual([
    {
      key: 'check.reportingLoop',
      scope: '',
      id: 'a',
      name: 'a',
      detail: 'lead (a) → lead (b) · 2031-01-01',
      fields: ['lead', 'b', 'lead'],
    },
    {
      key: 'check.reportingVacant',
      scope: '',
      id: 'a',
      name: 'a',
      detail: 'lead → lead (b)',
      fields: ['lead', 'b', 'lead'],
    },
    { key: 'check.reportingDangling', scope: '', id: 'c', name: 'c', detail: 'lead', fields: ['lead'] },
  ])
  expect(findingSentence(findings[0]!, DEFAULT_TRANSLATE, 'en', String)).toContain('· 1 Jan 2031')
})
