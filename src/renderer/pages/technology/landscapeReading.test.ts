import { expect, test } from 'vitest'

import type { StoredModel } from '#renderer/model/kinds/workingModel.ts'
import { technologyLandscape } from '#renderer/model/technology/technologyLandscape.ts'
import { element, line } from '#test/drivers/smallRecords.ts'

import { narrowedTo } from './chain/narrowedTo.ts'
import { lensValues, NO_VALUE } from './lens/lensValues.ts'
import { standsOn } from './readers/standsOn.ts'
import { worthALook } from './readers/worthALook.ts'

const platform = (id: string, more: object = {}) => element(id, { kind: 'platform', ...more })
const MODEL = {
  elements: [
    element('CRM'),
    element('Ledger'),
    element('Shop'),
    element('Mail', { kind: 'platformService' }),
    element('Tests', { kind: 'platformService' }),
    platform('Centre', { platformArchetype: 'place' }),
    platform('Hall', { parentId: 'Centre', platformArchetype: 'place' }),
    platform('Cloud', { outside: true }),
  ],
  relations: [
    line('realises', 'Cloud', 'Mail'),
    line('uses', 'CRM', 'Mail'),
    line('uses', 'Shop', 'Tests'),
    line('hostedOn', 'CRM', 'Hall'),
    line('hostedOn', 'Ledger', 'Hall'),
  ],
} as unknown as StoredModel
const landscape = technologyLandscape(MODEL, { id: 'view', name: 'View' })

test('what is worth a look: services without a platform, the place that carries most, and what is run outside', () => {
  const said = worthALook(landscape).map(({ key, values }) => [key, ...Object.values(values)])
  expect(said).toEqual([
    ['landscape.lookNoPlatformLeans', 'Tests', 'Shop'],
    ['landscape.lookMost', 2, 3, 'Hall'],
    ['landscape.lookOutside', 'Cloud'],
  ])
})

test('a place with half of the applications is not worth a look', () => {
  const relations = MODEL.relations.filter(({ sourceId }) => sourceId !== 'Ledger')
  const half = technologyLandscape({ ...MODEL, relations }, { id: 'view', name: 'View' })
  expect(worthALook(half).map(({ key }) => key)).not.toContain('landscape.lookMost')
})

test('an application stands on all that its services and its hosting lead to', () => {
  const crm = landscape.groups[0]!.applications.find(({ id }) => id === 'CRM')!
  expect(standsOn(landscape, crm)).toEqual(['Cloud', 'Hall', 'Centre'])
})

test('a search keeps what leads down to a match, and empties no column', () => {
  const { groups, services, platforms } = narrowedTo(landscape, ' HALL ')
  expect(platforms.map(({ id, children }) => [id, children.length])).toEqual([['Centre', 1]])
  expect([groups, services]).toEqual([landscape.groups, landscape.services])
})

test('the values of a lens go by how many have them, and the seventh has a number but no colour', () => {
  const values = ['b', 'a', 'a', 'c', 'd', 'e', 'f', 'g'].map((value, at) => [`card${at}`, value] as const)
  const listed = lensValues('category', new Map(values), 10)
  expect(listed.slice(0, 2).map(({ id, count, code }) => [id, count, code])).toEqual([
    ['a', 2, 1],
    ['b', 1, 2],
  ])
  expect(listed.at(-2)).toMatchObject({ id: 'g', code: 7, swatch: undefined })
  expect(listed.at(-1)).toMatchObject({ id: NO_VALUE, count: 2 })
})
