import { readFile } from 'node:fs/promises'
import { join } from 'node:path'

import { addRecentDocument } from '#desktop/recentDocuments.ts'
import type { MessageBox, Runtime } from '#desktop/runtime.ts'
import { openAddress } from '#desktop/system.ts'
import { helpAddress } from '#shared/places/helpAddress.ts'
import { languageFrom } from '#shared/words/languages.ts'

import { log, logFilePath } from '../log/hostLog.ts'
import { PAGE_ADDRESS } from '../requests/applicationPages.ts'
import { type HelpWindow, helpWindow } from '../windows/helpWindow.ts'
import { type CommandStream, commandStream } from '../windows/sendCommand.ts'
import { APP_NAME, type Application } from './application.ts'
import type { HostWords } from './hostWords.ts'
import { type MainWindow, mainWindow } from './mainWindow.ts'
import { type OpenedDocuments, openedDocuments } from './openedDocuments.ts'
import { detailOf } from './processLog.ts'
import { type Quit, quitWith } from './quitHost.ts'
import type { KeptTheme } from './themeFile.ts'

export interface HostWindows {
  readonly window: MainWindow
  readonly help: HelpWindow
  readonly commands: CommandStream
  readonly documents: OpenedDocuments
  readonly quit: Quit
  openManual(): void
  windowAgain(): void
}

interface WindowsHost {
  readonly runtime: Runtime
  readonly application: Application
  readonly words: HostWords
  readonly theme: KeptTheme
  /** Ends what the host still does when its last window has gone. */
  readonly end: () => Promise<void>
}

/** All windows of the host, and what passes between them and the system. */
export async function hostWindows(host: WindowsHost): Promise<HostWindows> {
  const { runtime, application, words, theme, end } = host
  const open: Runtime['open'] = (options) => runtime.open(options)
  const ground = () => theme.ground

  const commands = commandStream()
  const help = helpWindow({ open, ground, openAddress, log })
  const quit = quitWith({
    closeWindows,
    staysWithoutWindows: process.platform === 'darwin',
    log,
    end,
  })
  const window = mainWindow({
    open,
    bridge: await readFile(join(application.scripts, 'bridge.js'), 'utf8'),
    ground,
    commands,
    help,
    openAddress,
    say: words.say,
    askBeside: (box, signal) => runtime.message(box, signal),
    quit,
    log,
    logPath: logFilePath(),
    fatal: (during, error) => fatal(runtime, during, error),
  })
  const windowAgain = () => void window.show('reopening the window')
  const documents = openedDocuments({
    commands,
    windowAgain,
    remember: (path) => addRecentDocument({ path, mediaType: 'application/zip', application: APP_NAME }),
    log,
  })

  runtime.on('emptied', quit.emptied)
  // Each time: heard once only, the next would end the host at once, with what its pages have yet to write.
  for (const signal of ['SIGINT', 'SIGTERM', 'SIGHUP'] as const) process.on(signal, quit.ask)
  return { window, help, commands, documents, quit, openManual, windowAgain }

  function closeWindows() {
    const open = [...runtime.windows]
    const holding = open.find((each) => window.guardOf(each)?.holdsWork())
    for (const each of holding ? [holding] : open) each.close()
    if (open.length === 0) quit.emptied()
  }

  function openManual() {
    const { locale } = Intl.DateTimeFormat().resolvedOptions()
    const language = words.language ?? languageFrom(locale.split('-')[0])
    const look = theme.mode === 'system' ? undefined : theme.mode
    const address = helpAddress({ ...(language && { language }), ...(look && { theme: look }) })
    help.open(new URL(address, PAGE_ADDRESS).href)
  }
}

export function failureBox(during: string, detail: string): MessageBox {
  return {
    type: 'error',
    title: `${APP_NAME} could not start.`,
    message: `It failed while ${during}.`,
    detail: `${detail}\n\nDiagnostics: ${logFilePath()}`,
    buttons: ['OK'],
  }
}

/** Writes down why a window cannot be shown, and tells the person where. */
export function fatal(runtime: Runtime, during: string, error: unknown): void {
  const detail = detailOf(error)
  log('main', `failed while ${during}: ${detail}`)
  runtime.message(failureBox(during, detail)).catch((cause: unknown) => {
    log('main', `the failure could not be shown: ${String(cause)}`)
    // A host that nobody sees would take every later start for itself.
    if (runtime.windows.size === 0) process.exit(1)
  })
}
