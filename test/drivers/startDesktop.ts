import { resolve } from 'node:path'

import type { Page } from 'playwright-core'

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

/**
 * The built application in its desktop window, without a display, over what an earlier start may have left. What
 * gives everything back is handed to `atEnd` as it comes, and wants to be called with the last first.
 */
export async function startDesktop(
  left: string | undefined,
  atEnd: (giveBack: () => Promise<void> | void) => void,
): Promise<OpenDesktop> {
  const { exit } = process
  const { write } = process.stderr
  // The application would end whoever started it here, and tells its log to the terminal.
  process.exit = (() => {}) as never
  process.stderr.write = () => true
  atEnd(() => {
    process.exit = exit
    process.stderr.write = write
  })

  const headless = await openHeadless(left === undefined ? {} : { userData: left })
  atEnd(headless.close)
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
