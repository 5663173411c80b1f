import { expect, test } from 'vitest'

import { holds, organisationOf } from '#test/drivers/organisationOf.ts'

import {
  chartExceptions,
  type ChartLine,
  chartWideLines,
  holderLines,
  type LineEnd,
  reportsInto,
} from './chartLines.ts'
import { orgChart } from './chartReading.ts'

const DAY = '2030-06-01'
const to = (unit: string, role: string) => ({ scope: '', unit, role })

const bo = holds('bo', 'lead', 'sales')
const cy = holds('cy', 'lead', 'store', { reportsTo: [{ kind: 'solid', to: to('sales', 'lead') }] })
const organisation = organisationOf({
  roles: {
    head: { manages: true },
    lead: { manages: true, reportsTo: [{ kind: 'solid', role: 'head' }] },
    maker: { reportsTo: [{ kind: 'dotted', role: 'head' }] },
  },
  unitTypes: {
    company: { slots: [{ role: 'head', min: 1 }] },
    team: { slots: [{ role: 'lead', min: 1 }] },
  },
  units: {
    acme: { unitTypeId: 'company' },
    sales: { parentId: 'acme' },
    store: { parentId: 'acme' },
    desk: {
      parentId: 'sales',
      reportingLines: [{ role: 'lead', kind: 'solid', to: to('sales', 'lead') }],
    },
  },
  assignments: [holds('ada', 'head', 'acme'), bo, cy, holds('di', 'maker', 'store')],
})
const chart = orgChart(organisation, DAY)
const at = (...folded: readonly string[]) => ({ organisation, chart, day: DAY, folded: new Set(folded) })

const end = ({ unitId, roleId = '(folded)', holders }: LineEnd) =>
  [unitId, roleId, ...(holders ?? [])].join(' ')
const said = (lines: readonly ChartLine[]) =>
  lines.map(({ direction, from, to: there, tone }) => `${direction}: ${end(from)} → ${end(there)}, ${tone}`)

test('the lines of a holder lead up to whom they report, and in from those who report to them', () => {
  expect(said(holderLines(at(), bo))).toEqual([
    `up: sales lead ${bo.id} → acme head, plain`,
    `into: desk lead → sales lead ${bo.id}, plain`,
    `into: store lead ${cy.id} → sales lead ${bo.id}, plain`,
  ])
  expect(reportsInto(organisation, bo, DAY)).toEqual([cy])
})

test('without a line people report to whoever manages their unit, or the nearest one above it', () => {
  const di = holds('di', 'maker', 'store')
  const el = holds('el', 'maker', 'desk')
  const staffed = { ...organisation, assignments: [bo, cy, di, el] }
  expect(reportsInto(staffed, cy, DAY)).toEqual([di])
  expect(reportsInto(staffed, bo, DAY)).toEqual([cy, el])
  expect(reportsInto(staffed, di, DAY)).toEqual([])
})

test('a line to one of two who share a role leads to nobody but them', () => {
  const flo = holds('flo', 'lead', 'sales')
  const gil = holds('gil', 'maker', 'sales', {
    reportsTo: [{ kind: 'solid', to: { ...to('sales', 'lead'), person: 'flo' } }],
  })
  const shared = { ...organisation, assignments: [bo, flo, gil] }
  expect(reportsInto(shared, flo, DAY)).toContain(gil)
  expect(reportsInto(shared, bo, DAY)).not.toContain(gil)
})

test('a line ends at the box in which its unit is folded away, and is left out where both ends are', () => {
  expect(said(holderLines(at('sales'), bo))).toContain(
    `into: store lead ${cy.id} → sales lead ${bo.id}, plain`,
  )
  expect(said(chartWideLines(at('sales'), 'exceptions'))).toEqual([
    `up: store lead ${cy.id} → sales lead, plain`,
  ])
  expect(said(chartWideLines(at('acme'), 'dotted'))).toEqual([])
})

test('a line to a place that nobody holds, and one that leads in a circle, say so', () => {
  const vacant = {
    ...organisation,
    assignments: organisation.assignments.filter(({ unitId }) => unitId !== 'acme'),
  }
  expect(said(chartWideLines({ ...at(), organisation: vacant }, 'dotted'))[0]).toMatch(/vacant$/)

  const units = organisation.units.map((unit) =>
    unit.id === 'sales'
      ? { ...unit, reportingLines: [{ role: 'lead', kind: 'solid' as const, to: to('desk', 'lead') }] }
      : unit,
  )
  const tones = chartWideLines({ ...at(), organisation: { ...organisation, units } }, 'exceptions')
  expect(tones.map(({ leaves, tone }) => [leaves.unitId, tone])).toEqual([
    ['sales', 'loop'],
    ['desk', 'loop'],
    ['store', 'plain'],
  ])
})

test('what departs from the operating model is listed: lines first, then people without a place', () => {
  expect(chartExceptions(organisation, chart, DAY).map(({ kind, unitId }) => `${kind} ${unitId}`)).toEqual([
    'line desk',
    'line store',
    'placement store',
  ])
})
