import { existsSync, mkdirSync, writeFileSync } from 'node:fs'
import { mkdir, readFile, writeFile } from 'node:fs/promises'
import { join } from 'node:path'

import { expect, test, vi } from 'vitest'

import { changeScope, ensureScope } from '#renderer/model/repositories/changeScopes.ts'
import { placeTogether } from '#renderer/model/repositories/placeTogether.ts'
import { contentOf, nodesOf } from '#renderer/model/repositories/readScopes.ts'
import { landed, stepOf } from '#renderer/model/repositories/scopeWork.ts'
import { bareScope } from '#renderer/model/scopes/scopeSummary.ts'
import { stableJson } from '#shared/files/stableJson.ts'
import { ShellError } from '#shared/words/shellError.ts'
import { grantedFolder } from '#test/drivers/grantedFolder.ts'
import { FOLDER_HOMES, folderMemory, openedFolder } from '#test/drivers/openedFolder.ts'
import { addDuty, PNG } from '#test/drivers/storeContract.ts'
import { filesIn, temporaryFolder } from '#test/drivers/temporaryFolder.ts'

const header = (name: string, more = {}) => stableJson({ name, ...more })
const MODEL = stableJson({ elements: [], relations: [] })

test.each([
  { stop: 'after its files were written', lands: true },
  { stop: 'before anything was written', lands: false },
])('a step whose write stopped $stop is applied once', async ({ lands }) => {
  const root = await temporaryFolder({ 'scope.json': header('A', { id: 'a' }), 'model.json': MODEL })
  const memory = folderMemory()
  const { tree, repositories } = openedFolder(grantedFolder(root), memory)
  const save = tree.store.saveTogether.bind(tree.store)
  vi.spyOn(tree.store, 'saveTogether').mockImplementation(async (entries, begins) => {
    if (lands) await save(entries, begins)
    throw new Error('stopped')
  })
  const work = [{ scope: 'a', steps: [stepOf(addDuty('one'))] }]
  await expect(repositories.scopes.apply(work)).rejects.toThrow('stopped')

  const { scopes } = openedFolder(grantedFolder(root), memory).repositories
  landed(await scopes.apply(work))
  expect((await scopes.state('a'))?.model.responsibilities).toHaveLength(1)
})

test.each(FOLDER_HOMES)('what another program writes $home is not written over', async ({ reach }) => {
  const root = await temporaryFolder({ 'scope.json': header('A', { id: 'a' }), 'model.json': MODEL })
  const { repositories } = openedFolder(await reach(root))
  const { revision } = (await repositories.scopes.state('a'))!
  const theirs = header('Theirs', { id: 'a' })
  await writeFile(join(root, 'scope.json'), theirs)
  const work = [{ scope: 'a', steps: [stepOf(addDuty('one'))], expects: revision }]
  expect(await repositories.scopes.apply(work)).toEqual({ refused: 'shell.scopeMoved', scope: 'a' })
  expect(await filesIn(root)).toEqual({ 'scope.json': theirs, 'model.json': MODEL })
})

test('a row that names no picture is copied beside before the list is written anew', async () => {
  const images = [{ note: 'mine' }]
  const root = await temporaryFolder({ 'scope.json': header('A', { id: 'a', images }), 'model.json': MODEL })
  const { scopes } = openedFolder(grantedFolder(root)).repositories
  const renamed = { type: 'scope.describe', patch: { client: 'Acme' } }
  const answer = await scopes.apply([{ scope: 'a', steps: [stepOf(renamed)] }])
  expect(landed(answer).setAside).toEqual(['scope.json.unread'])
  expect((await filesIn(root))['scope.json.unread']).toContain('mine')
})

