/*
 * Pins down how scope paths are written into addresses, with the empty path leaving two slashes.
 */
import { expect, test } from 'vitest'

import { presenceRoute, stepsRoute } from './routes.ts'

test('a scope keeps its slashes in an address, and all other signs are escaped', () => {
  expect(stepsRoute('sales/north a?')).toBe('/api/scopes/sales/north%20a%3F/steps')
  expect(presenceRoute('')).toBe('/api/scopes//presence')
})
