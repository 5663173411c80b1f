import { mkdtemp, rm } from 'node:fs/promises'
import { tmpdir } from 'node:os'
import { join } from 'node:path'
import { setTimeout as pause } from 'node:timers/promises'

import type { Browser, Page } from 'playwright-core'
import { rolldown } from 'rolldown'

import { toEngine } from '#desktop/addresses.ts'
import type { AppWindow, Runtime, RuntimeOptions, RuntimeWords, WindowOptions } from '#desktop/runtime.ts'
import { startRuntime } from '#desktop/startRuntime.ts'

import { connectToEngine } from './browser.ts'

export interface HeadlessRuntime {
  readonly runtime: Runtime
  readonly userData: string
  /** A window with a page of its own, and the hands of a person on it. */
  open(html: string, options?: Partial<WindowOptions>): Promise<OpenPage>
  close(): Promise<void>
}

interface OpenPage {
  readonly window: AppWindow
  readonly page: Page
  /** Whether the page is said to hang now. On a busy machine that may be said of any page for a while. */
  hangs(): boolean
}

export const WORDS: RuntimeWords = {
  menuBar: 'Menu bar',
  cancel: 'Cancel',
  choose: 'Choose',
  save: 'Save',
  folder: 'Folder',
  fileName: 'File name',
  folderName: 'Name of the folder',
  newFolder: 'New folder',
  create: 'Create',
  folderAbove: 'Folder above',
  noFolders: 'No folders here.',
  cannotOpen: '“{name}” cannot be opened.',
  cannotCreate: '“{name}” cannot be created.',
  alreadyThere: '“{name}” is already there.',
  replace: 'Replace',
}

/** For tests: the runtime as the sources have it, in a folder of its own and without a display. */
export async function openHeadless(options: Partial<RuntimeOptions>): Promise<HeadlessRuntime> {
  const userData = await mkdtemp(join(tmpdir(), 'desktop-'))
  await buildPageScripts(userData)
  const runtime = await startRuntime({
    userData,
    id: 'desktop-test',
    name: 'Test',
    scripts: userData,
    words: () => WORDS,
    headless: true,
    isTested: true,
    ...options,
  })
  const pages = new Map<string, string>()
  runtime.serve('app', ({ url }) => {
    const html = pages.get(new URL(url).pathname)
    const headers = { 'content-type': 'text/html', 'content-security-policy': 'frame-src drawing://local' }
    return new Response(html ?? 'not found', { status: html === undefined ? 404 : 200, headers })
  })

  let driver: Browser | undefined
  return {
    runtime,
    userData,
    async open(html, more) {
      const path = `/page${pages.size}`
      pages.set(path, `<!doctype html><title>${path}</title>${html}`)
      const bridge = 'window.desktop = link'
      const window = await runtime.open({ width: 900, height: 700, ground: '#ffffff', bridge, ...more })
      let hangs = false
      window.on('unresponsive', () => (hangs = true))
      window.on('responsive', () => (hangs = false))
      // The engine ends with its last window, and the next one has another port.
      if (!driver?.isConnected()) driver = await connectToEngine(userData)
      // A driver that comes while a page loads may miss some of its frames.
      await window.load(`app://local${path}`)
      for (;;) {
        const all = driver.contexts().flatMap((context) => context.pages())
        const page = all.find((each) => each.url() === toEngine(`app://local${path}`))
        if (page === undefined) {
          await pause(20)
          continue
        }
        // Unheard, it would answer the page's dialogs itself.
        page.on('dialog', () => {})
        await page.waitForLoadState()
        return { window, page, hangs: () => hangs }
      }
    },
    async close() {
      await runtime.quit()
      await rm(userData, { recursive: true, force: true, maxRetries: 5 })
    },
  }
}

async function buildPageScripts(folder: string) {
  for (const [name, source] of [
    ['desktopPage', 'link'],
    ['desktopShell', 'shell'],
  ] as const) {
    const input = { [name]: `src/desktop/page/${source}.ts` }
    const built = await rolldown({ input, platform: 'browser' })
    await built.write({ dir: folder, format: 'iife', name, entryFileNames: '[name].js' })
    await built.close()
  }
}
