import type { AppWindow } from '#desktop/runtime.ts'
import { type AgentAnswer, type AgentRequest, refused } from '#shared/agentTools/agentAnswer.ts'
import { recordOf } from '#shared/files/jsonRecord.ts'

import type { AgentClient, Relay } from './jsonRpc.ts'

export const ANSWER_TIMEOUT_MS = 60_000
export const IDLE_MS = 10 * 60_000

interface RelayHost {
  /** The page that answers now; nothing while no window is open. */
  page(): AppWindow | undefined
  send(page: AppWindow, request: AgentRequest): void
  /** The client has come or gone. */
  changed(): void
  log(line: string): void
}

export interface AgentRelay extends Relay {
  /** Nothing when none is connected, or none was heard of for a while. */
  client(): AgentClient | undefined
  /** What a page says to a call. Only the page that was asked is heard. */
  answer(from: AppWindow, id: unknown, said: unknown): void
  /** Answers every call that waits, and forgets the client. */
  end(): void
}

interface Waiting {
  readonly page: AppWindow
  done(answer: AgentAnswer): void
}

/** Carries calls of agents to a page, and the answers back. */
export function agentRelay({ page, send, changed, log }: RelayHost): AgentRelay {
  const pending = new Map<string, Waiting>()
  let asked = 0
  let agent = 0
  let client: AgentClient | undefined
  let idle: NodeJS.Timeout | undefined

  function touch() {
    clearTimeout(idle)
    idle = setTimeout(() => client && forget('the client went quiet; listening again'), IDLE_MS).unref()
  }

  function forget(why: string) {
    client = undefined
    log(why)
    changed()
  }

  return {
    client: () => client,
    ask({ tool, args }) {
      touch()
      const target = page()
      if (!target) return Promise.resolve(refused('agent.noAnswer', 'no window'))
      // Agents number their calls alike, so theirs would mix up the answers.
      const id = String((asked += 1))
      return new Promise((resolve) => {
        const done = (answer: AgentAnswer) => {
          clearTimeout(late)
          pending.delete(id)
          log(`tool ${loggable(tool)} -> ${answer.ok ? 'ok' : answer.refusal}`)
          resolve(answer)
        }
        const late = setTimeout(() => done(refused('agent.noAnswer')), ANSWER_TIMEOUT_MS)
        pending.set(id, { page: target, done })
        send(target, { id, tool, args, agent })
      })
    },
    answer(from, id, said) {
      const waiting = typeof id === 'string' ? pending.get(id) : undefined
      if (waiting?.page === from && isAnswer(said)) waiting.done(said)
    },
    onInitialized({ name, version }) {
      agent += 1
      client = { name: loggable(name), version: loggable(version) }
      touch()
      log(`${client.name} ${client.version} connected`)
      changed()
    },
    onClosed: () => forget('the client said goodbye'),
    end() {
      clearTimeout(idle)
      client = undefined
      for (const { done } of pending.values()) done(refused('agent.off'))
    },
  }
}

function isAnswer(value: unknown): value is AgentAnswer {
  const { ok, content, refusal } = recordOf(value)
  return ok === true ? Array.isArray(content) : ok === false && typeof refusal === 'string'
}

/** What an agent says of itself, on one line and no longer than a line should be. */
function loggable(text: string): string {
  return text.replaceAll(/[\p{Cc}\p{Zl}\p{Zp}]/gu, '').slice(0, 200)
}
