import { expect, test } from 'vitest'

import { remembering } from './remembering.ts'

test('what was asked for longest ago is forgotten first', () => {
  const names = remembering<string, string>(2)
  names.set('a', '')
  names.set('b', 'B')
  expect(names.get('a')).toBe('')
  names.set('c', 'C')
  expect([names.size, names.get('a'), names.get('b'), names.get('c')]).toEqual([2, '', undefined, 'C'])
})
