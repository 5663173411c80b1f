/*
 * Checks how a scope's group name and client are drawn from the scopes above it, and how its trail
 * is named.
 */
import { expect, test } from 'vitest'

import { bareScope } from '#renderer/model/scopes/scopeSummary.ts'

import { crumbsFor, groupClientOf, groupNameOf } from './ancestry.ts'

const scope = (path: string, name: string, client?: string) => ({
  ...bareScope(path, name),
  id: path,
  revision: '',
  images: [],
  ...(client && { client }),
})
const open = scope('a/b', 'Web')

// The scopes above are listed nearest first, the organisation last. A name of mere spaces counts
// as none, so "Sales" steps in; with nothing above, the client is the open scope's own name,
// "Web".
test.each([
  { above: [scope('a', 'Sales'), scope('', 'Acme')], name: 'Acme', client: 'Acme' },
  { above: [scope('a', 'Sales', 'Globex'), scope('', '  ')], name: 'Sales', client: 'Globex' },
  { above: [], name: '', client: 'Web' },
])('a scope works in "$name" for "$client"', ({ above, name, client }) => {
  expect([groupNameOf(above), groupClientOf(open, above)]).toEqual([name, client])
})

// Here the list runs from the top down, and the scope itself is not part of its trail.
test('the trail to a scope begins at the organisation, named or not', () => {
  const s = () => 'the organisation'
  expect(
    crumbsFor(
      'a/b',
      [
        { path: '', name: '' },
        { path: 'a', name: 'Sales' },
      ],
      s,
    ),
  ).toEqual([
    { path: '', name: 'the organisation' },
    { path: 'a', name: 'Sales' },
  ])
})
