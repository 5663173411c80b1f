import type { Command } from '#renderer/model/commands/command.ts'

/** What a script would change in one scope, as it was tried. */
export interface Simulation {
  readonly scope: string
  /** The revision on which it was tried. */
  readonly base: number
  readonly commands: readonly Command[]
  /** How many calls made them. */
  readonly writes: number
  readonly activeDiagramId: string | undefined
}

interface Held {
  readonly token: string
  readonly expires: number
  readonly simulation: Simulation
}

const HELD_FOR_MS = 15 * 60_000
const MOST_HELD = 20

export type HeldSimulations = ReturnType<typeof heldSimulations>

/** Keeps what was tried until it is landed or forgotten, for a while and for this page only. */
export function heldSimulations(now: () => number = Date.now) {
  let all: readonly Held[] = []
  const standing = () => all.filter(({ expires }) => expires > now())

  return {
    hold(simulation: Simulation): Omit<Held, 'simulation'> {
      const held = { token: newToken(), expires: now() + HELD_FOR_MS, simulation }
      all = [...standing(), held].slice(-MOST_HELD)
      return held
    },
    /** A token is good for once, whatever comes of it. */
    take(token: string | null): Simulation | undefined {
      const found = standing().find((held) => held.token === token)
      all = standing().filter((held) => held !== found)
      return found?.simulation
    },
  }
}

function newToken(): string {
  const bytes = crypto.getRandomValues(new Uint8Array(16))
  return `sim_${Array.from(bytes, (byte) => byte.toString(16).padStart(2, '0')).join('')}`
}
