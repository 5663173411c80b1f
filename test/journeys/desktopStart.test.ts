import { readFileSync } from 'node:fs'
import { join } from 'node:path'

import { chromium } from 'playwright-core'
import { expect, onTestFinished, test, vi } from 'vitest'

import { openHeadless } from '#desktop/headless.ts'
import { HostWords } from '#main/start/hostWords.ts'
import { readyHost } from '#main/start/runHost.ts'
import { KeptTheme } from '#main/start/themeFile.ts'

test('the desktop window shows the organisation, and the page follows the commands of its menu', async () => {
  vi.spyOn(process.stderr, 'write').mockReturnValue(true)
  vi.spyOn(process, 'exit').mockImplementation((() => {}) as never)
  const { runtime, userData, close } = await openHeadless({})
  onTestFinished(close)
  const theme = new KeptTheme(userData, async () => false)
  await readyHost({
    application: {
      version: '1.0.0',
      development: true,
      scripts: 'dist',
      pages: 'dist/renderer',
      drawingEditor: '',
    },
    userData,
    runtime,
    words: new HostWords(),
    theme,
  })

  const [port] = readFileSync(join(userData, 'engine/DevToolsActivePort'), 'utf8').split('\n')
  const engine = await chromium.connectOverCDP(`http://127.0.0.1:${port}`)
  const page = engine.contexts()[0]?.pages()[0]
  if (!page) throw new Error('The window has no page.')
  await page.getByRole('textbox').fill('Northwind')
  await page.keyboard.press('Enter')
  await page.getByRole('heading', { level: 1, name: 'Northwind' }).waitFor()

  const [window] = runtime.windows
  window?.send('commands:command', { type: 'theme', mode: 'dark' })
  await expect.poll(() => theme.ground).toBe('#0c151d')
  expect(await page.evaluate(() => getComputedStyle(document.body).backgroundColor)).toBe('rgb(12, 21, 29)')
  await page.evaluate(() => location.reload())
  const begunOn = () => page.evaluate(() => document.documentElement.dataset['ground']).catch(() => undefined)
  await expect.poll(begunOn).toBe('dark')
  await page.getByRole('heading', { level: 1, name: 'Northwind' }).waitFor()

  await page.getByRole('article').getByRole('button', { name: 'New landscape' }).click()
  await page.keyboard.press('Enter')
  await page.getByRole('button', { name: 'Add an element' }).click()
  await page.keyboard.type('Billing')
  await page.keyboard.press('Enter')
  const card = page.locator('.react-flow__node')
  await card.waitFor()
  window?.send('commands:command', { type: 'undo' })
  await card.waitFor({ state: 'detached' })
  window?.send('commands:command', { type: 'redo' })
  await card.waitFor()
  await page.evaluate(() => location.reload())
  await expect.poll(() => card.allInnerTexts().catch(() => [])).toEqual(['Billing'])
})
