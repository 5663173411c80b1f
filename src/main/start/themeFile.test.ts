import { mkdtempSync, readFileSync, rmSync } from 'node:fs'
import { tmpdir } from 'node:os'
import { join } from 'node:path'

import { expect, onTestFinished, test, vi } from 'vitest'

import { WINDOW_GROUNDS } from '#shared/windowGrounds.ts'

import { KeptTheme } from './themeFile.ts'

test('the next run begins in the colour of the last theme', async () => {
  const folder = mkdtempSync(join(tmpdir(), 'theme-'))
  onTestFinished(() => rmSync(folder, { recursive: true }))
  const theme = async (isSystemDark: boolean) => {
    const kept = new KeptTheme(folder, async () => isSystemDark)
    await kept.load()
    return kept
  }
  const kept = async (mode: string) =>
    vi.waitFor(() => expect(readFileSync(join(folder, 'theme.json'), 'utf8')).toContain(mode))

  const first = await theme(true)
  expect(first.ground).toBe(WINDOW_GROUNDS.dark)
  first.report('light')
  await kept('light')
  expect((await theme(true)).ground).toBe(WINDOW_GROUNDS.light)

  first.report('system')
  first.report('dark')
  await kept('dark')
  expect((await theme(false)).ground).toBe(WINDOW_GROUNDS.dark)
})
