import { resolve } from 'node:path'

import type { Page } from 'playwright-core'
import { onTestFinished, vi } from 'vitest'

import type { AppWindow } from '#desktop/runtime.ts'
import { applicationAt } from '#main/start/application.ts'
import { HostWords } from '#main/start/hostWords.ts'
import { readyHost } from '#main/start/runHost.ts'
import { KeptTheme } from '#main/start/themeFile.ts'

import { connectToEngine } from './browser.ts'
import { openHeadless } from './headless.ts'

export interface OpenDesktop {
  readonly window: AppWindow
  readonly page: Page
  readonly theme: KeptTheme
  /** Ends the application; answers what the next start finds of it. */
  quit(): Promise<string>
}

/** The built application in its desktop window, without a display, over what an earlier start may have left. */
export async function openDesktop(left?: string): Promise<OpenDesktop> {
  vi.spyOn(process.stderr, 'write').mockReturnValue(true)
  vi.spyOn(process, 'exit').mockImplementation((() => {}) as never)
  const headless = await openHeadless(left === undefined ? {} : { userData: left })
  onTestFinished(headless.close)
  const { runtime } = headless
  const userData = left ?? headless.userData
  const theme = new KeptTheme(userData, async () => false)
  await readyHost({
    application: applicationAt(resolve('dist')),
    userData,
    runtime,
    words: new HostWords(),
    theme,
  })
  const [window] = runtime.windows
  const engine = await connectToEngine(userData)
  const page = engine.contexts()[0]?.pages()[0]
  if (!window || !page) throw new Error('The window has no page.')
  const quit = async () => {
    await runtime.quit()
    return userData
  }
  return { window, page, theme, quit }
}
