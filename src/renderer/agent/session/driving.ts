import { given } from '#shared/given.ts'
import { listeners } from '#shared/listeners.ts'

/** An agent that moves the app or changes its work, as the person sees it on the banner. */
export interface DrivingSession {
  readonly client?: string
  readonly purpose?: string
  /** When it began, as an ISO time. */
  readonly since: string
  readonly calls: number
}

export interface DrivingState {
  readonly session?: DrivingSession
  /** The person pressed Stop, and the agent has not been asked to go on. */
  readonly stopped?: { readonly at: string; readonly client?: string }
}

export type Driving = ReturnType<typeof driving>

/** Keeps whether an agent drives. Once the person has stopped it, only "session.start" lets it go on. */
export function driving(now: () => Date = () => new Date()) {
  let state: DrivingState = {}
  let ended: DrivingSession | undefined
  let caller: number | undefined
  const stops = listeners()
  const changes = listeners()

  function set(next: DrivingState): void {
    state = next
    changes.tell()
  }

  function begin(client?: string, purpose?: string): void {
    const { session } = state
    set({
      session: {
        since: session?.since ?? now().toISOString(),
        calls: (session?.calls ?? 0) + 1,
        ...given({ client: client ?? session?.client, purpose: purpose ?? session?.purpose }),
      },
    })
  }

  return {
    current: (): DrivingState => state,
    /** The session whose work an agent may take back: the one that runs, or the last one if this call has only just begun it. */
    latest(): DrivingSession | undefined {
      const { session } = state
      return session && (session.calls > 1 || !ended) ? session : ended
    },
    /** Told of each call. What another agent did is not its own, even if that one has left without a word. */
    calledBy(agent: number | undefined): void {
      if (agent === caller) return
      caller = agent
      ended = undefined
      if (state.session) set({})
    },
    /** Counts a call in, and begins a session where none runs; or answers why it is not let through. */
    admit(tool: string, client?: string): 'agent.stopped' | undefined {
      // Refused for its arguments, it must not lift the person's Stop.
      if (tool === 'session.start') return undefined
      if (state.stopped) return 'agent.stopped'
      // Said once more, it would put an empty session in place of the one whose work can be taken back.
      if (tool === 'session.end' && !state.session) return undefined
      begin(client)
      return undefined
    },
    start: begin,
    /** Ended by the agent that is done, by its client going away, or by the person's Stop. */
    end(by: 'agent' | 'client' | 'person'): void {
      const { session } = state
      if (!session && by !== 'person') return
      ended = session ?? ended
      const stopped = { at: now().toISOString(), ...given({ client: session?.client }) }
      set(by === 'person' ? { stopped } : {})
      if (by === 'person') stops.tell()
    },
    onStop: stops.add,
    onChange: changes.add,
  }
}
