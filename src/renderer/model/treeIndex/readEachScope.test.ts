/*
 * Checks which scopes readEachScope reads anew and which answers it keeps. The reader notes each
 * path it is called with, so every step can compare both the answers and the scopes read for them.
 */
import { expect, test } from 'vitest'

import { element } from '../../../../test/drivers/smallRecords.ts'
import type { ModelAt } from '../repositories/readScopes.ts'
import { readEachScope } from './readEachScope.ts'
import { indexScopes } from './treeIndex.ts'

test('after an edit only the scopes are read again that it touches', () => {
  const scope = (path: string, ...elements: readonly object[]) =>
    ({ path, model: { elements, relations: [] } }) as unknown as ModelAt
  const read: string[] = []
  // An element without a parent looks itself up, so each answer depends on at least one index
  // entry.
  const names = readEachScope(({ path, model }, lookup, { mark }: { readonly mark: string }) => {
    read.push(path)
    return model.elements.map(({ id, parentId = id }) => `${lookup(parentId)?.name ?? ''}${mark}`).join()
  })
  const readAfter = (scopes: readonly ModelAt[], mark = '.') => {
    read.length = 0
    // The names must come first: working them out fills `read`, which is then copied before the
    // next call empties it.
    return [names(scopes, indexScopes(scopes), { mark }), [...read]]
  }

  const [a, b, c] = [
    scope('a', element('crm')),
    scope('b', element('web', { parentId: 'crm' })),
    scope('c', element('erp')),
  ]
  expect(readAfter([a, b, c])).toEqual([
    ['crm.', 'crm.', 'erp.'],
    ['a', 'b', 'c'],
  ])
  expect(readAfter([a, b, c])).toEqual([['crm.', 'crm.', 'erp.'], []])
  // `b` looked up only `crm`, whose entry is unchanged, so the added element does not touch it.
  expect(readAfter([scope('a', element('crm'), element('new')), b, c])[1]).toEqual(['a'])
  expect(readAfter([scope('a', element('crm', { name: 'CRM' })), b, c])).toEqual([
    ['CRM.', 'CRM.', 'erp.'],
    ['a', 'b'],
  ])
  // The new mark alone makes both scopes read again, and `crm`, now gone from the index, leaves an
  // empty name.
  expect(readAfter([b, c], '!')).toEqual([
    ['!', 'erp!'],
    ['b', 'c'],
  ])
})
