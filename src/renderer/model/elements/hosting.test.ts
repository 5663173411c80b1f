/*
 * Checks where elements run and which platforms stand above or below them. One small model serves
 * all tests and holds the awkward cases: hosting that has ended or not begun, a platform that is
 * no element, an outside provider, and two platforms that are each other's parent.
 */
import { expect, test } from 'vitest'

import type { Element } from '../kinds/element.ts'
import type { Relation } from '../kinds/relation.ts'
import { ancestorPlatforms, descendantPlatforms, hostingOf, mayBeHosted, rootPlatformsOf } from './hosting.ts'

const element = (id: string, kind: Element['kind'], more: Partial<Element> = {}): Element => ({
  id,
  kind,
  name: id,
  lifecycle: 'live',
  ...more,
})
const hosted = (sourceId: string, targetId: string, more: Partial<Relation> = {}): Relation => ({
  id: sourceId + targetId,
  type: 'hostedOn',
  sourceId,
  targetId,
  ...more,
})

/**
 * 'shop' has a hosting line of its own to 'egg', which must not show up because its containers
 * speak for it. 'elsewhere' is the target of a line but no element.
 */
const model = {
  elements: [
    element('shop', 'application'),
    element('web', 'component', { parentId: 'shop' }),
    element('api', 'component', { parentId: 'shop' }),
    element('crm', 'application'),
    element('cluster', 'platform', { parentId: 'site' }),
    element('site', 'platform'),
    element('provider', 'platform', { outside: true }),
    element('chicken', 'platform', { parentId: 'egg' }),
    element('egg', 'platform', { parentId: 'chicken' }),
  ],
  relations: [
    hosted('shop', 'egg'),
    hosted('api', 'cluster'),
    hosted('api', 'elsewhere'),
    hosted('web', 'cluster', { validUntil: '2025-06-30' }),
    hosted('crm', 'provider', { validFrom: '2025-07-01' }),
  ],
}
/**
 * Only the tree knows that 'site' stands on 'provider'; the element itself has no parent.
 */
const tree = { parentOf: (id: string) => (id === 'site' ? 'provider' : undefined) }

// Both containers run on 'cluster', which is listed once, while `containers` counts the two. On
// the later day the line of 'web' is over and 'api' alone is counted.
test('an application with containers runs where they run', () => {
  expect(mayBeHosted(model.elements, 'shop')).toBe(false)
  expect(hostingOf(model, 'shop')).toEqual({
    platformIds: ['cluster', 'elsewhere'],
    from: 'containers',
    containers: 2,
  })
  expect(hostingOf(model, 'shop', '2025-07-01').containers).toBe(1)
})

// Both ends of a validity are inclusive: 'crm' is hosted from its first day on, and 'web' still on
// its last.
test('anything else runs where it says itself, from its first day to its last', () => {
  expect(mayBeHosted(model.elements, 'crm')).toBe(true)
  const on = (id: string, day: string) => hostingOf(model, id, day).platformIds
  expect([on('crm', '2025-06-30'), on('crm', '2025-07-01')]).toEqual([[], ['provider']])
  expect([on('web', '2025-06-30'), on('web', '2025-07-01')]).toEqual([['cluster'], []])
})

test('a platform stands on those above it, also where only another scope knows the parent', () => {
  const above = (id: string) => ancestorPlatforms(model.elements, id, tree).map((platform) => platform.id)
  // The walk from 'chicken' finds 'egg' and stops there, since the next parent is the start. The
  // descendants below come in the order of the elements, not by depth.
  expect([above('cluster'), above('chicken')]).toEqual([['site', 'provider'], ['egg']])
  expect(descendantPlatforms(model.elements, 'provider', tree).map(({ id }) => id)).toEqual([
    'cluster',
    'site',
  ])
})

// Above 'cluster' stand 'site' and the outside 'provider', so 'site' is the root. 'elsewhere'
// stands for itself, and 'provider' remains where nothing inside is found.
test('the root of a platform is the topmost that the organisation runs itself', () => {
  expect(rootPlatformsOf(model, 'shop', { tree })).toEqual(['site', 'elsewhere'])
  expect(rootPlatformsOf(model, 'crm', { tree })).toEqual(['provider'])
})
