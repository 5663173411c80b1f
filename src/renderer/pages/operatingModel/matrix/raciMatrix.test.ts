import { expect, test } from 'vitest'

import type { Duty, Raci } from '#renderer/model/kinds/role.ts'
import { translator } from '#shared/words/translate.ts'
import { organisationOf } from '#test/drivers/organisationOf.ts'

import type { OperatingLook } from '../look.ts'
import { raciParts } from './matrixRows.ts'
import { ALL_OF_THE_MATRIX, type MatrixView } from './matrixView.ts'
import { exportName, raciCsv } from './raciCsv.ts'
import { raciGrid } from './raciMatrix.ts'

const duty = (responsibility: string, raci: Raci, more: Partial<Duty> = {}): Duty => ({
  responsibility,
  raci,
  ...more,
})
const { roles } = organisationOf({
  roles: {
    lead: { name: 'Lead, night', duties: [duty('swap', 'A'), duty('pay', 'A')] },
    clerk: {
      name: 'Clerk',
      duties: [duty('swap', 'R', { certainty: 'assumed' }), duty('pay', 'A', { alsoResponsible: true })],
    },
    guest: { name: 'Guest' },
  },
})
const responsibilities = [
  { id: 'swap', name: 'Swap', group: 'Meters' },
  { id: 'read', name: 'Read', group: 'Meters' },
  { id: 'pay', name: 'Pay' },
].map((each, order) => ({ ...each, order }))
const model = { roles, responsibilities }

function shown(look: OperatingLook, view: Partial<MatrixView> = {}, unitRoles?: readonly string[]) {
  const grid = raciGrid(model, { look, view: { ...ALL_OF_THE_MATRIX, ...view }, unitRoles, added: [] })
  return {
    rows: grid.rows.map(({ responsibility }) => responsibility.id).join(' '),
    columns: grid.columns.map(({ id }) => id).join(' '),
    folded: grid.folded.map(({ id }) => id).join(' '),
    headings: grid.headings,
  }
}

const BOTH = 'clerk lead'
test.each<{
  what: string
  look?: OperatingLook
  view?: Partial<MatrixView>
  unit?: readonly string[]
  grid: Partial<ReturnType<typeof shown>>
}>([
  { what: 'the first group', grid: { rows: 'swap read', columns: BOTH, folded: 'guest', headings: false } },
  { what: 'those without a group', look: { part: '' }, grid: { rows: 'pay' } },
  { what: 'everything', look: { whole: true }, grid: { rows: 'swap read pay', headings: true } },
  { what: 'one row', look: { row: 'read' }, grid: { rows: 'read', columns: '', folded: 'clerk guest lead' } },
  { what: 'rows without one A', look: { needs: true }, grid: { rows: 'read pay', headings: true } },
  { what: 'picked roles', look: { whole: true }, view: { roles: ['guest', 'gone'] }, grid: { rows: '' } },
  {
    what: 'a view of what is gone',
    view: { roles: ['gone'], groups: ['gone'] },
    grid: { rows: 'swap read' },
  },
  { what: 'a unit', unit: ['clerk'], grid: { rows: 'swap pay', columns: 'clerk', headings: true } },
  { what: 'assumed letters', look: { whole: true }, view: { marks: ['assumed'] }, grid: { rows: 'swap' } },
  {
    what: 'assumed letters of a unit without any',
    view: { marks: ['assumed'] },
    unit: ['lead'],
    grid: { rows: '' },
  },
  { what: 'rows by name', view: { order: 'name' }, grid: { rows: 'read swap', columns: BOTH } },
])('the matrix shows $what', ({ look = {}, view, unit, grid }) => {
  expect(shown(look, view, unit)).toMatchObject(grid)
})

test('a group tells how many of its rows lack exactly one accountable role, whatever unit is looked at', () => {
  const counts = (unit?: readonly string[]) =>
    raciParts(model, unit).map(({ group, responsibilities: rows, needing }) => [group, rows.length, needing])
  expect(counts()).toEqual([
    ['Meters', 2, 1],
    ['', 1, 1],
  ])
  expect(counts(['clerk'])).toEqual([
    ['Meters', 1, 0],
    ['', 1, 1],
  ])
})

test('the matrix is handed out as a table with every role', () => {
  const grid = raciGrid(model, { look: { whole: true }, view: ALL_OF_THE_MATRIX, added: [] })
  expect(raciCsv(grid, roles, translator('en'))).toBe(
    [
      '\uFEFFGroup,Responsibility,Clerk,"Lead, night",Guest,One A',
      'Meters,Swap,R,A,,',
      'Meters,Read,,,,none',
      'Without a group,Pay,A/R,A,,2 × A',
      '',
    ].join('\n'),
  )
})

test.each([
  [{ whole: true }, undefined, 'raci-organisation.csv'],
  [{ part: 'Meters' }, 'Sales & Äfter care', 'raci-sales-äfter-care.csv'],
  [{ part: '' }, undefined, 'raci-.csv'],
  [{}, undefined, 'raci-view.csv'],
])('a table of %j is called %s %s', (look, unit, name) => {
  expect(exportName(look, unit)).toBe(name)
})
