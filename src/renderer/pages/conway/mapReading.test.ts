/*
 * Checks what the page reads from a map: the standing of pairs, the sums, the owners under grouped
 * columns, the grid and the ids of pairs. One small organisation with its flows and interactions
 * becomes a map, whole or grouped by division, and the findings left after some are accepted go
 * with it into unitPairs and readPair.
 */
import { expect, test } from 'vitest'

import { conwayApplication } from '#renderer/model/organisation/conwayApplications.ts'
import { conwayMap } from '#renderer/model/organisation/conwayMap.ts'
import type { ConwayInput } from '#renderer/model/organisation/conwayOwners.ts'
import { line } from '#test/drivers/smallRecords.ts'

import { organisationOf } from '../../../../test/drivers/organisationOf.ts'
import { conwaySum } from './conwaySum.ts'
import { cellOfPair, gridShape, NOBODY } from './grid/gridShape.ts'
import { linesOfPair, pairsUnder } from './onMap.ts'
import { type PairEnds, pairId, readPairId } from './pairId.ts'
import { unitPairs } from './pairStanding.ts'
import { pairSentence, readPair } from './readers/readPair.ts'

const DAY = '2030-01-01'
/**
 * Two divisions with two units under each, so grouping by division folds four owners into two
 * columns.
 */
const { units, unitTypes } = organisationOf({
  unitTypes: { division: { order: 1 }, team: {} },
  units: {
    it: { unitTypeId: 'division' },
    web: { parentId: 'it' },
    data: { parentId: 'it' },
    sales: { unitTypeId: 'division', order: 1 },
    desk: { parentId: 'sales' },
    shop: { parentId: 'sales' },
  },
})
const OWNERS = { site: 'web', lake: 'data', crm: 'desk', till: 'shop', stray: undefined, lost: undefined }
/**
 * Ids are made of both ends, as in crm-site, and the tests accept findings by them. The
 * applications stray and lost get no partyId at all, since spreading undefined adds nothing.
 */
const input = {
  units,
  unitTypes,
  applications: Object.entries(OWNERS).map(([id, partyId]) =>
    conwayApplication({ id, name: id, lifecycle: 'live', ...(partyId && { partyId }) }),
  ),
  flows: [
    line('flow', 'crm', 'site'),
    line('flow', 'site', 'crm'),
    line('flow', 'crm', 'lake'),
    line('flow', 'till', 'lake'),
    line('flow', 'stray', 'crm'),
    line('flow', 'stray', 'lost'),
  ],
  interactions: [line('interacts', 'desk', 'data', { mode: 'service' }), line('interacts', 'web', 'shop')],
} as ConwayInput
const map = conwayMap(input, DAY)

/** What a map finds and nobody accepted. */
const shownOn = ({ findings }: typeof map, accepted: readonly string[]) =>
  findings.filter(
    (found) =>
      !(found.kind === 'undeclared' && accepted.includes(found.flow.id)) &&
      !(found.kind === 'unused' && accepted.includes(found.interaction.id)),
  )
/**
 * Gives for each pair its standing, the number of its lines and how many of them are open once the
 * accepted findings are taken out.
 */
const standings = (accepted: readonly string[] = []) => {
  const shown = shownOn(map, accepted)
  const pairs = unitPairs(map, shown)
  return {
    sum: conwaySum(map, pairs),
    of: Object.fromEntries(
      pairs.map(({ a, b, standing, lines, open }) => [pairId(a, b), [standing, lines.length, open.length]]),
    ),
  }
}

test('a pair asks for attention until somebody says how it works together, or accepts all of it', () => {
  // The flow from crm to lake is matched by the interaction of desk and data, while that of web
  // and shop has no flow and is unused. The flow from stray to lost has no owner at either end and
  // forms no pair.
  expect(standings().of).toEqual({
    'desk,data': ['agree', 1, 0],
    'desk,web': ['attention', 2, 2],
    'desk,': ['unowned', 1, 0],
    'shop,data': ['attention', 1, 1],
    'shop,web': ['unused', 0, 0],
  })
  expect(standings(['crm-site']).of['desk,web']).toEqual(['attention', 2, 1])
  // Accepting the interaction settles an unused pair, as accepting both flows settles desk and
  // web. The flow from till to lake is what still asks for attention.
  const { of, sum } = standings(['crm-site', 'site-crm', 'web-shop'])
  expect([of['desk,web'], of['shop,web']]).toEqual([
    ['accepted', 2, 0],
    ['accepted', 0, 0],
  ])
  expect(sum).toMatchObject({ accepted: 2, attention: 1, judgedUnsaid: 1 })
})

