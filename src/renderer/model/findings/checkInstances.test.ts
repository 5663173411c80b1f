import { expect, test } from 'vitest'

import { DEFAULT_TRANSLATE } from '#shared/words/translate.ts'

import { element, line, unit } from '../../../../test/drivers/smallRecords.ts'
import type { Finding } from '../checks/finding.ts'
import { grouped } from '../lists/grouped.ts'
import type { ModelAt } from '../repositories/readScopes.ts'
import { indexScopes } from '../treeIndex/treeIndex.ts'
import { indexWithUnread } from '../treeIndex/unreadScopes.ts'
import { type CheckInstance, treeInstances } from './checkInstances.ts'
import { checksByCategory } from './checksByCategory.ts'

type Lists = Partial<Record<keyof ModelAt['model'], readonly object[]>>
interface Looked {
  readonly home?: string
  readonly findings?: readonly Finding[]
  readonly unread?: readonly string[]
}

function lookAt(
  scopes: Readonly<Record<string, Lists>>,
  { home = '', findings = [], unread = [] }: Looked = {},
) {
  const models = Object.entries(scopes).map(([path, lists]) => {
    return { path, model: { elements: [], relations: [], ...lists } as unknown as ModelAt['model'] }
  })
  const index = indexWithUnread(indexScopes(models), unread)
  const instances = treeInstances({
    home,
    index,
    models,
    treeFindings: grouped(findings, ({ scope }) => [scope]),
    today: '2030-06-01',
    t: DEFAULT_TRANSLATE,
    language: 'en',
    nameOfScope: (path) => path || 'Acme',
    personName: (id) => id.toUpperCase(),
  })
  return { instances, categories: checksByCategory({ shown: instances, marked: [] }, index) }
}

test('a home shows what is found in its scope and below, by scope and then by sentence', () => {
  const found = (scope: string, name: string, more: Partial<Finding> = {}): Finding => {
    return { key: 'check.drift', scope, id: name, name, scopes: ['x'], ...more }
  }
  const { instances } = lookAt(
    {},
    {
      home: 'a',
      findings: [
        found('a/b', 'erp'),
        found('a', 'web'),
        found('a', 'crm'),
        found('a', 'crm'),
        found('ab', 'till'),
      ],
    },
  )
  expect(instances.map(({ scope, subject }) => `${scope} ${subject}`)).toEqual(['a crm', 'a web', 'a/b erp'])
})

test('people are said by the name that may be shown, and roles are told apart', () => {
  const orphaned = {
    key: 'check.assignmentOrphaned',
    scope: 'a',
    id: 'x',
    name: 'ada',
    person: 'ada',
  } as const
  const { instances } = lookAt({}, { findings: [{ ...orphaned, detail: 'Lead' }] })
  expect(instances).toMatchObject([
    { subject: 'ADA', role: 'Lead', text: expect.stringContaining('ADA') as string },
  ])
})

test('a successor that another scope defines comes too late by the days that this scope gives it', () => {
  const old = element('old', { successorId: 'new', lifecycleDates: { retired: '2031-01-01' } })
  const defined = element('new', { lifecycle: 'planned', lifecycleDates: { live: '2031-02-01' } })
  const { instances } = lookAt({
    a: { elements: [old, element('new', { ref: 'b' })] },
    b: { elements: [defined] },
  })
  expect(instances.map(({ key }) => key)).toContain('check.successorTooLate')
})

test('two parts of an application on platforms that go first are two findings', () => {
  const retired = { lifecycleDates: { retired: '2031-01-01' } }
  const part = (id: string) => element(id, { kind: 'component', parentId: 'crm' })
  const elements = [
    element('crm', { partyId: 'ops' }),
    part('web'),
    part('db'),
    element('cloud', { kind: 'platform', ...retired }),
  ]
  const relations = [line('hostedOn', 'web', 'cloud'), line('hostedOn', 'db', 'cloud')]
  const { instances } = lookAt({ a: { elements, relations } })
  const early = instances.filter(({ key }) => key === 'check.platformRetiresFirst')
  expect(new Set(early.map(({ id }) => id)).size).toBe(2)
})

test('a unit over its limit is told once, and an interaction at the homes of its own units only', () => {
  const type = { id: 'team', name: 'Team', top: true, within: [], slots: [], limit: 0 }
  const scopes = {
    '': { unitTypes: [type] },
    a: {
      elements: [unit('ops'), unit('net'), element('crm', { partyId: 'ops' })],
      relations: [line('interacts', 'ops', 'net')],
    },
    b: {},
  }
  const over = { key: 'check.unitOverLimit', scope: 'a', id: 'ops', name: 'ops' } as const
  const keysAt = (home: string) => lookAt(scopes, { home, findings: [over] }).instances.map(({ key }) => key)
  expect(keysAt('a')).toEqual(['check.unitOverLimit', 'check.interactionUnused'])
  expect(keysAt('b')).toEqual([])
})

test('every check has its row, and says when it could not be judged', () => {
  const service = { a: { elements: [element('dns', { kind: 'platformService' })] } }
  const rowsAt = (unread: readonly string[]) =>
    lookAt(service, { unread }).categories.flatMap(({ rows }) => rows)
  const rowOf = (key: string, unread: readonly string[] = []) => rowsAt(unread).find((row) => row.key === key)
  expect(rowsAt([])).toHaveLength(51)
  expect(rowOf('check.unrealised')).toMatchObject({ counted: true, shown: [{ subject: 'dns' }] })
  expect(rowOf('check.unrealised', ['b'])).toMatchObject({ counted: false, unread: true, shown: [] })
  expect(rowOf('check.notDrawn', ['b'])).toMatchObject({ counted: false, shown: [] })
  expect(rowOf('check.notDrawn', ['b'])).not.toHaveProperty('unread')

  const { categories } = lookAt(service)
  const landscape = categories[0]?.rows.map(({ entry }) => entry.weight)
  expect(landscape).toEqual([...Array(5).fill('fix'), ...Array(8).fill('review'), ...Array(2).fill('note')])
})

test('what only a whole scope can tell is called fine only once every scope was looked into', () => {
  const found = { key: 'check.danglingEnd' } as CheckInstance
  const rowsAt = (isAllRead: boolean) =>
    checksByCategory({ shown: [found], marked: [] }, { unread: () => [] }, isAllRead).flatMap(
      ({ rows }) => rows,
    )
  const countedAt = (isAllRead: boolean) =>
    ['check.danglingEnd', 'check.notDrawn'].map(
      (key) => rowsAt(isAllRead).find((row) => row.key === key)?.counted,
    )
  expect(countedAt(false)).toEqual([true, false])
  expect(countedAt(true)).toEqual([true, true])
})
