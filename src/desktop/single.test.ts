import { once } from 'node:events'
import { existsSync, mkdtempSync, readdirSync, rmSync, writeFileSync } from 'node:fs'
import { createServer } from 'node:net'
import { tmpdir } from 'node:os'
import { join } from 'node:path'

import { afterEach, beforeEach, expect, test, vi } from 'vitest'

import { single } from './single.ts'

const takes = () => true

let folder: string
beforeEach(() => {
  folder = mkdtempSync(join(tmpdir(), 'single-'))
  vi.stubEnv('XDG_RUNTIME_DIR', folder)
})
afterEach(() => {
  vi.unstubAllEnvs()
  rmSync(folder, { recursive: true, force: true })
})

test('of copies started at once one runs, and hears the arguments of all others', async () => {
  // Learns where they meet, and leaves there what a killed copy leaves: a name that nobody answers.
  await single('/data', [], takes)
  const [place = ''] = readdirSync(folder, { recursive: true, encoding: 'utf8' }).slice(-1)
  rmSync(join(folder, place))
  writeFileSync(join(folder, place), '')

  const heard: (readonly string[])[] = []
  const names = ['a', 'b', 'c', 'd', 'e']
  const firsts = await Promise.all(
    names.map((name) => single('/data', [name], ({ argv, cwd }) => heard.push([...argv, cwd]) > 0)),
  )
  expect(firsts.filter(Boolean)).toHaveLength(1)
  const others = names.filter((_, at) => !firsts[at]).map((name) => [name, process.cwd()])
  await vi.waitFor(() => expect(heard.toSorted(byName)).toEqual(others))
})

test('a long command line reaches the first copy', async () => {
  const heard = vi.fn<(argv: readonly string[]) => boolean>(() => true)
  await single('/data', [], ({ argv }) => heard(argv))
  const long = 'x'.repeat(2_000_000)
  expect(await single('/data', [long], takes)).toBe(false)
  expect(heard).toHaveBeenCalledExactlyOnceWith([long])
})

test('a copy that takes nothing over, since it is about to end, is asked again', async () => {
  const answers = [false, false, true]
  await single('/data', [], () => answers.shift()!)
  expect(await single('/data', [], takes)).toBe(false)
  expect(answers).toEqual([])
})

test('a copy that hangs is named as the reason, and keeps its place', async () => {
  await single('/data', [], takes)
  const [place = ''] = readdirSync(folder, { recursive: true, encoding: 'utf8' }).slice(-1)
  rmSync(join(folder, place))
  const hung = createServer({ allowHalfOpen: true }, () => {}).listen(join(folder, place))
  await once(hung, 'listening')
  await expect(single('/data', [], takes, 100)).rejects.toThrow('does not answer')
  expect(existsSync(join(folder, place))).toBe(true)
  hung.close()
})

test('copies with other data do not meet', async () => {
  expect(await single('/one', [], takes)).toBe(true)
  expect(await single('/other', [], takes)).toBe(true)
})

function byName([one = '']: readonly string[], [other = '']: readonly string[]): number {
  return one < other ? -1 : 1
}
