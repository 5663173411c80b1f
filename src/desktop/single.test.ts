import { mkdtempSync, readdirSync, rmSync, writeFileSync } from 'node:fs'
import { tmpdir } from 'node:os'
import { join } from 'node:path'

import { afterEach, beforeEach, expect, test, vi } from 'vitest'

import { single } from './single.ts'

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
  await single('/data', [], () => {})
  const [place = ''] = readdirSync(folder, { recursive: true, encoding: 'utf8' }).slice(-1)
  rmSync(join(folder, place))
  writeFileSync(join(folder, place), '')

  const heard: (readonly string[])[] = []
  const names = ['a', 'b', 'c', 'd', 'e']
  const firsts = await Promise.all(
    names.map((name) => single('/data', [name], ({ argv, cwd }) => heard.push([...argv, cwd]))),
  )
  expect(firsts.filter(Boolean)).toHaveLength(1)
  const others = names.filter((_, at) => !firsts[at]).map((name) => [name, process.cwd()])
  await vi.waitFor(() => expect(heard.toSorted(byName)).toEqual(others))
})

test('copies with other data do not meet', async () => {
  expect(await single('/one', [], () => {})).toBe(true)
  expect(await single('/other', [], () => {})).toBe(true)
})

function byName([one = '']: readonly string[], [other = '']: readonly string[]): number {
  return one < other ? -1 : 1
}
