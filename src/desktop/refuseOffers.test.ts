/*
 * Starts the engine once through the runtime, then again with Playwright over the same profile,
 * and reads from the settings page whether both preferences are still off.
 */
import { join } from 'node:path'

import { chromium } from 'playwright-core'
import { expect, onTestFinished, test } from 'vitest'

import { openHeadless } from '#test/drivers/headless.ts'

import { findChromium } from '../../tools/chromium.js'

test('the engine offers neither to keep a password nor to translate a page', async () => {
  const program = findChromium()
  const app = await openHeadless({ program })
  onTestFinished(() => app.close())
  await app.open('')
  // The engine has to be gone first, since a profile folder serves one running browser at a time.
  await app.runtime.quit()

  // It shows its settings only in a window of its own.
  const engine = await chromium.launchPersistentContext(join(app.userData, 'engine'), {
    executablePath: program,
    chromiumSandbox: process.getuid?.() !== 0,
  })
  const page = await engine.newPage()
  await page.goto('chrome://settings')
  const offers = await page.evaluate(`Promise.all(
    ['credentials_enable_service', 'translate.enabled'].map((name) => chrome.settingsPrivate.getPref(name)),
  )`)
  await engine.close()
  expect(offers).toMatchObject([{ value: false }, { value: false }])
})
