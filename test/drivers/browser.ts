import { readFile } from 'node:fs/promises'
import { join } from 'node:path'

import { type Browser, type BrowserContext, chromium, type Page } from 'playwright-core'

import { findChromium } from '../../tools/chromium.js'
import { PATIENCE_MS } from './patience.ts'

/** `SLOWED=4 npm run journeys` shows which tests rely on a fast machine. */
const SLOWED = Number(process.env['SLOWED'] ?? 1)

export function launchBrowser(args: readonly string[] = []): Promise<Browser> {
  const executablePath = findChromium()
  if (executablePath === undefined) throw new Error('No Chromium here: "npm test" finds or installs one.')
  return chromium.launch({
    executablePath,
    args: ['--disable-dev-shm-usage', ...args],
    chromiumSandbox: process.getuid?.() !== 0,
  })
}

/** Takes hold of an engine that a desktop runtime with this folder has started. */
export async function connectToEngine(userData: string, folder = 'engine'): Promise<Browser> {
  const [port] = (await readFile(join(userData, folder, 'DevToolsActivePort'), 'utf8')).split('\n')
  const engine = await chromium.connectOverCDP(`http://127.0.0.1:${port}`)
  await Promise.all(engine.contexts().map(patient))
  return engine
}

export async function patient(context: BrowserContext): Promise<BrowserContext> {
  context.setDefaultTimeout(PATIENCE_MS)
  if (SLOWED === 1) return context
  const slow = async (page: Page) => {
    const session = await context.newCDPSession(page)
    await session.send('Emulation.setCPUThrottlingRate', { rate: SLOWED })
  }
  // A page may be gone before it was slowed.
  context.on('page', (page) => void slow(page).catch(() => {}))
  await Promise.all(context.pages().map(slow))
  return context
}
