import { expect, test } from 'vitest'

import { holds, organisationOf } from '../../../../test/drivers/organisationOf.ts'
import { holdersBySlot } from './holdersBySlot.ts'
import { unitFindings } from './unitFindings.ts'

const DAY = '2025-06-01'
const ended = { until: '2025-05-31' }

test('what does not fit the operating model is found, unit by unit and then by assignment', () => {
  const organisation = organisationOf({
    roles: { lead: {}, member: {}, clerk: ended },
    unitTypes: {
      division: { top: true, limit: 2 },
      team: {
        within: ['division'],
        slots: [
          { role: 'lead', min: 1 },
          { role: 'member', min: 0, max: 1 },
          { role: 'clerk', min: 3 },
        ],
      },
      old: { ...ended, top: true, slots: [{ role: 'lead', min: 1 }] },
    },
    units: {
      division: { unitTypeId: 'division', scopes: ['', 'sales'] },
      good: { parentId: 'division' },
      misplaced: { parentId: 'good', scopes: ['sales', 'it'] },
      relic: { unitTypeId: 'old' },
      over: { unitTypeId: 'division', lifecycleDates: { retired: DAY } },
    },
    assignments: [
      holds('ada', 'lead', 'good', { share: 0.6 }),
      holds('bob', 'member', 'good', { share: 0.5 }),
      holds('cor', 'member', 'good', { share: 0.5 }),
      holds('bob', 'lead', 'misplaced', { share: 0.5 }),
      holds('ADA', 'clerk', 'misplaced', { share: 0.6 }),
      holds('dee', 'lead', 'over'),
      holds('eva', 'gone', 'relic'),
      holds('fay', 'lead', 'deleted', ended),
    ],
  })
  const owns = (unitId: string) => (unitId === 'division' ? 3 : 2)
  const found = unitFindings(organisation, DAY, { owns, canonical: (id) => id.toLowerCase() })
  const told = found.map((finding) => {
    const { kind, ...rest } = finding
    const about = 'assignment' in finding ? finding.assignment.id : 'unitId' in finding && finding.unitId
    const figures = Object.values(rest).filter((value) => typeof value === 'number')
    return [kind, about || ('person' in finding && finding.person), ...figures].join(' ')
  })
  expect(told).toEqual([
    'overLimit division 3 2',
    'overMax good 2 1',
    'misplaced misplaced',
    'spans misplaced 2',
    'endedType relic',
    'endedRole ADA clerk misplaced',
    'endedUnit dee lead over',
    'endedRole eva gone relic',
    'orphaned fay lead deleted',
    'overloaded ada 1.2',
  ])
})

test('holders of a role with several slots are dealt out to them', () => {
  const lead = (min: number, max?: number) => ({ role: 'lead', min, ...(max !== undefined && { max }) })
  const slots = [lead(1, 2), { role: 'member', min: 1 }, lead(1, 1)]
  const dealt = (count: number) => {
    const people = Array.from({ length: count }, (_, index) => holds(`p${index}`, 'lead', 'desk'))
    return holdersBySlot(slots, 'desk', people, DAY).map((holders) => holders.length)
  }
  expect([0, 1, 2, 3, 5].map(dealt)).toEqual([
    [0, 0, 0],
    [1, 0, 0],
    [1, 0, 1],
    [2, 0, 1],
    [2, 0, 3],
  ])
})
