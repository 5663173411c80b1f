import { given } from '#shared/given.ts'
import type { StatsFrame } from '#shared/protocol/frames.ts'

const TIMES_KEPT = 1000

/** What a server is told once a minute of how it was reached. */
export interface ConnectionMinute {
  /** In milliseconds: how long an answer took. */
  answered(ms: number): void
  /** How long after its start the page drew its first scope; said once. */
  firstView(ms: number): void
  /** Says the minute, and begins the next. Connections are counted from the first. */
  close(connections: number, waiting: Pick<StatsFrame, 'pendingResolutions' | 'pendingSteps'>): StatsFrame
}

export function connectionMinute(): ConnectionMinute {
  let times: number[] = []
  let counted = 1
  let boot: number | undefined
  let isBootSaid = false
  return {
    answered(ms) {
      if (times.length < TIMES_KEPT) times.push(ms)
    },
    firstView: (ms) => void (boot ??= Math.round(ms)),
    close(connections, waiting) {
      const frame = given({
        type: 'stats' as const,
        bootMs: isBootSaid ? undefined : boot,
        acks: times.length > 0 ? { count: times.length, p95Ms: ninetyFifth(times) } : undefined,
        ...waiting,
        reconnects: connections - counted,
      })
      isBootSaid = boot !== undefined
      times = []
      counted = connections
      return frame
    },
  }
}

function ninetyFifth(times: readonly number[]): number {
  const sorted = times.toSorted((one, other) => one - other)
  return Math.round(sorted[Math.ceil(sorted.length * 0.95) - 1] ?? 0)
}
