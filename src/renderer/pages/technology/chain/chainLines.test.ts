import { expect, test } from 'vitest'

import type { LandscapeEdge } from '#renderer/model/technology/landscapeEdges.ts'

import { chainLines } from './chainLines.ts'

const box = (left: number, top: number) => ({ left, right: left + 100, top, bottom: top + 20 })
const ROWS = new Map([
  ['application:crm', box(0, 100)],
  ['group:Sales', box(0, 0)],
  ['service:mail', box(200, 0)],
  ['platform:hall', box(400, 40)],
])
const edge = (from: string, to: string, more: Partial<LandscapeEdge> = {}): LandscapeEdge => ({
  from,
  to,
  kind: 'uses',
  count: 1,
  ...more,
})
const drawn = (edges: readonly LandscapeEdge[], services = [ROWS.get('service:mail')!]) =>
  chainLines({ edges, focus: 'application:crm', boxOf: (key) => ROWS.get(key), services })

test('a line from an application to a platform passes under the services, and every other runs straight on', () => {
  const hosted = edge('application:crm', 'platform:hall', { kind: 'hostedOn' })
  const [under] = drawn([hosted])
  expect(under).toMatchObject({ kind: 'runs', strong: true })
  expect(under?.path).toBe('M100 110C150 110 150 28 200 28H300C350 28 350 50 400 50')
  expect(drawn([hosted], [])[0]?.path).toBe('M100 110C250 110 250 50 400 50')

  const [delivered] = drawn([edge('service:mail', 'platform:hall', { kind: 'realises' })])
  expect(delivered).toMatchObject({ kind: 'delivered', strong: false, path: 'M300 10C350 10 350 50 400 50' })
})

test('a line tells how many it stands for, and one with an end out of sight is not drawn', () => {
  const lines = drawn([
    edge('group:Sales', 'service:mail', { count: 3, implied: true }),
    edge('application:folded', 'service:mail'),
  ])
  expect(lines).toHaveLength(1)
  expect(lines[0]).toMatchObject({ kind: 'implied', label: { x: 150, y: 10, text: '3' } })
})
