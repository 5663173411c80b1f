import { expect, test } from 'vitest'

import { fileNameOf, fileNamesOf, idOfFileName, idsAsNames } from './fileNameOf.ts'

test.each([
  ['order-intake', 'order-intake'],
  ['sales.eu~Crm_2', 'sales.eu~Crm_2'],
  ['c#1-a', 'c%231-a'],
  ['../../etc', '%2E%2E%2F%2E%2E%2Fetc'],
  ['a..b.', 'a%2E%2Eb%2E'],
  ['50% café\\', '50%25%20caf%C3%A9%5C'],
  ['con', '%63on'],
  ['LPT1.x', '%4CPT1.x'],
  ['console', 'console'],
])('the id %j names the file %s, and back', (id, name) => {
  expect(fileNameOf(id)).toBe(name)
  expect(idOfFileName(name)).toBe(id)
})

test.each(['a b', '%', '%ff', ''])('%j is the name of no id', (name) => {
  expect(idOfFileName(name)).toBeUndefined()
})

test('ids that differ in capitals alone get names that do not', () => {
  const ids = ['CRM', 'crm', 'Crm', 'c#R', 'erp', 'con']

  expect(Object.fromEntries(fileNamesOf(ids))).toEqual({
    CRM: '%43%52%4D',
    crm: 'crm',
    Crm: '%43rm',
    'c#R': 'c%23R',
    erp: 'erp',
    con: '%63on',
  })
  expect([...idsAsNames([...ids, 'a'.repeat(101)])].toSorted()).toEqual(['crm', 'erp'])
})
