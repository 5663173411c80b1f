import { readFile, utimes, writeFile } from 'node:fs/promises'
import { join } from 'node:path'

import { expect, test } from 'vitest'

import { modelsOf, summaryOf } from '#renderer/model/repositories/readScopes.ts'
import { indexScopes } from '#renderer/model/treeIndex/treeIndex.ts'
import { scopesUnread } from '#renderer/model/treeIndex/unreadScopes.ts'
import { stableJson } from '#shared/files/stableJson.ts'
import { grantedFolder } from '#test/drivers/grantedFolder.ts'
import { openedFolder } from '#test/drivers/openedFolder.ts'
import { temporaryFolder } from '#test/drivers/temporaryFolder.ts'

const element = { id: 'crm', kind: 'application', name: 'CRM', lifecycle: 'live', description: 'in the row' }
const FILES = {
  'scope.json': stableJson({ name: 'Org', id: 'org' }),
  'model.json': stableJson({ elements: [element], relations: [] }),
  'docs/crm.md': 'On its page.\n',
  'decisions/crm/0001-a.md': '',
  'decisions/0002-b.md': '',
  'a/scope.json': stableJson({ name: 'A', id: 'a' }),
  'a/model.json': 'cut short',
  'b/scope.json': stableJson({ name: 'B', id: 'b' }),
  'b/model.json': stableJson({ elements: [], relations: [] }),
  'c/scope.json': stableJson({ name: 'C', id: 'c' }),
  'c/model.json': `{"elements": [{"id": "x", "kind": "application", "name": "X", "note": ${'['.repeat(9_000)}${']'.repeat(9_000)}}]}`,
  'data/x': '',
}

test('the index tells what others read of each scope, and not less for a folder that nobody may open', async () => {
  let closed = 'data'
  const root = grantedFolder(await temporaryFolder(FILES), { hides: (path) => path === closed })
  const { repositories, tree } = openedFolder(root)
  const { index } = repositories
  const { description: _description, ...indexed } = element
  expect((await index.read()).scopes).toEqual([
    { id: 'org', address: '', model: { elements: [indexed], relations: [], decisionCount: 2 } },
    { id: 'b', address: 'b', model: { elements: [], relations: [] } },
  ])
  expect(await tree.store.descriptions('')).toEqual(new Map([['crm', 'On its page.']]))
  expect(await tree.store.descriptions('a')).toBeUndefined()
  closed = 'b'
  await expect(index.read()).rejects.toThrow('refused')
})

test('for the index only the scopes are read again whose files have changed', async () => {
  const root = await temporaryFolder(FILES)
  const long = new Date(2020, 0)
  for (const file of Object.keys(FILES)) await utimes(join(root, file), long, long)
  const { index } = openedFolder(grantedFolder(root)).repositories
  const before = await index.read()
  await writeFile(join(root, 'b/model.json'), stableJson({ elements: [element], relations: [] }))
  const after = await index.read()
  expect(after.scopes[0]?.model).toBe(before.scopes[0]?.model)
  expect(after.scopes[1]?.model.elements).toHaveLength(1)
  expect((await index.since(before.revision))?.changed).toEqual([after.scopes[1]])
})

test('changes are told since any of the last 32 answers', async () => {
  const root = await temporaryFolder({})
  const { index } = openedFolder(grantedFolder(root)).repositories
  const revisions: string[] = []
  for (let count = 0; count < 33; count += 1) {
    await writeFile(join(root, 'scope.json'), stableJson({ unitTypeId: `type${count}` }))
    await writeFile(join(root, 'model.json'), '{}')
    revisions.push((await index.read()).revision)
  }
  expect(await index.since(revisions[0]!)).toBeUndefined()
  expect((await index.since(revisions[1]!))?.changed).toMatchObject([{ unitTypeId: 'type32' }])
})

const ORGANISATION = {
  'scope.json': stableJson({ name: 'Org', id: 'org', type: 'brackwyn-architecture', version: 19 }),
  'model.json': stableJson({ elements: [{ id: 'hq', kind: 'actor', name: 'HQ' }], relations: [] }),
  'operating_model/unit-types.json': stableJson([{ id: 'team', name: 'Team' }]),
  'role_assignments/assignments.json': stableJson([{ id: 'a', unitId: 'hq', roleId: 'lead', person: 'p' }]),
  'sales/scope.json': stableJson({ name: 'Sales', id: 'sales' }),
  'sales/model.json': stableJson({ elements: [], relations: [] }),
}

// While a scope counts as unread, the checks keep back what only it could have brought about.
test.each([
  'scope.json',
  'model.json',
  'operating_model/unit-types.json',
  'role_assignments/assignments.json',
])(
  'an organisation whose %s a merge has broken counts as unread, and not as one without it',
  async (file) => {
    const root = await temporaryFolder(ORGANISATION)
    await writeFile(join(root, file), `<<<<<<< HEAD\n${await readFile(join(root, file), 'utf8')}`)
    const { index, scopes } = openedFolder(grantedFolder(root)).repositories
    const read = indexScopes(modelsOf(await index.read()))
    expect(scopesUnread(read, summaryOf(await scopes.tree()))).toEqual([''])
  },
)
