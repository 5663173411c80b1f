import { expect, test } from 'vitest'

import type { FolderFile } from './folderFile.ts'
import { modelListsFrom, modelRowFrom } from './modelFile.ts'
import { scopeFiles } from './scopeFiles.ts'
import { scopeFromFolder } from './scopeFromFolder.ts'
import { folderFormatVersion, headerUnreadable, scopeSummaryFrom } from './scopeHeader.ts'

const TYPE = 'brackwyn-architecture'
const json = (path: string, value: unknown): FolderFile => ({ path, text: JSON.stringify(value) })
const text = (path: string, content = ''): FolderFile => ({ path, text: content })
const header = (fields: object = {}) =>
  json('scope.json', { type: TYPE, version: 19, name: 'Sales', ...fields })
const board = (stem: string, id = stem) =>
  json(`diagrams/${stem}.json`, { id, kind: 'map', name: stem.toUpperCase(), members: [] })
const crm = { id: 'crm', kind: 'application', name: 'CRM', lifecycle: 'live' }

test('a scope that holds nothing but its name is two files', () => {
  const read = scopeFromFolder([header({ diagrams: [], activeDiagramId: '' })], 'sales')!
  expect(read).toEqual({
    path: 'sales',
    model: { name: 'Sales', elements: [], relations: [], diagrams: [] },
    activeDiagramId: '',
    logoLibrary: [],
    carried: {},
  })
  expect(scopeFiles(read).map(({ path }) => path)).toEqual(['model.json', 'scope.json'])
})

test.each([
  { what: 'no version', fields: { version: undefined }, version: 19 },
  { what: 'an earlier version', fields: { version: 7 }, version: 7 },
  { what: 'a later version', fields: { version: 20 } },
  { what: 'a version that is no number', fields: { version: '19' } },
  { what: 'the type of another tool', fields: { type: 'other' } },
])('a header with $what is of version $version', ({ fields, version }) => {
  const file = header(fields)
  expect(folderFormatVersion(file.text!)).toBe(version)
  expect(headerUnreadable(file.text)).toBe(version === undefined)
  expect(scopeFromFolder([file], '') === undefined).toBe(version === undefined)
  expect(scopeSummaryFrom(file.text!, '') === undefined).toBe(version === undefined)
})

test('the summary of a scope needs its header alone', () => {
  const fields = {
    name: '',
    kind: 'team',
    client: 'Acme',
    relevantTo: [],
    diagrams: ['a', 'b'],
    links: 'none',
  }
  expect(scopeSummaryFrom(header(fields).text!, 'a/sales', '2025-03-01')).toEqual({
    path: 'a/sales',
    name: 'sales',
    kind: 'team',
    client: 'Acme',
    diagrams: 2,
    children: [],
    updatedAt: '2025-03-01',
  })
  expect(headerUnreadable(undefined)).toBe(false)
})

test('boards stand in the order of the header, then by name, and each once', () => {
  const files = [board('c'), board('a'), board('a copy', 'a'), board('b'), board('0', 'b')]
  const read = scopeFromFolder([header({ diagrams: ['b', 'gone', 'a'] }), ...files], '')!
  expect(read.model.diagrams.map(({ id, name }) => `${id} ${name}`)).toEqual(['b B', 'a A', 'c C'])
  expect(read.unread).toEqual(['diagrams/0.json', 'diagrams/a copy.json'])
  expect(read.activeDiagramId).toBe('b')
})

test('what gave the scope nothing is named, and only what it cannot be understood without keeps it from saving', () => {
  const gaveNothing = [
    text('decisions/0001-a.md', '---\nstatus: agreed\n---\n'),
    text('diagrams/y.geometry.json', '{}'),
    text('docs/nobody.md'),
    text('images/a b/c.png'),
    text('operating_model/rules.json', '[{"id": "later"}]'),
  ]
  const damaged = [text('comment_threads/element.crm.json', '{}'), text('operating_model/roles.json', '[')]
  const others = [text('README.md'), text('.brackwyn-architecture/people.json')]
  const failed = ['transitions/0001-a.md', 'logos/a.svg', 'check_marks/marks.json']
  const logos = [{ key: 'lib:a', label: 'A', file: 'a.svg' }]

  const folder = [header({ logos }), ...gaveNothing, ...damaged, ...others]
  const { unread, unreadable } = scopeFromFolder(folder, '', failed)!
  const pathsOf = (files: readonly FolderFile[]) => files.map(({ path }) => path)
  expect(unread).toEqual([...pathsOf(gaveNothing), ...pathsOf(damaged), ...failed].toSorted())
  expect(unreadable).toEqual([...pathsOf(damaged), 'check_marks/marks.json', 'logos/a.svg'].toSorted())
})

test('a damaged model leaves the rest of the scope to be read', () => {
  const files = [header(), text('model.json', '{ half a write'), text('docs/crm.md', 'Ours'), board('a')]
  const read = scopeFromFolder(files, '')!
  expect(read.model).toMatchObject({ elements: [], relations: [], diagrams: [{ id: 'a' }] })
  expect(read.unread).toEqual(['docs/crm.md', 'model.json'])
  expect(read.unreadable).toEqual(['model.json'])
  expect(modelListsFrom('{ half a write')).toBeUndefined()
})

test('a platform of an older folder is sorted by what it was filed under', () => {
  const platform = { ...crm, kind: 'platform' }
  const rows = [
    { ...platform, platformCategory: 'network', explicit: {} },
    { ...platform, id: 'b', platformCategory: 'runtime' },
    { ...platform, id: 'c', platformCategory: 'network', platformArchetype: 'place' },
    { ...crm, id: 'd', platformCategory: 'network' },
    { name: 'no id' },
  ]
  const relation = { id: 'r', type: 'flow', sourceId: 'b', targetId: 'c' }
  const file = JSON.stringify({ elements: rows, relations: [relation, 'x'] })
  const elements = [
    { ...platform, platformArchetype: 'network' },
    { ...platform, id: 'b', platformArchetype: 'service' },
    { ...platform, id: 'c', platformArchetype: 'place' },
    { ...crm, id: 'd' },
  ]
  expect(modelListsFrom(file)).toEqual({ elements, relations: [relation] })
  expect(modelListsFrom(undefined)).toEqual({ elements: [], relations: [] })
  expect(modelRowFrom(file, 'elements', 'b')).toEqual(elements[1])
  expect(modelRowFrom(file, 'relations', 'r')).toEqual(relation)
})

test.each([
  { version: 18, root: true },
  { version: 19, root: undefined },
])('of version $version, a cause that a solution addresses is a root: $root', ({ version, root }) => {
  const cause = text('observations/causes/0001-a.md', '# Queue\n')
  const fields = '---\nstate: shaped\naddresses:\n  - id: ca-1\n---\n'
  const solution = text('observations/solutions/0001-a.md', fields)
  const read = scopeFromFolder([header({ version }), cause, solution], '')!
  expect(read.model.causes?.[0]?.root).toBe(root)
})
