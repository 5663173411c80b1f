import { listeners } from '#shared/listeners.ts'
import type {
  ClientFrame,
  ConnectionRefusedFrame,
  ServerFrame,
  WelcomeFrame,
} from '#shared/protocol/frames.ts'
import { HEARTBEAT_MS, SILENCE_MS } from '#shared/protocol/protocolVersions.ts'

import { waitAfter } from './backOff.ts'
import type { Conversation, Door } from './door.ts'

const OPENS_WITHIN_MS = 20_000
const CONNECTION_WITHIN_MS = 30_000
/** So many failed dials in a row, and the door that once worked is not the only one tried any more. */
const DOOR_FAILURES = 3

/** What whoever composes a source hears of its connection. */
export interface ConnectionEvents {
  /** Whether the server has greeted this page, and still listens. */
  onConnection?(isUp: boolean): void
  /** Nothing made here is sent before this has returned; it may park the connection. */
  onWelcome?(frame: WelcomeFrame): void
  /** The server will not talk to this page. The connection parks itself. */
  onRefused?(frame: ConnectionRefusedFrame): void
  /** In so many milliseconds it is tried again. */
  onNextTry?(ms: number): void
  onHeard?(): void
  /** A door would not open. */
  onFailure?(cause: unknown): void
}

interface ConnectionUse {
  /** Tried in their order. */
  readonly doors: readonly Door[]
  /** What is said first on every connection. */
  greeting(): readonly ClientFrame[]
  onDown(): void
  onFrame(frame: ServerFrame): void
}

export interface LiveConnection {
  /** From its greeting by the server on. */
  isUp(): boolean
  /** How many there have been. */
  count(): number
  /** Says nothing where no door is open. */
  send(frame: ClientFrame): void
  /** Ends once it is up or closed, and after a while in any case. */
  whenUp(): Promise<void>
  settled(): Promise<void>
  /** Dials no more until it is resumed. */
  park(): void
  resume(): void
  /** The network or the person is back: finds out at once how things stand. */
  backNow(): void
  networkGone(): void
  close(): void
  isClosed(): boolean
}

type Phase = 'closed' | 'dialling' | 'greeting' | 'parked' | 'up' | 'waiting'

/** Dials at once, and again whenever the connection is lost. */
export function liveConnection(use: ConnectionUse, events: ConnectionEvents): LiveConnection {
  const moved = listeners()
  let phase: Phase = 'waiting'
  /** The one that is being opened, or is open. What any other still brings does not count. */
  let conversation: Conversation | undefined
  let worked: Door | undefined
  let count = 0
  let failures = 0
  let nextDial: ReturnType<typeof setTimeout> | undefined
  let heartbeat: ReturnType<typeof setInterval> | undefined
  let silence: ReturnType<typeof setTimeout> | undefined

  const isOpen = () => phase === 'greeting' || phase === 'up'

  function turn(next: Phase) {
    phase = next
    moved.tell()
  }

  async function dial(): Promise<void> {
    clearTimeout(nextDial)
    turn('dialling')
    for (const door of worked ? [worked] : use.doors) {
      const outcome = await tryDoor(door)
      if (outcome === 'left') return
      if (outcome === 'open') {
        worked = door
        greet()
        return
      }
    }
    tryAgain()
  }

  async function tryDoor(door: Door): Promise<'failed' | 'left' | 'open'> {
    let tried: Conversation | undefined
    const isMine = () => conversation === tried
    try {
      tried = door.open({
        onFrame: (frame) => isMine() && heard(frame),
        onLost: () => isMine() && lost(),
      })
      conversation = tried
      const late = setTimeout(tried.close, OPENS_WITHIN_MS)
      await tried.opened.finally(() => clearTimeout(late))
      return isMine() ? 'open' : 'left'
    } catch (cause) {
      if (tried && !isMine()) return 'left'
      events.onFailure?.(cause)
      return 'failed'
    }
  }

  function greet() {
    count += 1
    turn('greeting')
    for (const frame of use.greeting()) conversation?.send(frame)
    heartbeat = setInterval(() => conversation?.send({ type: 'ping' }), HEARTBEAT_MS)
    waitForFrames()
  }

  function waitForFrames() {
    clearTimeout(silence)
    silence = setTimeout(lost, SILENCE_MS)
  }

  function heard(frame: ServerFrame) {
    waitForFrames()
    events.onHeard?.()
    if (frame.type === 'welcome') return welcomed(frame)
    if (frame.type !== 'refused' || frame.stepId !== undefined) return use.onFrame(frame)
    events.onRefused?.(frame)
    worked = undefined
    return park()
  }

  function welcomed(frame: WelcomeFrame) {
    failures = 0
    events.onWelcome?.(frame)
    if (phase !== 'greeting') return
    turn('up')
    events.onConnection?.(true)
  }

  function hangUp(next: Phase) {
    clearTimeout(nextDial)
    clearInterval(heartbeat)
    clearTimeout(silence)
    const left = conversation
    conversation = undefined
    left?.close()
    turn(next)
    use.onDown()
  }

  function lost() {
    hangUp('waiting')
    events.onConnection?.(false)
    if (phase === 'waiting') tryAgain()
  }

  function tryAgain() {
    failures += 1
    // One more than that, since the first failure is the loss of the connection.
    if (failures > DOOR_FAILURES) worked = undefined
    const wait = waitAfter(failures)
    turn('waiting')
    nextDial = setTimeout(dial, wait)
    events.onNextTry?.(wait)
  }

  function park() {
    if (phase === 'closed' || phase === 'parked') return
    hangUp('parked')
    events.onConnection?.(false)
  }

  void dial()

  return {
    isUp: () => phase === 'up',
    isClosed: () => phase === 'closed',
    count: () => count,
    send(frame) {
      if (isOpen()) conversation?.send(frame)
    },
    async whenUp() {
      const isThere = () => phase === 'up' || phase === 'closed'
      if (isThere()) return
      await new Promise<void>((goOn) => {
        const late = setTimeout(end, CONNECTION_WITHIN_MS)
        const leave = moved.add(() => isThere() && end())
        function end() {
          clearTimeout(late)
          leave()
          goOn()
        }
      })
    },
    settled: async () => conversation?.settled(),
    park,
    resume() {
      if (phase !== 'parked') return
      failures = 0
      void dial()
    },
    backNow() {
      if (isOpen()) conversation?.send({ type: 'ping' })
      else if (phase === 'waiting') void dial()
    },
    networkGone() {
      if (isOpen()) lost()
    },
    close() {
      if (phase !== 'closed') hangUp('closed')
    },
  }
}
