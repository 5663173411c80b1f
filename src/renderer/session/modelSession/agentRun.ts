import type { Command } from '#renderer/model/commands/command.ts'
import type { SessionStep } from '#renderer/shell/sources/scopeSession.ts'

export interface AgentRun {
  /** The newest first. */
  readonly steps: readonly SessionStep[]
  /** The text key that says why the run goes back no further. */
  readonly barrier?: string
}

/** The agent's steps on top of the history; none when the newest step is somebody else's. */
export function agentRun(
  history: readonly SessionStep[],
  { since = -Infinity }: { readonly since?: number | undefined } = {},
): AgentRun {
  const steps: SessionStep[] = []
  for (const step of history.toReversed()) {
    if (step.origin !== 'agent' || step.at < since) break
    if (step.barrier !== undefined) return { steps, barrier: step.barrier }
    steps.push(step)
  }
  return { steps }
}

/** Undoes a run by a new step, for a source whose other people have seen the run already. */
export function putBackRun({ steps }: AgentRun, who: string, day: string): Command {
  const restored = { what: 'agentRun', name: who, asOf: day }
  return { type: 'restore', restored, commands: steps.flatMap(({ inverses }) => inverses) }
}
