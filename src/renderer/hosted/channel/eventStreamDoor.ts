import { recordOf } from '#shared/files/jsonRecord.ts'
import type { Greeting, PublishFrame } from '#shared/protocol/frames.ts'
import { CONNECTION_HEADER, ROUTES, stepsRoute } from '#shared/protocol/routes.ts'
import { serverFrame } from '#shared/protocol/serverFrame.ts'

import { waitAfter } from './backOff.ts'
import { type Conversation, type Door, type DoorHearer, frameIn } from './door.ts'
import { eventTexts } from './eventTexts.ts'

interface EventStreamDoorSettings {
  readonly origin: string
  readonly fetch?: typeof fetch
}

/** For networks that let no socket through: hears the server as a stream of events, and speaks by requests. */
export function eventStreamDoor(settings: EventStreamDoorSettings): Door {
  return { open: (hearer) => conversationOver(settings, hearer) }
}

function conversationOver(
  { origin, fetch = globalThis.fetch }: EventStreamDoorSettings,
  { onFrame, onLost }: DoorHearer,
): Conversation {
  const leaving = new AbortController()
  const { signal } = leaving
  const ended = new Promise<void>((end) => signal.addEventListener('abort', () => end()))
  /** Whoever waits for a pong, by the id of its ping. */
  const pinged = new Map<string, () => void>()
  const followed = new Map<string, number>()
  let name = ''
  let pings = 0
  let greeting: Greeting | undefined
  let isWelcomeOwed = false
  /** A request that will name all that is followed is on its way out. */
  let isAsking = false
  let last = Promise.resolve()

  function lose() {
    if (signal.aborted) return
    leaving.abort()
    onLost()
  }

  async function listen(as?: string): Promise<Response & { readonly body: ReadableStream<Uint8Array> }> {
    const answer = await fetch(`${origin}${ROUTES.events}`, {
      credentials: 'include',
      headers: { accept: 'text/event-stream', ...(as !== undefined && { [CONNECTION_HEADER]: as }) },
      signal,
    })
    if (answer.ok && answer.body) return answer as Response & { readonly body: ReadableStream<Uint8Array> }
    void answer.body?.cancel()
    throw new Error(`the stream would not open: ${answer.status}`)
  }

  async function open(): Promise<void> {
    let stream = await listen()
    name = stream.headers.get(CONNECTION_HEADER)?.trim() ?? ''
    if (name === '') {
      void stream.body.cancel()
      name = crypto.randomUUID()
      stream = await listen(name)
    }
    hear(stream.body).then(lose, lose)
  }

  async function hear(body: ReadableStream<Uint8Array>): Promise<void> {
    for await (const text of eventTexts(body)) {
      if (signal.aborted) return
      const frame = frameIn(text)
      if (frame?.type === 'pong') pinged.get(frame.id ?? '')?.()
      if (frame) onFrame(frame)
    }
  }

  async function post(route: string, said: unknown) {
    const answer = await fetch(`${origin}${route}`, {
      method: 'POST',
      credentials: 'include',
      headers: { 'content-type': 'application/json', [CONNECTION_HEADER]: name },
      body: JSON.stringify(said),
      signal,
    })
    const body: unknown = await answer.json().catch(() => undefined)
    signal.throwIfAborted()
    return { ok: answer.ok, status: answer.status, body }
  }

  /** Each waits for those before it, and is tried until the server has answered it. */
  function inTurn(isAnswered: () => Promise<boolean>) {
    const untilAnswered = async () => {
      for (let failures = 1; !(await isAnswered()); failures += 1) {
        await new Promise((goOn) => setTimeout(goOn, waitAfter(failures)))
      }
    }
    last = last.then(untilAnswered).catch(lose)
  }

  function askForAll() {
    if (isAsking) return
    isAsking = true
    inTurn(async () => {
      isAsking = false
      const scopes = [...followed].map(([scope, after]) => ({ scope, after }))
      const { ok, status, body } = await post(ROUTES.subscribe, {
        ...greeting,
        scopes,
        welcome: isWelcomeOwed,
      })
      const frame = serverFrame(body)
      if (frame?.type === 'refused' && frame.stepId === undefined) {
        onFrame(frame)
        return true
      }
      if (frame?.type === 'welcome' && isWelcomeOwed) {
        isWelcomeOwed = false
        onFrame(frame)
      }
      return (ok || status === 409) && !isWelcomeOwed
    })
  }

  function publish(step: PublishFrame) {
    inTurn(async () => {
      const { status, body } = await post(stepsRoute(step.scope), step)
      const answer = serverFrame(body)
      if (answer?.type === 'ack' || answer?.type === 'refused') {
        onFrame(answer)
        return true
      }
      // Somebody else is signed in now, or nobody: the next greeting says who.
      if (status === 401 || status === 404) throw new Error('the conversation is over')
      return false
    })
  }

  async function ping(): Promise<void> {
    const id = `${name}:${(pings += 1)}`
    const answered = new Promise<void>((wake) => pinged.set(id, wake))
    try {
      const { body } = await post(ROUTES.ping, { id })
      // The server no longer knows this conversation.
      if (recordOf(body).pong !== true) lose()
    } catch {
      lose()
    }
    await answered
    pinged.delete(id)
  }

  return {
    opened: open(),
    send(frame) {
      switch (frame.type) {
        case 'hello': {
          const { type: _, ...said } = frame
          greeting = said
          isWelcomeOwed = true
          return askForAll()
        }
        case 'subscribe':
          followed.set(frame.scope, frame.after)
          return askForAll()
        case 'unsubscribe':
          followed.delete(frame.scope)
          return askForAll()
        case 'publish':
          return publish(frame)
        case 'ping':
          return void ping()
        case 'stats':
          return void post(ROUTES.stats, frame).catch(() => {})
      }
    },
    settled: () => Promise.race([ended, last.then(ping)]),
    close: () => leaving.abort(),
  }
}
