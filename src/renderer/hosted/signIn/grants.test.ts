import { expect, test } from 'vitest'

import type { Grant, Role } from '#shared/protocol/frames.ts'
import { roleAt } from '#shared/protocol/grants.ts'

import { commenting, reading, shownRole } from './grants.ts'

const grant = (scope: string, role: Role): Grant => ({ scope, role })
const SCOPES = ['', 'sales', 'sales/web', 'salesforce', 'practice--ada']

test.each<[string, readonly Grant[], readonly (Role | undefined)[]]>([
  [
    'one on the organisation covers all but where somebody practises',
    [grant('', 'administrator')],
    ['administrator', 'administrator', 'administrator', 'administrator', undefined],
  ],
  [
    'one on a scope covers what lies in it, and the highest counts',
    [grant('sales', 'contributor'), grant('', 'viewer'), grant('practice--ada', 'contributor')],
    ['viewer', 'contributor', 'contributor', 'viewer', 'contributor'],
  ],
])('a right: %s', (_, grants, roles) => {
  expect(SCOPES.map((scope) => roleAt(grants, scope))).toEqual(roles)
})

test.each<[string, ReturnType<Parameters<typeof reading>[0]>, readonly string[]]>([
  ['nobody', null, []],
  ['a reader', { role: 'viewer' }, []],
  ['a contributor', { role: 'contributor' }, SCOPES],
  ['a reader by every right', { role: 'contributor', grants: [grant('', 'viewer')] }, []],
  ['an administrator by a right', { role: 'viewer', grants: [grant('', 'administrator')] }, SCOPES],
  [
    'a contributor to one scope',
    { role: 'viewer', grants: [grant('sales', 'contributor')] },
    ['sales', 'sales/web'],
  ],
])('%s writes only where they may', (_, you, writable) => {
  const { readsOnly, readOnlyAt } = reading(() => you)
  expect(SCOPES.filter((scope) => !readOnlyAt(scope))).toEqual(writable)
  expect(readsOnly()).toBe(writable.length === 0)
})

test('who may read may comment, and where somebody practises does not show in their role', () => {
  const grants = [
    grant('sales', 'administrator'),
    grant('hr', 'viewer'),
    grant('practice--ada', 'administrator'),
  ]
  const { mayComment, mayModerate } = commenting(() => ({ person: 'p1', grants }))
  expect(['sales', 'hr', 'it'].map((scope) => [mayComment(scope), mayModerate(scope)])).toEqual([
    [true, true],
    [true, false],
    [false, false],
  ])
  expect(commenting(() => ({ grants })).mayComment('sales')).toBe(false)
  expect(shownRole({ role: 'viewer', grants: grants.slice(1) })).toBe('viewer')
})
