import { expect, test } from 'vitest'

import { daysWorthLooking } from './daysWorthLooking.ts'

const says = {
  plan: (plan: string, milestone: string) => `${plan}: ${milestone}`,
  phase: (phase: string, name: string) => `${name} ${phase}`,
  board: (name: string) => name,
}
const board = (asOf: string) => ({ id: asOf, kind: 'layer7', name: asOf, members: [], asOf }) as const
const model = {
  elements: [
    {
      id: 'crm',
      kind: 'application',
      name: 'CRM',
      lifecycle: 'live',
      lifecycleDates: { retired: '2030-05-01' },
    },
  ],
  diagrams: [board('2029-01-01'), board('2030-01-01')],
} as const

test('days that matter stand in their order, each with all that happens on it, and today is none of them', () => {
  const sameDay = { ...model, elements: [{ ...model.elements[0], name: 'ERP' }] }
  expect(daysWorthLooking([model, model, sameDay], '2030-01-01', says)).toEqual([
    { day: '2029-01-01', label: '2029-01-01' },
    { day: '2030-05-01', label: 'CRM retired' },
    { day: '2030-05-01', label: 'ERP retired' },
  ])
})

test('of many days those to come are offered first', () => {
  const coming = Array.from({ length: 20 }, (_, month) => board(`20${40 + month}-01-01`))
  const days = daysWorthLooking([{ ...model, diagrams: [...model.diagrams, ...coming] }], '2030-01-01', says)
  expect(days[0]).toEqual({ day: '2030-05-01', label: 'CRM retired' })
  expect(days.at(-1)?.day).toBe('2050-01-01')
})
