import { chmod, mkdir, readFile, rm, writeFile } from 'node:fs/promises'
import { createServer } from 'node:http'
import type { AddressInfo } from 'node:net'
import { dirname, join } from 'node:path'

import { expect, onTestFinished, test, vi } from 'vitest'

import {
  type GitFolder,
  onlyOwnSettings,
  temporaryGitFolder,
  temporaryRemote,
} from '#test/drivers/temporaryGitFolder.ts'

import { commitLog } from './commitLog.ts'
import { history } from './olderHistory.ts'
import { pull } from './pull.ts'
import { push } from './push.ts'
import { remote } from './remote.ts'
import { resolve } from './resolve.ts'

const PEOPLE = '.brackwyn-architecture/people.json'

async function write({ root }: GitFolder, files: Readonly<Record<string, string>>) {
  for (const [path, text] of Object.entries(files)) {
    await mkdir(dirname(join(root, path)), { recursive: true })
    await writeFile(join(root, path), text)
  }
}

async function commitIn(folder: GitFolder, files: Readonly<Record<string, string>>) {
  await write(folder, files)
  folder.run('add', '-f', '-A')
  folder.run('commit', '-qm', Object.keys(files).join())
}

const textIn = ({ root }: GitFolder, path: string) => readFile(join(root, path), 'utf8')

/** A person's folder and that of a colleague, both in step with one remote. */
async function twoFolders() {
  const mine = await temporaryGitFolder({ 'a.md': 'a', '.gitignore': 'own/\n' })
  const theirs = await temporaryGitFolder()
  const shared = await temporaryRemote(mine, theirs)
  mine.run('push', '-q', '-u', 'origin', 'main')
  theirs.run('pull', '-q', 'origin', 'main')
  theirs.run('push', '-q', '-u', 'origin', 'main')
  return { mine, theirs, shared }
}

test('work and labels travel to the remote and back', async () => {
  const { mine, theirs } = await twoFolders()
  await commitIn(theirs, { 'b.md': 'b' })
  theirs.run('tag', '-a', '-m', 'Plan', 'plan')
  await expect(push(theirs.root)).resolves.toBe('done')
  await expect(pull(mine.root)).resolves.toBe('done')
  await expect(textIn(mine, 'b.md')).resolves.toBe('b')
  expect(mine.run('tag')).toBe('plan')
})

test("a folder's settings cannot have a pull leave out what a colleague wrote", async () => {
  const { mine, theirs } = await twoFolders()
  mine.run('config', 'pull.twohead', 'ours')
  await commitIn(theirs, { 'a.md': 'theirs' })
  theirs.run('push', '-q')
  await expect(pull(mine.root)).resolves.toBe('done')
  await expect(textIn(mine, 'a.md')).resolves.toBe('theirs')
})

test('once parted, each side can win and neither loses what it wrote', async () => {
  const { mine, theirs } = await twoFolders()
  await commitIn(theirs, { 'a.md': 'theirs' })
  theirs.run('push', '-q')
  await commitIn(mine, { 'a.md': 'mine' })
  await write(mine, { 'new.md': 'not yet recorded' })

  await expect(push(mine.root)).resolves.toBe('rejected')
  await expect(pull(mine.root)).resolves.toBe('diverged')
  await expect(textIn(mine, 'a.md')).resolves.toBe('mine')

  await expect(resolve(mine.root, 'theirs')).resolves.toBe('done')
  await expect(textIn(mine, 'a.md')).resolves.toBe('theirs')
  const [kept] = mine.run('branch', '--list', 'before-sync-*').split('\n')
  expect(mine.run('show', `${kept!.trim()}:new.md`)).toBe('not yet recorded')

  await commitIn(theirs, { 'a.md': 'theirs again' })
  theirs.run('push', '-q')
  await commitIn(mine, { 'a.md': 'mine again' })
  await expect(resolve(mine.root, 'ours')).resolves.toBe('done')
  await expect(push(mine.root)).resolves.toBe('done')
  await expect(pull(theirs.root)).resolves.toBe('done')
  await expect(textIn(theirs, 'a.md')).resolves.toBe('mine again')
  expect(theirs.run('log', '--format=%s')).toContain('a.md')
})

test("files of this machine alone outlast a colleague's of the same name", async () => {
  const { mine, theirs } = await twoFolders()
  await write(mine, { [PEOPLE]: 'mine', 'own/notes.md': 'mine' })
  await chmod(join(mine.root, PEOPLE), 0o600)
  await commitIn(theirs, { [PEOPLE]: 'theirs', 'own/notes.md': 'theirs', 'b.md': 'b' })
  theirs.run('push', '-q')
  mine.run('config', 'core.excludesFile', 'none')
  await writeFile(join(mine.root, '.git/info/exclude'), '.brackwyn-architecture/people.json\n')

  await expect(pull(mine.root)).resolves.toBe('done')
  for (const path of [PEOPLE, 'own/notes.md']) await expect(textIn(mine, path)).resolves.toBe('mine')
  await expect(textIn(mine, 'b.md')).resolves.toBe('b')

  await commitIn(theirs, { [PEOPLE]: 'newer' })
  theirs.run('push', '-q')
  await expect(resolve(mine.root, 'theirs')).resolves.toBe('done')
  await expect(textIn(mine, PEOPLE)).resolves.toBe('mine')
})

