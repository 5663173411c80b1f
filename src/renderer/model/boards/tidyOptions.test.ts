import { expect, test } from 'vitest'

import { BOARD_TIDY_DEFAULTS, DEFAULT_TIDY_OPTIONS, tidyOptions } from './tidyOptions.ts'

test('stored settings read field by field, and else have the defaults', () => {
  const stored = { direction: 'diagonal', density: 'spacious', pinGroups: 'yes', pinAnchorPoints: false }
  expect(tidyOptions(stored, BOARD_TIDY_DEFAULTS)).toEqual({
    ...BOARD_TIDY_DEFAULTS,
    density: 'spacious',
    pinAnchorPoints: false,
  })
  expect(tidyOptions('compact', DEFAULT_TIDY_OPTIONS)).toBe(DEFAULT_TIDY_OPTIONS)
})
