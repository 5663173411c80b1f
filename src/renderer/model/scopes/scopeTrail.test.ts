/*
 * Checks the names read off a path: the organisation's label, the client a scope works for, and
 * the trail leading to it. The first two look scopes up in the map from scopesByPath, while the
 * trail asks a callback for each name.
 */
import { expect, test } from 'vitest'

import { organisationLabel, scopeClient, scopesByPath, scopeTrail } from './scopeTrail.ts'

const scope = (path: string, name: string, client?: string) => ({ path, name, client })
const INSIDE = [scope('a', ' Sales '), scope('a/b', 'Billing'), scope('a/b/c', 'Invoices')]

// The highest name that is not blank wins, so a blank root yields to Sales, trimmed. The root has
// nothing above it and gets an empty label.
test.each([
  {
    of: 'a/b/c',
    with: 'a named organisation',
    scopes: [scope('', 'Vennmark'), ...INSIDE],
    label: 'Vennmark',
  },
  { of: 'a/b/c', with: 'a nameless one', scopes: [scope('', ' '), ...INSIDE], label: 'Sales' },
  { of: 'a/b/c', with: 'none listed', scopes: INSIDE, label: 'Sales' },
  { of: '', with: 'a named organisation', scopes: [scope('', 'Vennmark')], label: '' },
])('seen from “$of” with $with the organisation is “$label”', ({ of, scopes, label }) => {
  expect(organisationLabel(of, scopesByPath(scopes))).toBe(label)
})

// For a/b/c the blank client of a/b is skipped and Metro found at a. The root has no label to fall
// back on, so it answers with its own name.
test.each([
  { of: 'a/b/c', when: 'a scope above names one', clients: { a: ' Metro ', 'a/b': ' ' }, client: 'Metro' },
  { of: 'a/x', when: 'it is not listed itself', clients: { a: 'Metro' }, client: 'Metro' },
  { of: 'a/b', when: 'nobody names one', clients: {}, client: 'Vennmark' },
  { of: '', when: 'nobody names one', clients: {}, client: 'Vennmark' },
])('“$of” works for $client when $when', ({ of, clients, client }) => {
  const named: Record<string, string | undefined> = clients
  const scopes = [scope('', 'Vennmark'), ...INSIDE].map((each) => ({ ...each, client: named[each.path] }))
  expect(scopeClient(of, scopesByPath(scopes))).toBe(client)
})

test.each([
  ['a/b/c', 'A › A/B › A/B/C'],
  ['a', 'A'],
  ['', ''],
])('the trail to “%s” is “%s”', (path, trail) => {
  expect(scopeTrail(path, (each) => each.toUpperCase())).toBe(trail)
})