test('nothing is pulled over unfinished work', async () => {
  const { mine, theirs } = await twoFolders()
  await commitIn(theirs, { 'a.md': 'theirs' })
  theirs.run('push', '-q')
  mine.run('config', 'merge.autoStash', 'true')
  await write(mine, { 'a.md': 'half a sentence' })
  await expect(pull(mine.root)).resolves.toBe('diverged')
  await expect(textIn(mine, 'a.md')).resolves.toBe('half a sentence')

  mine.run('checkout', '-q', '--detach')
  await expect(pull(mine.root)).rejects.toThrow('shell.historyDetached')
  await expect(resolve(mine.root, 'theirs')).rejects.toThrow('shell.historyDetached')
})

test('a pull that breaks half-way fails, and leaves the folder as it was', async () => {
  const { mine, theirs } = await twoFolders()
  await commitIn(theirs, {
    '.gitattributes': 'c.md filter=broken\n',
    'a.md': 'theirs',
    'b.md': 'b',
    'c.md': 'c',
  })
  theirs.run('update-index', '--add', '--cacheinfo', `160000,${theirs.run('rev-parse', 'HEAD')},a-repository`)
  theirs.run('commit', '-q', '-m', 'a repository within')
  theirs.run('push', '-q')
  await write(mine, { 'own.md': 'mine' })
  await onlyOwnSettings('[filter "broken"]\nsmudge = false\nrequired = true\n')

  await expect(pull(mine.root)).rejects.toThrow('git failed')
  expect(mine.run('status', '--porcelain')).toBe('?? own.md')
  await expect(textIn(mine, 'a.md')).resolves.toBe('a')
})

test('a damaged history is no empty one', async () => {
  const { root, run } = await temporaryGitFolder({ 'a.md': 'a' })
  await rm(join(root, '.git/objects', run('rev-parse', 'HEAD').slice(0, 2)), { recursive: true })
  for (const read of [() => commitLog(root, { limit: 9 }), () => history(root)]) {
    await expect(read()).rejects.toThrow('git failed')
  }
})

test('a folder without commits takes what the remote has, and keeps what lies in it', async () => {
  const { theirs, shared } = await twoFolders()
  const fresh = await temporaryGitFolder()
  fresh.run('remote', 'add', 'origin', shared.root)
  await write(fresh, { 'a.md': 'mine' })
  await expect(pull(fresh.root)).resolves.toBe('diverged')
  await expect(textIn(fresh, 'a.md')).resolves.toBe('mine')
  await expect(resolve(fresh.root, 'ours')).resolves.toBe('done')
  await expect(push(fresh.root)).resolves.toBe('done')
  await expect(pull(theirs.root)).resolves.toBe('done')
  await expect(textIn(theirs, 'a.md')).resolves.toBe('mine')

  const empty = await temporaryGitFolder()
  empty.run('remote', 'add', 'origin', shared.root)
  await expect(resolve(empty.root, 'theirs')).resolves.toBe('done')
  await expect(textIn(empty, 'a.md')).resolves.toBe('mine')
})

test('what there is to sync with decides the answer', async () => {
  const folder = await temporaryGitFolder()
  // Git's words decide some answers, and it would say them in its person's language.
  vi.stubEnv('LC_ALL', 'C.UTF-8')
  vi.stubEnv('LANGUAGE', 'de')
  await expect(pull(folder.root)).resolves.toBe('no-remote')
  await temporaryRemote(folder)
  await expect(push(folder.root)).resolves.toBe('done')
  await commitIn(folder, { 'a.md': 'a' })
  await expect(pull(folder.root)).resolves.toBe('done')

  folder.run('remote', 'set-url', 'origin', 'https://ada:secret@host.invalid/a')
  await expect(remote(folder.root)).resolves.toEqual({
    name: 'origin',
    branch: 'main',
    url: 'https://host.invalid/a',
  })
  await expect(push(folder.root)).resolves.toBe('unreachable')

  const guarded = createServer((_, response) => {
    response.writeHead(401, { 'www-authenticate': 'Basic' }).end()
  })
  await new Promise<void>((listening) => guarded.listen(0, '127.0.0.1', listening))
  onTestFinished(() => void guarded.close())
  const { port } = guarded.address() as AddressInfo
  folder.run('remote', 'set-url', 'origin', `http://127.0.0.1:${port}/a`)
  await expect(push(folder.root)).resolves.toBe('credentials')
})

test.each([
  {
    key: 'branch.main.merge',
    value: 'refs/heads/--upload-pack=evil',
    says: 'branch.main.merge = --upload-pack',
  },
  { key: 'branch.main.merge', value: 'refs/heads/a..b', says: 'branch.main.merge = a..b' },
  { key: 'branch.main.remote', value: '--upload-pack=evil', says: 'branch.main.remote = --upload-pack' },
  // So git itself writes for a branch that follows another one of the same folder.
  { key: 'branch.main.remote', value: '.', says: 'a remote something that is none (branch.main.remote = .)' },
])(
  'a sync tells which name in the settings of the folder git cannot take: $value',
  async ({ key, value, says }) => {
    const folder = await temporaryGitFolder({ 'a.md': 'a' })
    await temporaryRemote(folder)
    folder.run('config', key, value)
    for (const sync of [pull, push]) {
      await expect(sync(folder.root)).resolves.toEqual({ refused: expect.stringContaining(says) })
    }
  },
)
