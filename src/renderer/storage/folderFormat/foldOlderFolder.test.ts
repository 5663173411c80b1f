import { expect, test } from 'vitest'

import { isOlderHeader } from './olderHeader.ts'
import { openScopeFolder } from './openScopeFolder.ts'

const filesOf = (contents: Readonly<Record<string, unknown>>) =>
  Object.entries(contents).map(([path, content]) => ({
    path,
    text: typeof content === 'string' ? content : JSON.stringify(content),
  }))

const FORMAT_3 = {
  'project.json': { formatVersion: 3, name: 'Acme', diagrams: ['sales', 'ops'], activeDiagramId: 'ops' },
  'group.json': { name: 'Group' },
  'model.json': {
    elements: [{ id: 'crm', kind: 'application', name: 'CRM' }],
    connections: [{ id: 'c', sourceId: 'crm', targetId: 'crm' }],
  },
  'docs/crm.md': 'Sells.\n',
  'diagrams/sales.json': { id: 'sales', name: 'Sales', kind: 'layer7' },
  'diagrams/sales.placements.json': { placements: [{ elementId: 'crm', x: 1, y: 2 }] },
  'diagrams/ops.json': { id: 'ops', name: 'Ops', kind: 'layer7' },
}

test('a scope of format 3 opens whole, and a board without places is marked for a fresh layout', () => {
  const scope = openScopeFolder(filesOf(FORMAT_3), 'acme')
  expect(scope).toMatchObject({
    path: 'acme',
    kind: 'landscape',
    activeDiagramId: 'ops',
    model: {
      name: 'Acme',
      elements: [{ id: 'crm', lifecycle: 'live', description: 'Sells.' }],
      relations: [{ id: 'c', type: 'flow' }],
      diagrams: [
        { id: 'sales', members: [{ id: 'crm' }], geometry: { nodes: [{ id: 'crm', x: 1, y: 2 }] } },
        { id: 'ops', members: [], geometry: { nodes: [], needsLayout: true } },
      ],
    },
  })
  expect([scope?.unread, scope?.unreadable]).toEqual([undefined, undefined])
})

test('what does not read in an older folder is named, and never replaced by something empty', () => {
  const damaged = {
    ...FORMAT_3,
    'model.json': '{"elements": [',
    'diagrams/sales.json': '<<<<<<< mine',
    'diagrams/ops.placements.json': '{',
  }
  expect(openScopeFolder(filesOf(damaged), 'acme', ['docs/erp.md'])).toMatchObject({
    unreadable: ['model.json'],
    unread: [
      'diagrams/ops.placements.json',
      'diagrams/sales.json',
      'diagrams/sales.placements.json',
      'docs/crm.md',
      'docs/erp.md',
      'model.json',
    ],
  })
})

test('a folder that groups scopes opens as a domain', () => {
  const group = { name: 'Retail', client: 'Acme', links: [{ label: 'Site', url: 'https://a.example' }] }
  expect(openScopeFolder(filesOf({ 'group.json': group }), 'retail')).toMatchObject({
    kind: 'domain',
    client: 'Acme',
    links: group.links,
    model: { name: 'Retail', diagrams: [] },
  })
})

test.each([
  { what: 'reads', header: { name: 'New' }, name: 'New' },
  { what: 'does not read', header: '{', name: undefined },
])('an older header counts for nothing beside a current one that $what', ({ header, name }) => {
  const scope = openScopeFolder(filesOf({ ...FORMAT_3, 'scope.json': header }), 'acme')
  expect(scope?.model.name).toBe(name)
})

test.each([
  ['project.json', { formatVersion: 4 }, true],
  ['project.json', { name: 'web', targets: {} }, false],
  ['group.json', { name: 'Retail', links: [] }, true],
  ['group.json', { name: 'Retail', members: [] }, false],
  ['group.json', {}, false],
  ['scope.json', { formatVersion: 4 }, false],
])('%s with %j is the header of an older scope: %s', (path, header, isOlder) => {
  expect(isOlderHeader(path, JSON.stringify(header))).toBe(isOlder)
})
