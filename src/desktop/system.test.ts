/*
 * Puts small shell scripts in a fresh folder at the head of PATH, so that the code under test runs
 * them in place of the system's own programs. A script that needs checking writes its arguments to
 * the file named by SAID, and the test reads them back from there. The same folder is the data
 * home, so the list of recent documents is written there too. Each test gets its own folder and
 * environment, and both are undone afterwards.
 */
import { chmod, mkdtemp, readFile, rm, writeFile } from 'node:fs/promises'
import { tmpdir } from 'node:os'
import { delimiter, join } from 'node:path'

import { afterEach, beforeEach, expect, test, vi } from 'vitest'

import { addRecentDocument } from './recentDocuments.ts'
import { secretsOf } from './secrets.ts'
import { openAddress, prefersDark } from './system.ts'
import { programFile } from './tools.ts'

let folder: string
beforeEach(async () => {
  folder = await mkdtemp(join(tmpdir(), 'system-'))
  // The rest of PATH stays behind the folder, because the scripts themselves call cat and rm.
  vi.stubEnv('PATH', `${folder}${delimiter}${process.env.PATH}`)
  vi.stubEnv('XDG_DATA_HOME', folder)
  vi.stubEnv('SAID', join(folder, 'said'))
})
afterEach(async () => {
  vi.unstubAllEnvs()
  await rm(folder, { recursive: true, force: true })
})

/** Stands in for a program of the system. */
async function program(name: string, script: string) {
  await writeFile(join(folder, name), `#!/bin/sh\n${script}\n`)
  await chmod(join(folder, name), 0o755)
}

test('a web address is opened as it is, and no shell or other address gets through', async () => {
  // Records the number of arguments and then the first one, so a leading 1 shows that the address
  // arrived whole.
  await program('xdg-open', 'printf "%s\\n" "$#" "$1" > "$SAID"')
  expect(await openAddress('https://example.org/?a=$(id)&b=`id` "c"')).toBe(true)
  const said = () => readFile(join(folder, 'said'), 'utf8')
  // `started` settles as soon as the program is spawned, which may be before the script has
  // written its file. Until then the read fails and is tried again.
  await vi.waitFor(async () =>
    expect(await said()).toBe('1\nhttps://example.org/?a=$(id)&b=`id`%20%22c%22\n'),
  )
  for (const address of ['file:///etc/passwd', '--help', 'javascript:1', 'https://'])
    expect(await openAddress(address)).toBe(false)
})

test('on Windows a program is taken from PATH, never from the folder in which it is to work', async () => {
  await program('git.exe', '')
  // '.' is dropped for not being absolute, and the quotation marks are stripped before the folder
  // is searched. git.exe is found there; ssh.exe is nowhere, so it gets the first absolute folder,
  // /nowhere.
  vi.stubEnv('PATH', ['.', '/nowhere', `"${folder}"`].join(delimiter))
  expect(['git', 'ssh'].map((name) => programFile(name, 'win32'))).toEqual([
    join(folder, 'git.exe'),
    join('/nowhere', 'ssh.exe'),
  ])
})

test('a secret is kept by the system and never stands on a command line', async () => {
  await program(
    'secret-tool',
    'echo "$@" >> "$SAID"; f="$SAID.kept"; case "$1" in store) cat > "$f";; lookup) cat "$f";; clear) rm "$f";; esac',
  )
  const secrets = secretsOf('desktop-test')
  await secrets.write('session', 'sésame')
  // Read through a second object, so the value has to come from the program and not from what the
  // first object holds.
  expect(await secretsOf('desktop-test').read('session')).toBe('sésame')
  await secrets.remove('session')
  expect(await secrets.read('session')).toBeUndefined()
  const said = await readFile(join(folder, 'said'), 'utf8')
  // Shows that calls were recorded at all; without it the next check would also pass on a record
  // that missed them.
  expect(said).toContain('store')
  expect(said).not.toContain(Buffer.from('sésame').toString('base64'))
})

test('without a store secrets last as long as the process', async () => {
  await program('secret-tool', 'exit 1')
  const secrets = secretsOf('desktop-test')
  await secrets.write('session', 'a')
  expect(await secrets.read('session')).toBe('a')
  // What is held in memory belongs to one object, so a new one for the same name finds nothing.
  expect(await secretsOf('desktop-test').read('session')).toBeUndefined()
})

test('a recent document stands once in the list, after what others put there', async () => {
  const document = { path: '/work/A & B.doc', mediaType: 'application/zip', application: 'Test' }
  await addRecentDocument({ ...document, path: '/work/first' })
  await addRecentDocument(document)
  // Adding a path again moves it to the end, which is why it comes second below.
  await addRecentDocument({ ...document, path: '/work/first' })
  const list = await readFile(join(folder, 'recently-used.xbel'), 'utf8')
  expect([...list.matchAll(/<bookmark href="([^"]*)"/g)].map(([, address]) => address)).toEqual([
    'file:///work/A%20&#38;%20B.doc',
    'file:///work/first',
  ])
})

// In the last row the program succeeds but prints only a line break, so the answer is false for
// want of a match, not because of a failure.
test.each([
  ['   variant       variant          uint32 1', true],
  ['   variant       variant          uint32 2', false],
  ['', false],
])('a system that says "%s" is dark: %s', async (said, dark) => {
  await program('dbus-send', `echo "${said}"`)
  expect(await prefersDark()).toBe(dark)
})
