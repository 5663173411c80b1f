import type { Session } from './pipe.ts'
import type { ConsoleLine } from './runtime.ts'

type Level = ConsoleLine['level']

const LEVELS: Record<string, Level> = { error: 'error', assert: 'error', warning: 'warning' }

/** Tells what a page prints: its own lines, the errors that nobody caught, and what the engine has to say of it. */
export function readConsole(session: Session, hear: (line: ConsoleLine) => void): void {
  const tell = (level: string, text: string, source = '', line = 0) =>
    hear({ level: LEVELS[level] ?? 'info', text, source, line: line + 1 })

  session.on('Runtime.consoleAPICalled', ({ type, args, stackTrace }) => {
    const text = args.map(({ value, description }) =>
      typeof value === 'string' ? value : (description ?? JSON.stringify(value) ?? 'undefined'),
    )
    const [place] = stackTrace?.callFrames ?? []
    tell(type, text.join(' '), place?.url, place?.lineNumber)
  })
  session.on('Runtime.exceptionThrown', ({ exceptionDetails: thrown }) =>
    tell('error', thrown.exception?.description ?? thrown.text, thrown.url, thrown.lineNumber),
  )
  session.on('Log.entryAdded', ({ entry }) => tell(entry.level, entry.text, entry.url, entry.lineNumber))
  session.tell('Log.enable')
}
