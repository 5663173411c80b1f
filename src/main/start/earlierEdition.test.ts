import { existsSync, mkdirSync, mkdtempSync, readFileSync, rmSync, utimesSync, writeFileSync } from 'node:fs'
import { tmpdir } from 'node:os'
import { dirname, join } from 'node:path'

import { afterEach, beforeEach, expect, test } from 'vitest'

import { carryEarlierEdition } from './earlierEdition.ts'

const NOW = new Date('2026-03-02T09:15:00Z')
let folder: string

beforeEach(() => (folder = mkdtempSync(join(tmpdir(), 'editions-'))))
afterEach(() => rmSync(folder, { recursive: true }))

const carry = () => carryEarlierEdition(join(folder, 'old'), join(folder, 'new'), NOW)
const read = (path: string) => readFileSync(join(folder, 'new', path), 'utf8')

function write(files: Readonly<Record<string, string>>) {
  for (const [path, text] of Object.entries(files)) {
    mkdirSync(dirname(join(folder, path)), { recursive: true })
    writeFileSync(join(folder, path), text)
    utimesSync(join(folder, path), 1000, 1000)
  }
}

test('what is missing is carried once, and nothing present is replaced', async () => {
  write({
    'old/theme.json': 'old',
    'old/mcp.json': 'old',
    'old/Cache/data': 'old',
    'old/SingletonLock': 'old',
    'old/hosted/server.json': 'old',
    'old/hosted/queue-1.json': 'old',
    'new/theme.json': 'new',
    'new/hosted/server.json': 'new',
  })
  expect(await carry()).toEqual({ outcome: 'carried', entries: ['mcp.json', join('hosted', 'queue-1.json')] })
  expect(['theme.json', 'mcp.json', 'hosted/server.json', 'hosted/queue-1.json'].map(read)).toEqual([
    'new',
    'old',
    'new',
    'old',
  ])
  expect(existsSync(join(folder, 'new/Cache'))).toBe(false)
  expect(read('migrated-from-vantel-edition.txt')).toContain(`2026-03-02T09:15:00.000Z.\n`)
  expect(await carry()).toEqual({ outcome: 'already carried' })
})

test('an entry that an earlier start left half-way is carried whole', async () => {
  write({ 'old/folders/a.json': 'a', 'old/folders/b.json': 'b', 'new/folders.carrying/a.json': 'half' })
  expect(await carry()).toEqual({ outcome: 'carried', entries: ['folders'] })
  expect(['folders/a.json', 'folders/b.json'].map(read)).toEqual(['a', 'b'])
  expect(existsSync(join(folder, 'new/folders.carrying'))).toBe(false)
})

test('without an earlier edition nothing happens', async () => {
  expect(await carry()).toEqual({ outcome: 'nothing to carry' })
  expect(existsSync(join(folder, 'new'))).toBe(false)
})
