import { expect, test } from 'vitest'

import { isSpacedLabel, labelSlug } from './labelSlug.ts'

test.each([
  ['Één  plan, 2026!', 'een-plan-2026'],
  ['v1.0', 'v1-0'],
  ['… ', ''],
])('the label "%s" comes down to "%s"', (name, slug) => {
  expect(labelSlug(name)).toBe(slug)
})

test.each([
  ['0a1b2c3d-0000-4000-8000-0123456789ab/v1-0', true],
  ['f-9z/plan', true],
  ['f-9z/plan-', false],
  ['f-9z/a/b', false],
  ['plan', false],
  ['F-9z/plan', false],
])('the tag "%s" is a label of a scope: %s', (tag, isSpaced) => {
  expect(isSpacedLabel(tag)).toBe(isSpaced)
})
