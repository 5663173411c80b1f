/*
 * Checks what gives way when the ruler or the lane gets narrow: which words the cells keep, and
 * which milestones share a mark. Both depend on a width in pixels, and at width 0, before anything
 * is measured, words stay whole and marks stay apart.
 */
import { expect, test } from 'vitest'

import { mergedMilestones } from './milestoneClusters.ts'
import { wordedRuler } from './ruler.ts'

/**
 * Takes 7 px for each character, so fits can be worked out by hand. A week in 107 days on 900 px
 * has about 59 px, too few for the 70 of "4 Jan 2027" but enough for "2027"; on 1250 px it has
 * about 82.
 */
const words = (start: string, days: number, width: number) =>
  wordedRuler({ start, days }, width, 'en-GB', 7).map(({ word }) => word)

test.each([
  {
    what: 'months, the first one clipped',
    ruler: words('2026-10-28', 150, 450),
    says: ['', 'Nov 2026', 'Dec', 'Jan 2027', 'Feb', 'Mar'],
  },
  {
    what: 'whole months beside one that is cut off',
    ruler: words('2026-10-25', 150, 450),
    says: ['', 'Nov 2026', 'Dec', 'Jan 2027', 'Feb', 'Mar'],
  },
  {
    what: 'each year where it first has room beside its day',
    ruler: words('2026-12-15', 107, 1250).slice(0, 5),
    says: ['2026', '21 Dec', '28 Dec', '4 Jan 2027', '11 Jan'],
  },
  {
    what: 'the year alone where it has room nowhere else',
    ruler: words('2026-12-15', 107, 900).slice(0, 5),
    says: ['2026', '21 Dec', '28 Dec', '2027', '11 Jan'],
  },
  {
    what: 'months where the days of weeks have no room',
    ruler: words('2026-12-15', 107, 600),
    says: ['Dec 2026', 'Jan 2027', 'Feb', 'Mar'],
  },
  {
    what: 'quarters where months have no room',
    ruler: words('2026-01-01', 365, 300),
    says: ['Q1 2026', 'Q2', 'Q3', 'Q4'],
  },
  { what: 'initials for all months', ruler: words('2026-01-01', 90, 90), says: ['J', 'F', 'M'] },
  {
    what: 'weeks by their Monday',
    ruler: words('2026-06-03', 28, 560),
    says: ['1 Jun 2026', '8 Jun', '15 Jun', '22 Jun', ''],
  },
  {
    what: 'decades in a hundred years',
    ruler: words('2000-01-01', 36525, 900).slice(0, 3),
    says: ['2000', '2005', '2010'],
  },
  {
    what: 'whole words before it is measured',
    ruler: words('2026-11-01', 28, 0).slice(1, 2),
    says: ['2 Nov'],
  },
])('a ruler says $what', ({ ruler, says }) => {
  expect(ruler).toEqual(says)
})

// At 365 px a day is one pixel wide. The second mark lies 10 px from the first and joins it; the
// third lies 19 px from the first and stands alone, though only 9 px from the second.
test.each([
  { width: 365, merged: [['a', 'b'], ['c']] },
  { width: 0, merged: [['a'], ['b'], ['c']] },
])('marks nearer than their size are one, counted from its first ($width px)', ({ width, merged }) => {
  // Out of order and with one day outside the view, so that sorting and leaving out are checked as
  // well.
  const items = [
    { id: 'c', day: '2026-02-20', label: '' },
    { id: 'a', day: '2026-02-01', label: '' },
    { id: 'b', day: '2026-02-11', label: '' },
    { id: 'outside', day: '2027-02-11', label: '' },
  ]
  const clusters = mergedMilestones({ start: '2026-01-01', days: 365 }, width, items)
  expect(clusters.map((cluster) => cluster.items.map(({ id }) => id))).toEqual(merged)
})
