import { expect, test } from 'vitest'

import { flagPatch, nameArgument, orderPatch, textPatch } from './argumentReaders.ts'

test.each([
  [{}, {}],
  [{ group: ' Sales ' }, { group: 'Sales' }],
  [{ group: '  ' }, { group: undefined }],
  [{ group: null }, { group: undefined }],
])('a text is trimmed, and cleared only where it was given: %j', (args, patch) => {
  expect(textPatch(args, 'group')).toStrictEqual(patch)
})

test('a number, a flag and a name are read the same way', () => {
  expect(orderPatch({ order: 0 })).toStrictEqual({ order: 0 })
  expect(orderPatch({ order: null })).toStrictEqual({ order: undefined })
  expect(flagPatch({ top: false }, 'top')).toStrictEqual({ top: undefined })
  expect(nameArgument(' Lead ')).toBe('Lead')
  expect(nameArgument(null)).toMatchObject({ refusal: 'agent.badArguments' })
})
