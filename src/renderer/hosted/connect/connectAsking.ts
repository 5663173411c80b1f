import type { DiagnosticsReport } from '#renderer/host/diagnosticLines.ts'
import { listeners } from '#shared/listeners.ts'
import type { WelcomeFrame } from '#shared/protocol/frames.ts'

import { typedAddress } from './typedAddress.ts'

/** A server that a person has chosen to work on, and how it greeted them. */
export interface ServerOpening {
  readonly server: string
  readonly welcome: WelcomeFrame
}

export interface ConnectQuestion {
  /** The server that the link to this page names. It is only proposed: the person alone connects to it. */
  readonly linked?: string | undefined
  answer(opening?: ServerOpening): void
}

/** Asks the person for a server: one question at a time, whoever wants to know. */
export interface ConnectAsking {
  asked(): ConnectQuestion | undefined
  onChange(listener: () => void): () => void
  /** Nothing where they chose none. */
  request(): Promise<ServerOpening | undefined>
}

export type Report = (report: Omit<DiagnosticsReport, 'where'>) => void

export function connectAsking(report: Report): ConnectAsking {
  const changed = listeners()
  let question: ConnectQuestion | undefined

  function ask(next: ConnectQuestion | undefined) {
    question = next
    changed.tell()
  }

  return {
    asked: () => question,
    onChange: (listener) => changed.add(listener),
    request() {
      if (question) {
        report({ level: 'info', message: 'a second address was asked for while one dialog was up' })
        question.answer()
      }
      return new Promise((settle) => {
        const next: ConnectQuestion = {
          linked: linkedServer(),
          answer(opening) {
            if (question === next) ask(undefined)
            settle(opening)
          },
        }
        ask(next)
      })
    },
  }
}

function linkedServer(): string | undefined {
  const server = new URLSearchParams(location.search).get('server')
  return server ? typedAddress(server) : undefined
}
