import { expect, test } from 'vitest'

import { aspectScale, aspectScalesRefusal, scaleOf } from '../kinds/aspectScales.ts'
import { heatOf, ratingOn, withRating } from './ratings.ts'

test('a scale runs from 1 to 5 unless said, and keeps no blank code', () => {
  expect(aspectScale('cost', ' Cost ', { code: ' ' })).toEqual({ key: 'cost', label: 'Cost', min: 1, max: 5 })
  expect(aspectScale('risk', 'Risk', { min: 0, max: 10, code: ' R ' })).toEqual({
    key: 'risk',
    label: 'Risk',
    min: 0,
    max: 10,
    code: 'R',
  })
})

test.each([
  { min: 0, max: 100, refused: false },
  { min: 0, max: 101, refused: true },
  { min: 3, max: 3, refused: true },
  { min: 0.5, max: 3, refused: true },
])('a scale from $min to $max is refused: $refused', ({ min, max, refused }) => {
  expect(aspectScalesRefusal([aspectScale('cost', 'Cost', { min, max })])).toBe(refused)
})

test('only a rating on its scale counts, whatever the scale is called', () => {
  const ratings = { cost: 4, risk: 9, effort: 2.5 }
  const on = (key: string) => ratingOn({ ratings }, aspectScale(key, key))
  expect(['cost', 'risk', 'effort', 'constructor'].map(on)).toEqual([4, undefined, undefined, undefined])
  expect(heatOf(aspectScale('cost', 'Cost'), 4)).toBe(0.75)
  expect(scaleOf([aspectScale('cost', 'Cost')], 'risk')).toBeUndefined()
  expect(withRating({ cost: 4 }, 'cost', undefined)).toBeUndefined()
})
