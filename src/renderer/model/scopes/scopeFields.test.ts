import { expect, test } from 'vitest'

import { isSafeLinkUrl, normaliseLinks } from './scopeLinks.ts'
import { typeChoiceOf, typeChosen } from './typeChoice.ts'

test.each([
  ['https://example.org/a', true],
  ['mailto:a@example.org', true],
  ['HTTP://example.org', true],
  ['javascript:alert(1)', false],
  [' java\nscript:alert(1)', false],
  ['data:text/html,x', false],
  ['file:///etc/passwd', false],
  ['example.org', false],
  ['', false],
])('the address %j may be opened: %s', (url, expected) => {
  expect(isSafeLinkUrl(url)).toBe(expected)
})

test('links are kept trimmed, and only those that say anything', () => {
  const links = [{ label: ' Wiki ', url: ' https://w ' }, { label: '', url: ' ' }, null, { label: 'Later' }]
  expect(normaliseLinks(links)).toEqual([
    { label: 'Wiki', url: 'https://w' },
    { label: 'Later', url: '' },
  ])
  expect(normaliseLinks(undefined)).toEqual([])
})

test.each([
  ['unit:squad', { unitTypeId: 'squad', kind: null }],
  ['kind:team', { unitTypeId: null, kind: 'team' }],
  ['kind:constructor', { unitTypeId: null, kind: null }],
  ['', { unitTypeId: null, kind: null }],
] as const)('the type "%s" sets one of the two keys and clears the other', (choice, patch) => {
  expect(typeChosen(choice)).toEqual(patch)
})

test('the unit type of a scope is told before its kind', () => {
  expect(typeChoiceOf({ unitTypeId: 'squad', kind: 'team' })).toBe('unit:squad')
  expect(typeChoiceOf({ kind: 'team' })).toBe('kind:team')
  expect(typeChoiceOf({})).toBe('')
})
