import { expect, test } from 'vitest'

import type { StoredModel } from '#renderer/model/kinds/workingModel.ts'
import { scopeTree } from '#renderer/model/treeIndex/scopeTree.ts'
import type { TreeIndex } from '#renderer/model/treeIndex/treeIndex.ts'
import { translator } from '#shared/words/translate.ts'
import { cause, observation, solution } from '#test/drivers/analysisRecords.ts'

import { blocksFact, blocksHeld } from './blocksFact.ts'
import { decisionsFact, observationsFact, roadmapFact } from './homeFacts.ts'
import { homeMeta } from './homeMeta.ts'
import { organisationPages } from './organisationPages.ts'
import { viewFact } from './viewFact.ts'

const t = translator('en')
const today = '2026-06-15'
const EMPTY: StoredModel = { name: '', elements: [], relations: [], diagrams: [] }

/** Records with what the facts read of them. */
const pagesOf = (lists: object) => organisationPages({ ...EMPTY, ...lists }, { today })
const roots = [cause('c1', [], { root: true }), cause('c2', [], { root: true })]

test.each([
  { lists: {}, below: 0, says: '' },
  {
    lists: {
      observations: [observation('a'), observation('b', { tone: 'bright' })],
      causes: [cause('c1')],
    },
    below: 2,
    says: '1 observation, 1 bright, 1 assumed, 2 below',
  },
  { lists: { causes: roots }, below: 0, says: '2 assumed, 2 root causes' },
  {
    lists: { causes: roots, solutions: [solution('s', ['c1'])] },
    below: 0,
    says: '2 assumed, 1 of 2 root causes with a solution',
  },
])('observations read as “$says”', ({ lists, below, says }) => {
  expect(observationsFact(pagesOf(lists), below, t, 'en')).toBe(says)
})

test('decisions and plans are counted by how they stand, with the newest decision', () => {
  const pages = pagesOf({
    decisions: [
      { id: 'a', number: 1, status: 'accepted' },
      { id: 'b', number: 7, status: 'proposed' },
      { id: 'c', number: 3, status: 'accepted' },
    ],
    transitions: [{ id: 'p', name: 'Swap', status: 'done', elements: [] }],
  })
  expect(decisionsFact(pages, t, 'en')).toBe('1 proposed, 2 accepted')
  expect(pages.decisions.latest?.id).toBe('b')
  expect(roadmapFact(pages, 2, t, 'en')).toBe('1 plan, 1 done, 2 initiatives below')
  const german = translator('de')
  expect(decisionsFact(pages, german, 'de')).toBe('Vorgeschlagen: 1, angenommen: 2')
  expect(roadmapFact(pages, 0, german, 'de')).toBe('1 Plan, fertig: 1')
})

test.each([
  { view: { kind: 'layer7', members: [] }, says: 'empty' },
  { view: { kind: 'layer7', members: [{ id: 'a' }], asOf: '2035-01-01' }, says: 'as of 1 Jan 2035, 1 on it' },
  { view: { kind: 'map', members: [] }, says: 'laid out in rows' },
  {
    view: { kind: 'sheet', members: [] },
    says: '0 journeys, 1 area, 1 function, 2 stakeholders, 1 taken up by no scope',
  },
])('a view reads as “$says”', ({ view, says }) => {
  const pages = pagesOf({
    elements: [
      { id: 'f', kind: 'function', name: 'Bill' },
      { id: 'household', kind: 'actor', name: 'Household' },
      { id: 'desk', kind: 'actor', name: 'Billing desk', unitTypeId: 'team' },
    ],
  })
  expect(viewFact(view as never, pages, 'en', t)).toBe(says)
})

test('a home counts the building blocks that it keeps, and others that are compared there', () => {
  const block = (id: string, scope: string) => ({ scope, block: { id } })
  const compared = (id: string, scope: string) => ({ scope, evaluation: { block: { id } } })
  const index = {
    buildingBlocks: () => [block('mail', ''), block('pay', 'sales/web')],
    evaluations: () => [compared('mail', 'sales'), compared('mail', 'sales/web'), compared('pay', 'sales')],
  } as unknown as TreeIndex
  const said = ['', 'sales'].map((path) => blocksFact(blocksHeld(index, path), path, t))
  expect(said).toEqual(['2 in all', '1 kept here, 1 compared here'])
})

test('the line under the name says for whom a scope is, where it stands and what lies below', () => {
  const scope = (path: string, name: string, more: object = {}) => ({
    path,
    name,
    diagrams: 0,
    children: [],
    ...more,
  })
  const tree = scopeTree([
    scope('', 'Acme'),
    scope('a', 'Sales', { client: 'Board' }),
    scope('a/b', 'Web', { updatedAt: '2019-11-08T09:05:00' }),
    scope('a/mine', 'Notes', { personal: true }),
  ])
  const [sales] = tree.children
  const said = homeMeta({ home: sales!, tree, typeWord: 'Domain' }, 'en', t)
  expect(said).toMatch(/^For Board\. Domain, under Acme\. Scopes: 1 under it, 1 in all\. .*2019/)
  expect(homeMeta({ home: tree, tree, typeWord: 'Organisation' }, 'en', t)).toMatch(/^Organisation\. /)
})
