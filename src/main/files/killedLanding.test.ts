import { spawn } from 'node:child_process'
import { once } from 'node:events'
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

type Moment = (files: typeof import('node:fs'), root: string) => boolean

/** Lands the batch in a process of its own, which is killed by itself at the first sight of this moment. */
async function killedWhen(root: string, hasCome: Moment) {
  const script = join(await temporaryFolder(), 'land.mjs')
  const built = await rolldown({ input: join(import.meta.dirname, 'writeTogether.ts'), platform: 'node' })
  await built.write({ file: script })
  await built.close()
  const land = `
    import files from 'node:fs'
    import { syncBuiltinESMExports } from 'node:module'
    const root = ${JSON.stringify(root)}
    const hasCome = ${String(hasCome)}
    for (const name of ['open', 'rename', 'rm']) {
      const act = files.promises[name]
      files.promises[name] = async (...given) => {
        const done = await act(...given)
        if (hasCome(files, root)) process.kill(process.pid, 'SIGKILL')
        return done
      }
    }
    syncBuiltinESMExports()
    const { writeTogether } = await import(${JSON.stringify(script)})
    const bytes = new TextEncoder().encode('new'.repeat(100))
    const writes = ${JSON.stringify(Object.keys(NEW))}.map((path) => ({ path, bytes }))
    await writeTogether(root, writes, ${JSON.stringify(REMOVED)})`
  const child = spawn(process.execPath, ['--input-type=module', '--eval', land], { stdio: 'inherit' })
  expect(await once(child, 'exit')).toEqual([null, 'SIGKILL'])
}

test.each<{ moment: string; hasCome: Moment }>([
  {
    moment: 'files are staged',
    hasCome: (files, root) => files.readdirSync(root).some((name) => name.includes('.tolmar-')),
  },
  {
    moment: 'the first has landed',
    hasCome: (files, root) => files.readFileSync(`${root}/changed0.md`, 'utf8').startsWith('new'),
  },
  { moment: 'the first is removed', hasCome: (files, root) => !files.existsSync(`${root}/removed0.md`) },
])('a landing killed when $moment leaves whole files, and a later one nothing else', async ({ hasCome }) => {
  const root = await temporaryFolder(OLD)
  await killedWhen(root, hasCome)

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
