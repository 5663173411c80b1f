import { expect, test } from 'vitest'

import { element } from '#test/drivers/openBoard.ts'

import { indexedModel } from '../repositories/indexedModel.ts'
import { applicationNames } from './applicationNames.ts'
import { indexScopes } from './treeIndex.ts'

test('applications of one name say their scope, owner or kind, as much as tells them apart', () => {
  const named = (id: string, name: string, more = {}) => element(id, 'application', { name, ...more })
  const scopes = {
    sales: [
      named('s-crm', 'CRM'),
      named('s-rota', 'Rota', { owner: 'Ada' }),
      named('s-till', 'Till', { owner: 'Ada', category: 'Web' }),
      named('s-till-2', 'Till', { owner: 'Ada', category: 'Phone' }),
      named('same', 'Notes'),
      named('same-2', 'Notes'),
      named('shop', 'Shop'),
    ],
    it: [named('i-crm', 'CRM'), named('i-rota', 'Rota'), named('i-rota-2', 'Rota', { owner: 'Bo' })],
  }
  const index = indexScopes(
    Object.entries(scopes).map(([path, elements]) => ({
      path,
      model: indexedModel({ name: path, elements, relations: [], diagrams: [] }),
    })),
  )
  const nameInList = applicationNames(index, { nameOfScope: (path) => path.toUpperCase() })
  expect(Object.values(scopes).flat().map(nameInList)).toEqual([
    'CRM (SALES)',
    'Rota (SALES, Ada)',
    'Till (Web)',
    'Till (Phone)',
    'Notes',
    'Notes',
    'Shop',
    'CRM (IT)',
    'Rota (IT)',
    'Rota (IT, Bo)',
  ])
})