test.each(FOLDER_HOMES)(
  'a scope without an identity of its own keeps it through a move $home',
  async ({ reach }) => {
    const root = await temporaryFolder({
      'a/scope.json': header('A'),
      'a/model.json': MODEL,
      'a/b/scope.json': header('B'),
      'a/notes.txt': 'mine',
      'held/x': '',
    })
    const { tree, repositories } = openedFolder(await reach(root))
    const [a, b] = (await tree.walk()).nodes.slice(1).map(({ id }) => id)
    expect(await repositories.scopes.move(a!, 'held')).toEqual({ refused: 'shell.scopeTaken', scope: a })
    landed(await repositories.scopes.move(a!, 'new/c'))
    const moved = nodesOf((await repositories.scopes.tree()).root).map(({ id, address }) => [address, id])
    expect(moved).toEqual([
      ['', expect.any(String)],
      ['new', expect.any(String)],
      ['new/c', a],
      ['new/c/b', b],
    ])
    expect(await readFile(join(root, 'new/c/notes.txt'), 'utf8')).toBe('mine')
    expect(existsSync(join(root, 'a'))).toBe(false)
  },
)

test.each([
  { what: 'a merge left open', text: '<<<<<<< HEAD', key: 'folder.unreadInTheWay' },
  { what: 'a newer version', text: header('A', { id: 'a', version: 20 }), key: 'shell.laterNotReplaced' },
])('a scope whose header is from $what has not gone, and takes the change later', async ({ text, key }) => {
  const sound = header('A', { id: 'a' })
  const root = await temporaryFolder({ 'x/scope.json': sound, 'x/model.json': MODEL })
  const { scopes } = openedFolder(grantedFolder(root)).repositories
  await scopes.state('a')
  const work = [{ scope: 'a', steps: [stepOf(addDuty('one'))] }]
  await writeFile(join(root, 'x/scope.json'), text)
  await expect(scopes.apply(work)).rejects.toMatchObject({ key })
  await writeFile(join(root, 'x/scope.json'), sound)
  landed(await scopes.apply(work))
})

test("a repository inside a scope's folder is neither moved nor removed", async () => {
  const files = { 'a/scope.json': header('A', { id: 'a' }), 'a/code/.git/HEAD': 'ref' }
  const root = await temporaryFolder(files)
  const { scopes } = openedFolder(grantedFolder(root)).repositories
  expect(await scopes.move('a', 'x/y')).toEqual({ refused: 'shell.pathRefused', scope: 'a' })
  await expect(scopes.remove('a')).rejects.toMatchObject({ key: 'shell.pathRefused' })
  expect(await filesIn(root)).toEqual(files)
})

test('a landing that fails takes back the scopes made for it, and nothing that was there before', async () => {
  const files = { 'src/main.c': 'int main() {}', 'src/docs/guide.md': 'mine' }
  const root = await temporaryFolder(files)
  const { repositories } = openedFolder(grantedFolder(root))
  const content = contentOf(bareScope('src', 'Source'))
  vi.spyOn(repositories.scopes, 'apply').mockRejectedValue(new Error('disk full'))
  await expect(placeTogether(repositories, [{ address: 'src', content }])).rejects.toThrow('disk full')
  expect(await filesIn(root)).toEqual(files)
})

test.each([
  { left: 'nothing of itself', theirs: [] },
  { left: 'the scope that a colleague has made below it meanwhile', theirs: ['sales/shop/scope.json'] },
])('a scope with pictures for which the disk has no room leaves $left', async ({ theirs }) => {
  const root = await temporaryFolder()
  const isFull = (path: string) => {
    for (const file of theirs) {
      mkdirSync(join(root, file, '..'), { recursive: true })
      writeFileSync(join(root, file), header('Theirs'))
    }
    return path === 'sales/model.json'
  }
  const { repositories } = openedFolder(grantedFolder(root, { refuses: isFull }))
  const content = contentOf(bareScope('sales', 'Sales'))
  const pictures = [{ name: 'depot.png', bytes: PNG }]
  const landing = placeTogether(repositories, [{ address: 'sales', content, pictures }])
  await expect(landing).rejects.toBeInstanceOf(ShellError)
  expect(existsSync(join(root, 'sales'))).toBe(theirs.length > 0)
  for (const file of theirs) expect(existsSync(join(root, file))).toBe(true)
})

