import { expect, test } from 'vitest'

import { acceleratorName } from './keyNames.ts'

test.each([
  { keys: 'Mod+Shift+z', mac: '⇧⌘Z', en: 'Ctrl+Shift+Z', de: 'Strg+Umschalt+Z' },
  { keys: 'Shift+Mod+z', mac: '⇧⌘Z', en: 'Shift+Ctrl+Z', de: 'Umschalt+Strg+Z' },
  { keys: 'Ctrl++', mac: '⌃+', en: 'Ctrl++', de: 'Strg++' },
  { keys: 'Mod+=', mac: '⌘+', en: 'Ctrl++', de: 'Strg++' },
  { keys: 'Mod+-', mac: '⌘−', en: 'Ctrl+−', de: 'Strg+−' },
  { keys: 'Mod+Ctrl+K', mac: '⌃⌘K', en: 'Ctrl+K', de: 'Strg+K' },
  { keys: 'Shift+F10', mac: '⇧F10', en: 'Shift+F10', de: 'Umschalt+F10' },
  { keys: 'ContextMenu', mac: 'Menu', en: 'Menu', de: 'Menütaste' },
  { keys: 'Delete', mac: '⌫', en: 'Del', de: 'Entf' },
  { keys: 'Mod', mac: '⌘', en: 'Ctrl', de: 'Strg' },
])('$keys reads $mac on a Mac, $en in English and $de in German', ({ keys, mac, en, de }) => {
  expect([
    acceleratorName(keys, true),
    acceleratorName(keys, false),
    acceleratorName(keys, false, 'de'),
  ]).toEqual([mac, en, de])
})

test('the space bar has no sign, on a Mac neither', () => {
  expect([acceleratorName('Space', true, 'de'), acceleratorName(' ', true)]).toEqual(['Leertaste', 'Space'])
})
