import { writeFile } from 'node:fs/promises'
import { join } from 'node:path'

import { expect, test } from 'vitest'

import type { StoredDiagram } from '#renderer/model/kinds/diagram.ts'
import { changeScope, ensureScope } from '#renderer/model/repositories/changeScopes.ts'
import { placeTogether } from '#renderer/model/repositories/placeTogether.ts'
import { readScope } from '#renderer/model/repositories/readScopes.ts'
import { landed } from '#renderer/model/repositories/scopeWork.ts'
import { emptyContent } from '#renderer/model/scopes/scopeContent.ts'
import { memoryRepositories } from '#renderer/storage/browser/memoryRepositories.ts'
import { translator } from '#shared/words/translate.ts'
import { grantedFolder } from '#test/drivers/grantedFolder.ts'
import { openedFolder } from '#test/drivers/openedFolder.ts'
import { pageLocks } from '#test/drivers/pageLocks.ts'
import { addDuty, PNG } from '#test/drivers/storeContract.ts'
import { temporaryFolder } from '#test/drivers/temporaryFolder.ts'

import { adoptionOutcome, isWhole } from './adoptionOutcome.ts'
import { copyScopes } from './copyScopes.ts'
import { surveyCopy } from './surveyCopy.ts'

const t = translator('en')

async function browserWithWork() {
  const browser = memoryRepositories()
  const content = emptyContent('Sales', { kind: 'domain', client: 'Acme ' })
  const crm = {
    id: 'crm',
    kind: 'application',
    name: 'CRM',
    lifecycle: 'live',
    description: 'Sells. \n',
  } as const
  const drawn = ['relation-2', 'relation-10']
  const board: StoredDiagram = {
    id: 'board',
    name: 'Board',
    kind: 'map',
    members: [],
    lines: drawn.map((relationId) => ({ relationId })),
    geometry: { nodes: [], routes: drawn.map((relationId) => ({ relationId, waypoints: [] })) },
  }
  const relations = [
    { id: 'relation-2', type: 'flow', sourceId: 'crm', targetId: 'shop' },
    { id: 'relation-10', type: 'supports', sourceId: 'crm', targetId: 'sell' },
  ] as const
  const model = { ...content.model, elements: [crm], relations, diagrams: [board] }
  await placeTogether(browser, [
    { address: 'sales', content: { ...content, model }, pictures: [{ name: 'a/pic.png', bytes: PNG }] },
    { address: 'sales/retail', content: emptyContent('Retail') },
    { address: 'ops', content: emptyContent('Ops') },
  ])
  const { person: ada } = landed(await browser.people.add({ name: 'Ada' }))
  await browser.settings.write({ of: 'organisation' }, { scales: { cost: 5 } })
  await browser.settings.write({ of: 'person' }, { people: { me: ada.id }, theme: 'dark' })
  return { browser, ada }
}

async function folder() {
  pageLocks()
  const root = await temporaryFolder()
  const open = () => openedFolder(grantedFolder(root)).repositories
  return { root, into: open(), open }
}

test('everything is copied, is read back equal, and is copied once', async () => {
  const [{ browser, ada }, { into, open }] = [await browserWithWork(), await folder()]
  const copied = await copyScopes(browser, into, { check: open() })
  expect(copied).toMatchObject({
    scopes: 3,
    missed: [],
    unlike: [],
    failures: [],
    // Only a line between applications is what people call an interface.
    counts: { scopes: 3, elements: 1, connections: 1, other: 1, pictures: 1, people: 1 },
  })
  expect(isWhole(copied)).toBe(true)
  expect((await into.people.list()).people).toEqual([ada])
  expect(await into.settings.read({ of: 'organisation' })).toEqual({ scales: { cost: 5 } })
  expect(await into.settings.read({ of: 'person' })).toEqual({ people: { me: ada.id } })

  const again = await copyScopes(browser, into, { check: open() })
  expect([again.scopes, again.already, again.differs]).toEqual([0, 3, []])
  expect(await readScope(browser.scopes, 'sales')).toMatchObject({ model: { name: 'Sales' } })
})

test('other work in the folder stays as it is, and is told of before and after', async () => {
  const [{ browser }, { into }] = [await browserWithWork(), await folder()]
  await ensureScope(into.scopes, 'sales', { name: 'Ours' })
  await changeScope(into.scopes, 'sales', () => [addDuty('seller')])
  await ensureScope(into.scopes, 'ops', { name: 'Operations' })
  const before = await readScope(into.scopes, 'sales')
  expect(await surveyCopy(browser, into)).toEqual({ total: 3, differs: ['sales'] })

  const copied = await copyScopes(browser, into)
  expect(copied).toMatchObject({ scopes: 2, kept: 1, differs: ['sales'], namesKept: ['ops'] })
  expect(await readScope(into.scopes, 'sales')).toEqual(before)
  expect((await readScope(into.scopes, 'ops'))?.model.name).toBe('Operations')
  const { lines, again } = adoptionOutcome(copied, 'Acme', t)
  expect([lines[0], again]).toEqual([expect.stringContaining('scopes: 2'), false])
})

test('a copy that is stopped checks what it brought, and can go on', async () => {
  const [{ browser }, { into }] = [await browserWithWork(), await folder()]
  const stopping = new AbortController()
  const copied = await copyScopes(browser, into, {
    signal: stopping.signal,
    onProgress: ({ address }) => address === 'sales' && stopping.abort(),
  })
  expect(copied).toMatchObject({ scopes: 2, stopped: { left: 1 }, counts: { scopes: 2 } })
  expect(adoptionOutcome(copied, 'Acme', t).again).toBe(true)
  expect((await into.people.list()).people).toEqual([])
})

test('what cannot be written is named with its reason, and nothing is taken for kept', async () => {
  const [{ browser }, { root, into }] = [await browserWithWork(), await folder()]
  await writeFile(join(root, 'ops'), 'a file stands where the folder would')
  const copied = await copyScopes(browser, into)
  expect(copied).toMatchObject({
    scopes: 2,
    failed: 1,
    missed: ['ops'],
    failures: [{ what: 'scope', address: 'ops' }],
  })
  expect(isWhole(copied)).toBe(false)
  expect(adoptionOutcome(copied, 'Acme', t).lines.join('\n')).toContain('ops')
})

test('a text with the line breaks of another system comes into a folder whole', async () => {
  const browser = memoryRepositories()
  const crm = {
    id: 'crm',
    kind: 'application',
    name: 'CRM',
    lifecycle: 'live',
    description: 'One\r\ntwo',
  } as const
  await changeScope(browser.scopes, '', () => [{ type: 'element.create', element: crm }])
  const root = await temporaryFolder()
  const open = () => openedFolder(grantedFolder(root)).repositories
  expect(isWhole(await copyScopes(browser, open(), { check: open() }))).toBe(true)
})

test('a record that did not read in a folder stays there, and its copy speaks of no files', async () => {
  const root = await temporaryFolder({
    'scope.json': '{"name": "Acme"}',
    'model.json': '{"elements": [], "relations": []}',
    'decisions/0002-buy.md':
      '---\nid: buy\n<<<<<<< HEAD\nstatus: reviewing\n=======\nstatus: rejected\n>>>>>>> theirs\n---\n',
  })
  const { repositories } = openedFolder(grantedFolder(root))
  expect((await readScope(repositories.scopes, ''))?.model.unread).toBeDefined()
  const browser = memoryRepositories()
  expect(isWhole(await copyScopes(repositories, browser, { check: browser }))).toBe(true)
  expect((await readScope(browser.scopes, ''))?.model.unread).toBeUndefined()
})
