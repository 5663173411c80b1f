import { expect, test } from 'vitest'

import { holds, organisationOf } from '../../../../test/drivers/organisationOf.ts'
import { unitMove, type UnitMoveAsk, unitsBeside } from './unitMove.ts'

const TODAY = '2025-06-01'
const plan = { id: 'p', number: 7 }

/** A board over sales and it. Sales holds a desk, which a plan moves to it in autumn; a plan has moved the lab. */
const organisation = {
  ...organisationOf({
    unitTypes: { board: { top: true }, team: { within: ['board'] } },
    roles: { head: { manages: true } },
    units: {
      board: { unitTypeId: 'board' },
      sales: { parentId: 'board' },
      it: { parentId: 'board', order: 2 },
      desk: { parentId: 'sales' },
      lab: { parentId: 'sales' },
      guest: { parentId: 'sales', unitTypeId: '' },
      nowhere: { parentId: 'board' },
    },
    assignments: [
      holds('chair', 'head', 'board'),
      holds('seller', 'head', 'sales'),
      holds('techie', 'head', 'it'),
      holds('clerk', 'head', 'desk'),
    ],
  }),
  moves: [
    { unitId: 'lab', parentId: 'it', on: '2025-05-01', plan },
    { unitId: 'desk', parentId: 'it', on: '2025-09-01', plan },
  ],
}
const scopes: { readonly [unitId: string]: string } = { it: 'tech', desk: 'shop', sales: 'shop', lab: 'tech' }
const move = (unitIds: readonly string[], parentId?: string) => {
  const ask: UnitMoveAsk = { organisation, scopeOf: (id) => scopes[id], unitIds, parentId, day: TODAY }
  return unitMove(ask)
}

test.each([
  { what: 'what is no unit', units: ['guest'], to: 'it', refused: { reason: 'notAUnit', unitId: 'guest' } },
  {
    what: 'into itself',
    units: ['it', 'sales'],
    to: 'sales',
    refused: { reason: 'itself', unitId: 'sales' },
  },
  { what: 'to nowhere', units: ['it'], to: 'gone', refused: { reason: 'unknownParent', parentId: 'gone' } },
  {
    what: 'into what is no unit',
    units: ['it'],
    to: 'guest',
    refused: { reason: 'parentNotAUnit', parentId: 'guest' },
  },
  {
    what: 'into a unit inside it',
    units: ['sales'],
    to: 'desk',
    refused: { reason: 'loop', unitId: 'sales', day: TODAY },
  },
  {
    what: 'into a unit that a plan will put inside it',
    units: ['it'],
    to: 'desk',
    refused: { reason: 'loop', unitId: 'it', day: '2025-09-01' },
  },
  {
    what: 'what a plan has moved, also to where its record has it',
    units: ['lab'],
    to: 'sales',
    refused: { reason: 'planned', unitId: 'lab', plan, on: '2025-05-01' },
  },
  {
    what: 'what no known scope keeps',
    units: ['nowhere'],
    to: 'it',
    refused: { reason: 'notKept', unitId: 'nowhere' },
  },
])('refuses to move $what', ({ units, to, refused }) => {
  expect(move(units, to)).toEqual({ ok: false, ...refused })
})

test('moves each unit once, in the scope that keeps it, and says who will manage it and what plans still do', () => {
  const moved = move(['desk', 'it', 'desk'], 'board')
  if (!moved.ok) throw new Error('nothing keeps them from moving')
  expect(moved.moved).toEqual(['desk'])
  expect([...moved.steps]).toEqual([
    ['shop', [{ type: 'element.update', id: 'desk', patch: { parentId: 'board', order: undefined } }]],
  ])
  const [desk] = moved.managers
  expect(desk?.before.map(({ person }) => person)).toEqual(['seller', 'chair'])
  expect(desk?.after.map(({ person }) => person)).toEqual(['chair'])
  expect(moved.planned).toEqual([organisation.moves[1]])
})

test('a move tells of people who would come to manage each other', () => {
  const toTechie = { role: 'head', kind: 'solid' as const, to: { scope: '', unit: 'it', role: 'head' } }
  const units = organisation.units.map((unit) =>
    unit.id === 'sales' ? { ...unit, reportingLines: [toTechie] } : unit,
  )
  const said = { organisation: { ...organisation, units }, scopeOf: () => '', unitIds: ['it'], day: TODAY }
  const loopUnder = (parentId?: string) => {
    const moved = unitMove({ ...said, parentId })
    return moved.ok && moved.loop?.map(({ unitId }) => unitId)
  }
  expect(loopUnder('sales')).toEqual(['sales', 'it'])
  expect(loopUnder()).toBeUndefined()
})

test('a type that does not suit the place is told and refuses nothing', () => {
  const fits = (parentId?: string) => {
    const moved = move(['desk'], parentId)
    return moved.ok && moved.fits
  }
  expect(fits()).toEqual([{ unitId: 'desk', fits: false }])
  expect(fits('it')).toEqual([{ unitId: 'desk', fits: false, parentType: 'team' }])
  expect(fits('board')).toEqual([{ unitId: 'desk', fits: true, parentType: 'board' }])
})

test('the units beside one are those of the day', () => {
  const beside = (day: string) => unitsBeside(organisation, 'desk', day).map(({ id }) => id)
  expect(beside(TODAY)).toEqual(['guest'])
  expect(beside('2025-09-01')).toEqual(['lab'])
})
