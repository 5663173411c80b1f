import { expect, test } from 'vitest'

import { element, line } from '../../../../test/drivers/smallRecords.ts'
import type { ModelAt } from '../repositories/readScopes.ts'
import { indexScopes } from '../treeIndex/treeIndex.ts'
import { identityFindings } from './identityFindings.ts'

const scope = (path: string, elements: readonly object[], relations: readonly object[] = []) =>
  ({ path, model: { elements, relations } }) as unknown as ModelAt
const said = (scopes: readonly ModelAt[]) =>
  identityFindings(indexScopes(scopes)).map(({ key, scope: at, id, scopes: others = [], fields = [] }) =>
    [key, at, id, ...others, ...fields].join(' '),
  )

test('a claim by two scopes, a copy that drifted and one that nobody defines are found where they are', () => {
  const scopes = [
    scope('a', [element('crm')]),
    scope('b', [element('crm')]),
    scope('c', [element('crm', { name: 'old', ref: 'a' }), element('gone', { ref: 'x' })]),
  ]
  expect(said(scopes)).toEqual([
    'check.conflict a crm b',
    'check.conflict b crm a',
    'check.drift c crm a',
    'check.dangling c gone',
  ])
})

test.each([
  { what: 'offered to another unit', more: {}, found: ['check.offeredNotShared it dns shop'] },
  { what: 'said to be shared', more: { shared: true }, found: [] },
])('a service that is $what gives $found', ({ more, found }) => {
  const owned = { partyId: 'sales' }
  const elements = [
    element('dns', { kind: 'platformService', ...more }),
    element('shop', owned),
    ...['cart', 'till'].map((id) => element(id, { kind: 'component', parentId: 'shop' })),
    element('own', { partyId: 'ops' }),
    element('nobodys'),
  ]
  const uses = ['cart', 'till', 'own', 'nobodys', 'unknown'].map((id) => line('uses', id, 'dns'))
  expect(said([scope('it', elements, [line('assigned', 'ops', 'dns'), ...uses])])).toEqual(found)
})

test('a function under one of another scope is a proposal', () => {
  const top = element('top', { kind: 'function' })
  const under = element('under', { kind: 'function', parentId: 'top' })
  const copy = { ...top, ref: '' }
  expect(said([scope('', [top]), scope('it', [copy, under])])).toEqual(['check.proposal it under'])
  expect(said([scope('', [top, under])])).toEqual([])
})
