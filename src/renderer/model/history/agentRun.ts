import type { Command } from '../commands/command.ts'

/** What tells whose step of a history it is. */
interface TakenStep {
  /** Absent for the person here. */
  readonly origin?: string
  /** In milliseconds. */
  readonly at: number
  /** The text key that says why it cannot be undone here. */
  readonly barrier?: string
}

export interface AgentRun<Step> {
  /** The newest first. */
  readonly steps: readonly Step[]
  /** The text key that says why the run goes back no further. */
  readonly barrier?: string
}

/** The agent's steps on top of the history; none when the newest step is somebody else's. */
export function agentRun<Step extends TakenStep>(
  history: readonly Step[],
  { since = -Infinity }: { readonly since?: number | undefined } = {},
): AgentRun<Step> {
  const steps: Step[] = []
  for (const step of history.toReversed()) {
    if (step.origin !== 'agent' || step.at < since) break
    if (step.barrier !== undefined) return { steps, barrier: step.barrier }
    steps.push(step)
  }
  return { steps }
}

/** All that an agent has done since then, also below what others have done after it. */
export function agentSteps<Step extends TakenStep>(history: readonly Step[], since: number): readonly Step[] {
  return history.filter(({ origin, at }) => origin === 'agent' && at >= since)
}

/** Undoes a run by a new step, for a source whose other people have seen the run already. */
export function putBackRun(
  { steps }: AgentRun<{ readonly inverses: readonly Command[] }>,
  who: string,
  day: string,
): Command {
  const restored = { what: 'agentRun', name: who, asOf: day }
  return { type: 'restore', restored, commands: steps.flatMap(({ inverses }) => inverses) }
}
