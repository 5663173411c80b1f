import { expect, test } from 'vitest'

import { type MenuEntry, orderedEntries } from './menuEntries.ts'
import { menuCorners, opensAbove } from './menuPlacement.ts'

const act = (label: string, final = false): MenuEntry => ({ label, final, onSelect: () => {} })
const line: MenuEntry = { line: true }
const said = (entries: readonly MenuEntry[]) =>
  entries.map((entry) => ('label' in entry && typeof entry.label === 'string' ? entry.label : '—')).join(' ')

test.each([
  { given: [act('delete', true), act('open')], shown: 'open — delete' },
  { given: [act('delete', true), act('open'), line], shown: 'open — delete' },
  { given: [act('delete', true), act('archive', true)], shown: 'delete archive' },
  { given: [act('open'), line, act('copy')], shown: 'open — copy' },
])('a menu ends with what is final: $shown', ({ given, shown }) => {
  expect(said(orderedEntries(given))).toBe(shown)
})

test.each([
  { rows: 3, anchor: { top: 800, bottom: 900 }, above: true },
  { rows: 2, anchor: { top: 800, bottom: 900 }, above: false },
  { rows: 40, anchor: { top: 450, bottom: 550 }, above: false },
  { rows: 40, anchor: undefined, above: false },
])('$rows rows on $anchor open above: $above', ({ rows, anchor, above }) => {
  expect(opensAbove(anchor, rows, { top: 0, bottom: 1000 })).toBe(above)
})

test.each([
  { right: 560, from: 'left' },
  { right: 561, from: 'right' },
])('a submenu beside a row that ends at $right hangs by its $from edge', ({ right, from }) => {
  Object.assign(globalThis, { innerWidth: 800 })
  const row = { right } as DOMRect
  expect(menuCorners(row, 1, 'beside').transformOrigin).toEqual({ vertical: 'top', horizontal: from })
})
