import { expect, test } from 'vitest'

import { type MenuEntry, orderedEntries } from './menuEntries.ts'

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
