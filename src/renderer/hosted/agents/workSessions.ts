import type { AgentChange } from './agentsClient.ts'

/** What one agent did for one person without a long break. */
export interface WorkSession {
  readonly id: string
  /** The agent; empty where it has no name. */
  readonly client: string
  readonly by: string
  readonly byName?: string
  readonly from: number
  readonly to: number
  /** The newest first, and before all others those that removed something. */
  readonly changes: readonly AgentChange[]
}

const BREAK_MS = 30 * 60_000

/** The one that went on last comes first. */
export function workSessions(changes: readonly AgentChange[]): readonly WorkSession[] {
  const runs: AgentChange[][] = []
  const lastRuns = new Map<string, AgentChange[]>()
  for (const change of changes.toSorted((a, b) => a.at - b.at)) {
    const who = JSON.stringify([change.by, change.via])
    const run = lastRuns.get(who)
    if (run && change.at - run.at(-1)!.at < BREAK_MS) run.push(change)
    else {
      const next = [change]
      lastRuns.set(who, next)
      runs.push(next)
    }
  }
  return runs.map(sessionOf).toSorted((a, b) => b.to - a.to)
}

function sessionOf(run: readonly AgentChange[]): WorkSession {
  const { at: from, by, byName, via = '' } = run[0]!
  const newest = run.toReversed()
  return {
    id: JSON.stringify([by, via, from]),
    client: via,
    by,
    ...(byName !== undefined && { byName }),
    from,
    to: newest[0]!.at,
    changes: [...newest.filter(({ removal }) => removal), ...newest.filter(({ removal }) => !removal)],
  }
}

export const changeId = ({ scope, seq }: Pick<AgentChange, 'scope' | 'seq'>): string => `${scope}:${seq}`

/** The numbers to put back in each scope, in their order. */
export function backByScope(changes: readonly AgentChange[]): ReadonlyMap<string, readonly number[]> {
  const seqs = new Map<string, number[]>()
  for (const { scope, seq, mayPutBack } of changes.toSorted((a, b) => a.seq - b.seq)) {
    if (mayPutBack) seqs.set(scope, [...(seqs.get(scope) ?? []), seq])
  }
  return seqs
}
