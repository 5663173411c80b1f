/*
 * Pins the rules of layout.ts from outside, with paths and names as they would stand on a disk. A
 * path must be recognised exactly or left alone, since isFormatPath decides what the format may
 * read and write. The later tests check that folder names and scope names cannot meet, and that
 * names lead to records and back.
 */
import { expect, test } from 'vitest'

import { KEY_RE, isReservedScopeName } from '#renderer/model/kinds/scopePaths.ts'

import { SCOPE_FOLDERS, citingOf, isFormatPath, recordFileName, threadOf } from './layout.ts'

test.each([
  'scope.json',
  'model.json',
  'diagrams/sales.geometry.json',
  'diagrams/sketch.drawio',
  'docs/crm.md',
  'logos/harbour.svg',
  'images/a/b/Photo.PNG',
  'images/.drawings/0a.svg',
  'decisions/0001-use-events.md',
  'decisions/crm/0001-use-events.md',
  'transitions/7-move.md',
  'observations/0001-slow.md',
  'observations/causes/0001-slow.md',
  'operating_model/roles.json',
  'comment_threads/element.crm.json',
  'architecture_principles/0001-own-it.md',
  'architecture_principles/groups.json',
  'principle_citations/decision.adr-1.json',
  'block_evaluations/-~crm.json',
])('%s is a file of the format', (path) => {
  expect(isFormatPath(path)).toBe(true)
})

// Near misses, each off by one rule: a folder too deep, an empty or '..' segment, a seventh digit,
// a kind that has no list. The logo fails for its capitals alone, while a picture under images may
// end in .PNG.
test.each([
  'README.md',
  'project.json',
  'scope.json.unread',
  'sales/scope.json',
  'diagrams/old/sales.json',
  'diagrams/../scope.json',
  'docs//crm.md',
  'docs/crm.txt',
  'logos/harbour.SVG',
  'images/notes.txt',
  'images/../model.png',
  'decisions/a/b/0001-x.md',
  'decisions/notes.md',
  'transitions/1234567-x.md',
  'observations/ideas/0001-x.md',
  'operating_model/people.json',
  'comment_threads/person.ann.json',
  'comment_threads/element.json',
  'principle_citations/a b.json',
])('%s is left alone', (path) => {
  expect(isFormatPath(path)).toBe(false)
})

test('no scope can have the name of a folder of the format', () => {
  // A name passes if KEY_RE refuses it or if it is reserved; a new folder that is neither turns up
  // here by name.
  expect(SCOPE_FOLDERS.filter((name) => KEY_RE.test(name) && !isReservedScopeName(name))).toEqual([])
})

// A number above 999999 is shown as 0000, because a record's file name may begin with six digits
// at most: 20250301 would give a file that isFormatPath no longer knows. The slug is cut at 160
// characters.
test.each([
  [7, 'Café — Été!', '0007-cafe-ete.md'],
  [12_345, '…', '12345-untitled.md'],
  [20_250_301, 'Move', '0000-move.md'],
  [1, 'a'.repeat(300), `0001-${'a'.repeat(160)}.md`],
])('record %d "%s" lies in %s', (number, title, name) => {
  expect(recordFileName({ number, title })).toBe(name)
})

test('a file of rows names the record that they are about', () => {
  // Only the first dot parts kind from id, so the id keeps its own dots, and %2F is a slash again
  // once the name is read.
  expect(threadOf('comment_threads/element.a.b%2Fc.json')).toEqual({ kind: 'element', id: 'a.b/c' })
  expect(citingOf('principle_citations/decision.adr-1.json')).toEqual({ kind: 'decision', id: 'adr-1' })
})
