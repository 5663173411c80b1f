import { mkdtempSync, readFileSync, readdirSync, rmSync, writeFileSync } from 'node:fs'
import { tmpdir } from 'node:os'
import { join } from 'node:path'

import { afterEach, beforeEach, expect, test, vi } from 'vitest'

import { keepLogIn, log, logFilePath, MAX_LOG_BYTES } from './hostLog.ts'

let folder: string

beforeEach(() => {
  vi.spyOn(process.stderr, 'write').mockReturnValue(true)
  folder = mkdtempSync(join(tmpdir(), 'log-'))
  keepLogIn(join(folder, 'logs'), new Date(2026, 2, 3))
})
afterEach(() => {
  keepLogIn(undefined)
  rmSync(folder, { recursive: true })
})

test('a line stands in the file of the day, with its time and area', () => {
  log('files', 'could not write')
  expect(logFilePath()).toBe(join(folder, 'logs', 'tolmar-2026-03-03.log'))
  expect(readFileSync(logFilePath(), 'utf8')).toMatch(/^\d{4}-\d\d-\d\dT[\d:.]+Z files: could not write\n$/)
})

test('a file that would pass the limit is moved aside, an empty one is not', () => {
  log('main', 'x'.repeat(MAX_LOG_BYTES))
  expect(readdirSync(join(folder, 'logs'))).toEqual(['tolmar-2026-03-03.log'])
  log('main', 'after it')
  expect(readFileSync(logFilePath(), 'utf8')).toMatch(/main: after it\n$/)
  expect(readFileSync(`${logFilePath()}.1`, 'utf8')).toContain('xxx')
})

test('where nothing can be written the line still reaches standard error', () => {
  writeFileSync(join(folder, 'taken'), '')
  keepLogIn(join(folder, 'taken'))
  log('main', 'still said')
  expect(process.stderr.write).toHaveBeenCalledWith(expect.stringContaining('main: still said'))
})