test('the map is summed up, and asks for owners first where half of the applications have none', () => {
  // Of the six flows, 2 have an end without an owner and 4 are judged; of these only crm to lake
  // is spoken for, which leaves 3 unsaid.
  expect(standings().sum).toEqual({
    applications: 6,
    noOwner: 2,
    interfaces: 6,
    unjudged: 2,
    judged: 4,
    bothEnds: 1,
    judgedUnsaid: 3,
    attention: 2,
    unused: 1,
    accepted: 0,
    agree: 1,
    lowCoverage: false,
  })
  const lowCoverage = (owned: number, all: number) => {
    const applications = Array.from({ length: all }, () => ({}))
    const groups = [
      { unitId: 'a', applications: applications.slice(0, owned) },
      { applications: applications.slice(owned) },
    ]
    return conwaySum({ groups, lines: [] } as never, []).lowCoverage
  }
  // Exactly half counts as low, three of five does not, and neither does a map without
  // applications.
  expect([lowCoverage(2, 4), lowCoverage(3, 5), lowCoverage(0, 0)]).toEqual([true, false, false])
})

test('under the columns of a grouped map stand the owners between which the lines run', () => {
  const grouped = conwayMap(input, DAY, { groupBy: 'division' })
  const lines = linesOfPair(grouped, 'it', 'sales')
  const open = lines.filter(({ status }) => status === 'undeclared')
  // Open lines decide the order first: data with shop and data with desk have one line each, but
  // only that of shop is open.
  expect(pairsUnder(grouped, lines, open).map(({ a, b, lines: all }) => [a, b, all.length])).toEqual([
    ['desk', 'web', 2],
    ['data', 'shop', 1],
    ['data', 'desk', 1],
  ])
  // Neither web nor desk is a column here, so linesOfPair falls back on the owners of the
  // applications.
  expect(linesOfPair(grouped, 'web', 'desk').map(({ flow }) => flow.id)).toEqual(['crm-site', 'site-crm'])
  expect(pairsUnder(map, linesOfPair(map, 'web', 'desk'), [])).toEqual([])
})

test('owners under the columns of a grouped map stand as they do on the whole one', () => {
  const grouped = conwayMap(input, DAY, { groupBy: 'division' })
  const standing = (a: string, b: string, ...accepted: readonly string[]) => {
    const shown = shownOn(grouped, accepted)
    const facts = readPair({ map: grouped, pairs: unitPairs(grouped, shown), shown }, a, b)
    expect(facts.under).toEqual([])
    return facts.standing
  }
  expect(standing('desk', 'web')).toBe('attention')
  expect(standing('desk', 'web', 'crm-site', 'site-crm')).toBe('accepted')
  expect(standing('desk', 'data')).toBe('agree')
  expect(standing('web', 'shop')).toBe('unused')
  expect(standing('web', 'shop', 'web-shop')).toBe('accepted')
  // No flow and no interaction joins these two, so they have no standing.
  expect(standing('web', 'data')).toBeUndefined()
})

test('two owners under one column do not work together by the data alone that runs between them', () => {
  const within = { ...input, flows: [line('flow', 'site', 'lake')] } as ConwayInput
  const grouped = conwayMap(within, DAY, { groupBy: 'division' })
  const facts = readPair({ map: grouped, pairs: [], shown: [] }, 'web', 'data')
  expect(pairSentence(facts, (key) => key)).toBe('conway.say.inside.one')
})

test('each pair has one cell, whichever of its ends is named first', () => {
  const shape = gridShape(map)
  expect(shape).toMatchObject({
    rows: ['shop', 'data', 'web', NOBODY],
    columns: ['desk', 'shop', 'data', 'web'],
  })
  // The pair of shop and data has its cell in row data under column shop, so there is none the
  // other way round.
  expect([shape.hasCell('shop', 'desk'), shape.hasCell('shop', 'data')]).toEqual([true, false])
  const cell = { row: 'web', column: 'desk' }
  expect(cellOfPair(shape, { a: 'web', b: 'desk' })).toEqual(cell)
  expect(cellOfPair(shape, { a: 'desk', b: 'web' })).toEqual(cell)
  expect(cellOfPair(shape, { b: 'desk' })).toEqual({ row: NOBODY, column: 'desk' })

  const alone = { groups: map.groups.slice(0, 1) }
  expect(gridShape(alone)).toMatchObject({ rows: [], columns: [] })
})

test('the address names a pair by its ends, of which one may be nobody', () => {
  for (const ends of [{ a: 'desk', b: 'web' }, { a: 'desk' }, { b: 'desk' }] as PairEnds[]) {
    // An absent end is written as nothing beside the comma, and is left out again on reading.
    expect(readPairId(pairId(ends.a, ends.b))).toEqual(ends)
  }
  // Refused are two empty ends, a text without a comma, and no text at all.
  expect([',', 'desk', undefined].map(readPairId)).toEqual([undefined, undefined, undefined])
})
