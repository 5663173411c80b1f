import { spawn } from 'node:child_process'
import { once } from 'node:events'
import { existsSync, readdirSync, readFileSync } from 'node:fs'
import { utimes } from 'node:fs/promises'
import { join } from 'node:path'

import { rolldown } from 'rolldown'
import { expect, test } from 'vitest'

import { filesIn, temporaryFolder } from '#test/drivers/temporaryFolder.ts'

import { sweepStale } from './staging.ts'
import { writeTogether } from './writeTogether.ts'

const namesOf = (kind: string, count: number) => Array.from({ length: count }, (_, at) => `${kind}${at}.md`)
const filesOf = (names: readonly string[], text: string) =>
  Object.fromEntries(names.map((name) => [name, text.repeat(100)]))

const [CHANGED, ADDED, REMOVED] = [namesOf('changed', 150), namesOf('added', 25), namesOf('removed', 25)]
const OLD = filesOf([...CHANGED, ...REMOVED], 'old')
const NEW = filesOf([...CHANGED, ...ADDED], 'new')

const isStaging = (name: string) => name.includes('.tolmar-')

/** Lands the batch in a process of its own, and kills that at the first sight of this moment. */
async function killedWhen(root: string, hasCome: () => boolean) {
  const script = join(await temporaryFolder(), 'land.mjs')
  const built = await rolldown({ input: join(import.meta.dirname, 'writeTogether.ts'), platform: 'node' })
  await built.write({ file: script })
  await built.close()
  const land = `
    const { writeTogether } = await import(${JSON.stringify(script)})
    const bytes = new TextEncoder().encode('new'.repeat(100))
    const writes = ${JSON.stringify(Object.keys(NEW))}.map((path) => ({ path, bytes }))
    await writeTogether(${JSON.stringify(root)}, writes, ${JSON.stringify(REMOVED)})`
  const child = spawn(process.execPath, ['--input-type=module', '--eval', land], { stdio: 'inherit' })
  const ended = once(child, 'exit')
  const until = Date.now() + 20_000
  // Without a pause in between, or the landing would be over before the signal leaves.
  while (!hasCome() && Date.now() < until);
  child.kill('SIGKILL')
  expect(await ended).toEqual([null, 'SIGKILL'])
}

test.each([
  { moment: 'files are staged', hasCome: (root: string) => readdirSync(root).some(isStaging) },
  {
    moment: 'the first has landed',
    hasCome: (root: string) => readFileSync(join(root, CHANGED[0]!), 'utf8').startsWith('new'),
  },
  { moment: 'the first is removed', hasCome: (root: string) => !existsSync(join(root, REMOVED[0]!)) },
])('a landing killed when $moment leaves whole files, and a later one nothing else', async ({ hasCome }) => {
  const root = await temporaryFolder(OLD)
  await killedWhen(root, () => hasCome(root))

  const left = Object.entries(await filesIn(root))
  const staged = left.map(([name]) => name).filter(isStaging)
  expect(staged).not.toEqual([])
  for (const [name, text] of left.filter(([each]) => !isStaging(each))) {
    expect([OLD[name], NEW[name]]).toContain(text)
  }

  const writes = Object.entries(NEW).map(([path, text]) => ({ path, bytes: new TextEncoder().encode(text) }))
  await writeTogether(root, writes, REMOVED)

  const [landed, later] = [join(root, CHANGED[0]!), Date.now() + 61_000]
  await utimes(landed, new Date(later), new Date(later))
  await sweepStale([landed], later)
  await expect(filesIn(root)).resolves.toEqual(NEW)
})
