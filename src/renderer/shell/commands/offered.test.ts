import { readFileSync, readdirSync } from 'node:fs'
import { join } from 'node:path'

import { expect, test } from 'vitest'

import { FILE_MENU } from '#shared/appCommands/menuTables.ts'

import { commandsTable } from './commandsTable.ts'
import { offered } from './offered.ts'

const EVERYTHING = { scope: true, connect: true, picture: true, example: true }
const labels = (can: typeof EVERYTHING) =>
  offered(FILE_MENU, 'web', can).map((entry) => (entry.kind === 'item' ? entry.label : '-'))

test('a menu shows what can be done here, without rules that part nothing', () => {
  expect(labels(EVERYTHING)).toEqual([
    'menu.connect',
    '-',
    'menu.open',
    'menu.save',
    'menu.exportWorkingFile',
    'menu.exportPicture',
    'menu.shareLink',
    '-',
    'menu.snapshot',
    'menu.history',
    '-',
    'menu.connectAgent',
  ])
  expect(labels({ ...EVERYTHING, connect: false, picture: false, scope: false })).toEqual([
    'menu.open',
    'menu.exportWorkingFile',
    'menu.shareLink',
    '-',
    'menu.snapshot',
    'menu.history',
    '-',
    'menu.connectAgent',
  ])
})

test('the commands list back and forward with the chords of the platform, each row once', () => {
  const rows = commandsTable(EVERYTHING, 'darwin')
  expect(rows.find(({ command }) => command.type === 'back')?.keys).toBe('Cmd+[')
  expect(new Set(rows.map(({ id }) => id)).size).toBe(rows.length)
})

test('whatever a menu offers is answered somewhere in the pages', () => {
  const pages = readdirSync('src/renderer', { recursive: true, encoding: 'utf8' })
    .filter((file) => /\.tsx?$/.test(file) && !/\.test\.tsx?$/.test(file))
    .map((file) => readFileSync(join('src/renderer', file), 'utf8'))
    .filter((text) => /\bAppCommand\b|\bbus\.on\(/.test(text))
    .join('\n')
  const answered = new Set([...pages.matchAll(/(?:\bcase|\btype ===) '(\w+)'/g)].map(([, type]) => type))
  const asked = commandsTable(EVERYTHING, 'other').map(({ command }) => command.type)
  expect(asked.filter((type) => !answered.has(type))).toEqual([])
})
