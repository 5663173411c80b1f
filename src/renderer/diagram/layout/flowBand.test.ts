import { expect, test } from 'vitest'

import type { Relation } from '#renderer/model/kinds/relation.ts'

import { bandDepths, bandTargets, flowBand } from './flowBand.ts'

/** From 0 to 1680, and its middle at 75. */
const geometry = {}
const card = (id: string, x: number, width = 100) => ({
  placement: { id, zone: 'actors', x, y: 0 } as const,
  size: { width, height: 50 },
})
const flow = (
  cards: readonly ReturnType<typeof card>[],
  targets: Parameters<typeof flowBand>[3] = new Map(),
) => flowBand('actors', cards, geometry, targets).map(({ placement: { id, x } }) => `${id} ${x}`)

test.each([
  { what: 'cards keep their places', cards: [card('b', 500), card('a', 100)], flowed: ['a 100', 'b 500'] },
  {
    what: 'of two at one place the second moves along',
    cards: [card('a', 300), card('b', 300)],
    flowed: ['a 300', 'b 422'],
  },
  {
    what: 'cards past the end move back together',
    cards: [card('a', 1400), card('b', 1600)],
    flowed: ['a 1352', 'b 1552'],
  },
  {
    what: 'gaps close before a card stays past the end',
    cards: [card('a', 0, 1000), card('b', 1500, 200), card('c', 1500, 300)],
    flowed: ['a 28', 'b 1130', 'c 1352'],
  },
  {
    what: 'what is too long for the band goes on past its end',
    cards: [card('a', 900, 1000), card('b', 900, 1000)],
    flowed: ['a 28', 'b 1050'],
  },
])('$what', ({ cards, flowed }) => {
  expect(flow(cards)).toEqual(flowed)
})

test('a card stands beside what it is related to; two at one place share it, the nearer first', () => {
  const relations = ['far low', 'near high', 'both low', 'other both'].map((ends, i): Relation => {
    const [sourceId, targetId] = ends.split(' ') as [string, string]
    return { id: `${i}`, type: 'flow', sourceId, targetId }
  })
  const landscape = new Map([
    ['low', { x: 400, y: 600, width: 200, height: 100 }],
    ['high', { x: 400.2, y: 200, width: 200, height: 100 }],
    ['other', { x: 1000, y: 600, width: 200, height: 100 }],
  ])
  const cards = [card('both', 0), card('far', 0), card('near', 0), card('none', 28)]
  const targets = bandTargets(relations, cards, landscape, 'actors')
  expect(flow(cards, targets)).toEqual(['none 28', 'near 389', 'far 511', 'both 750'])
})

test('a band that was tidied stays as it is, also where cards were pushed past the place of another', () => {
  const targets = new Map([['related', { along: 1550, across: 500 }]])
  const cards = [card('related', 0), card('loose', 1520), card('last', 1600)]
  const tidied = flowBand('actors', cards, geometry, targets)
  expect(flowBand('actors', tidied, geometry, targets)).toEqual(tidied)
})

test('a band is as deep as a person made it, unless its cards need more', () => {
  const tall = { placement: { id: 'tall', x: 0, y: 0 }, size: { width: 150, height: 120 } }
  const zones = { actors: { size: 100 }, management: { size: 300 } }
  const sizes = bandDepths({ zones }, (zone) => (zone === 'actors' ? [tall] : []))
  expect(sizes).toEqual({
    actors: { size: 154 },
    management: { size: 300 },
    inputChannels: { size: 190 },
    externalSystems: { size: 210 },
  })
})

test('in a shallow band the cards stand beside its name', () => {
  const shallow = { zones: { actors: { size: 90 } } }
  const [first] = flowBand('actors', [card('a', 0)], shallow, new Map())
  expect(first!.placement).toMatchObject({ x: 230, y: 20 })
})
