import { expect, test } from 'vitest'

import { element, flow, openBoard } from '#test/drivers/openBoard.ts'

import { elementFacts } from './elementFacts.ts'

const RETIRED = { lifecycleDates: { retired: '2027-01-01' } }
const { model } = openBoard({
  elements: [
    element('crm', 'application'),
    element('shop', 'application'),
    element('old', 'application', RETIRED),
  ],
  relations: [
    flow('always', 'crm', 'shop'),
    flow('until its end is gone', 'old', 'crm'),
    flow('later', 'crm', 'shop', { validFrom: '2030-01-01' }),
  ],
})

test.each([
  { day: '2026-11-08', lines: 'inspector.linesOther 2' },
  { day: '2027-11-08', lines: 'inspector.linesOne 1' },
  { day: '2030-11-08', lines: 'inspector.linesOther 2' },
])('on $day a card has the lines of that day', ({ day, lines }) => {
  const said = elementFacts({ element: model.elements[0]!, model }, day, (key, { count } = {}) =>
    [key, count].join(' '),
  )
  expect(said).toContain(lines)
})

test('a card is in the phase of the day', () => {
  const phases = ['2026-11-08', '2027-11-08'].map(
    (day) => elementFacts({ element: model.elements[2]!, model }, day, (key) => key).split(' · ')[0],
  )
  expect(phases).toEqual(['lifecycle.live', 'lifecycle.retired'])
})