test('a move leaves the scope where it was when somebody writes to it meanwhile', async () => {
  const root = await temporaryFolder({ 'a/scope.json': header('A', { id: 'a' }), 'a/model.json': MODEL })
  const late = join(root, 'a/late.txt')
  const folder = grantedFolder(root, {
    hides(path) {
      if (path === 'b/model.json' || existsSync(join(root, 'b/scope.json'))) writeFileSync(late, 'theirs')
      return false
    },
  })
  const { scopes } = openedFolder(folder).repositories
  await expect(scopes.move('a', 'b')).rejects.toMatchObject({ key: 'shell.scopeMoved' })
  expect(Object.keys(await filesIn(root)).toSorted()).toEqual(['a/late.txt', 'a/model.json', 'a/scope.json'])
})

test.each([
  {
    what: 'a merge broke',
    text: '{\n<<<<<<< HEAD\n  "name": "A",\n=======\n>>>>>>> b\n  "id": "acme",\n  "images": [\n    {\n      "id": "x"',
  },
  { what: 'is empty after a crash', text: '' },
])('an organisation whose header $what is no empty one, and is put back as itself', async ({ text }) => {
  const root = await temporaryFolder({ 'scope.json': header('Acme', { id: 'acme' }), 'model.json': MODEL })
  const memory = folderMemory()
  await openedFolder(grantedFolder(root), memory).repositories.scopes.tree()
  await writeFile(join(root, 'scope.json'), text)
  await mkdir(join(root, 'docs'))
  await writeFile(join(root, 'docs/x.md'), 'mine')

  const { scopes } = openedFolder(grantedFolder(root), memory).repositories
  expect(await scopes.state('acme')).toMatchObject({ unreadable: ['scope.json'] })
  const edit = [{ scope: 'acme', steps: [stepOf(addDuty('one'))] }]
  expect(await scopes.apply(edit)).toEqual({ refused: 'shell.unreadableNotSaved', scope: 'acme' })

  const command = { type: 'scope.replace', content: contentOf(bareScope('', 'Acme')), putBack: {} }
  const putBack = () => [{ scope: 'acme', steps: [stepOf(command)] }]
  await writeFile(join(root, 'scope.json'), header('Acme', { id: 'acme', version: 20 }))
  expect(await scopes.apply(putBack())).toEqual({ refused: 'shell.laterNotReplaced', scope: 'acme' })
  await writeFile(join(root, 'scope.json'), text)
  landed(await scopes.apply(putBack()))
  expect((await scopes.tree()).root).toMatchObject({ id: 'acme', name: 'Acme' })
  expect(await filesIn(root)).toMatchObject({ 'scope.json.unread': text, 'docs/x.md': 'mine' })
})

test('a scope that reads only in part is put back whole, and what it held is kept beside it', async () => {
  const root = await temporaryFolder()
  const { scopes } = openedFolder(grantedFolder(root)).repositories
  const a = await ensureScope(scopes, 'a', { name: 'A' })
  await changeScope(scopes, 'a', () => [addDuty('one')])
  const {
    id: _id,
    address: _address,
    revision: _revision,
    updatedAt: _at,
    ...content
  } = (await scopes.state(a))!
  await writeFile(join(root, 'a/model.json'), '<<<<<<< HEAD')

  const refused = { refused: 'shell.unreadableNotSaved', scope: a }
  expect(await scopes.apply([{ scope: a, steps: [stepOf(addDuty('two'))] }])).toEqual(refused)
  const putBack = { type: 'scope.replace', content, putBack: {} }
  const { setAside } = landed(await scopes.apply([{ scope: a, steps: [stepOf(putBack)] }]))
  expect(setAside).toEqual(['a/model.json.unread'])
  expect(await scopes.state(a)).toMatchObject(content)
})
