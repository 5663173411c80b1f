import { readFile } from 'node:fs/promises'
import { basename, resolve } from 'node:path'

import type { Log } from '../log/hostLog.ts'
import type { CommandStream } from '../windows/sendCommand.ts'

/** The first working file among the arguments; a relative name counts from where they were given. */
export function documentIn(args: readonly string[], folder: string): string | undefined {
  const named = args.find((each) => each.toLowerCase().endsWith('.tolmar'))
  return named === undefined ? undefined : resolve(folder, named)
}

export interface OpenedDocuments {
  /** Opens it in the window that is about to be made. */
  hold(path: string): void
  open(path: string): void
  /** A page listens: what waited goes to it. */
  heard(): Promise<void>
}

interface DocumentHost {
  readonly commands: Pick<CommandStream, 'isHeard' | 'send'>
  readonly windowAgain: () => void
  readonly remember: (path: string) => Promise<void>
  readonly log: Log
}

/** The files that the operating system asks this application to open, until a page takes them. */
export function openedDocuments({ commands, windowAgain, remember, log }: DocumentHost): OpenedDocuments {
  let waiting: readonly string[] = []

  const hold = (path: string) => void (waiting = [...waiting, path])

  return {
    hold,
    open(path) {
      if (commands.isHeard()) return void send(path)
      hold(path)
      windowAgain()
    },
    async heard() {
      const paths = waiting
      waiting = []
      for (const path of paths) await send(path)
    },
  }

  async function send(path: string) {
    try {
      const bytes = await readFile(path)
      remember(path).catch((cause: unknown) =>
        log('files', `the system did not note a recent document: ${String(cause)}`),
      )
      commands.send({ type: 'openDocument', name: basename(path), bytes })
    } catch (cause) {
      log('files', `a document from the OS could not be read: ${String(cause)}`)
    }
  }
}
