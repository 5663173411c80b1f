import { commandFromWire } from '#renderer/model/allCommands/wireCommand.ts'
import { writeSet } from '#renderer/model/allCommands/writeSet.ts'
import type { Command } from '#renderer/model/commands/command.ts'
import type { WireStep } from '#shared/protocol/frames.ts'
import { overlaps } from '#shared/protocol/keyOverlap.ts'

/** The order of one scope's steps. */
export interface StepLog {
  /** The newest step's number; 0 before the first. */
  readonly seq: number
  /** The newest steps, the last of which has that number. Those before are forgotten. */
  readonly steps: readonly WireStep[]
}

export const NO_STEPS: StepLog = { seq: 0, steps: [] }

const STEPS_KEPT = 1000

export function withStep({ seq, steps }: StepLog, step: Omit<WireStep, 'seq'>): StepLog {
  return { seq: seq + 1, steps: [...steps, { ...step, seq: seq + 1 }].slice(-STEPS_KEPT) }
}

/** The scope was changed by something that is no step. */
export const writtenWhole = ({ seq }: StepLog): StepLog => ({ seq: seq + 1, steps: [] })

/** The steps after that number; nothing where some of them are forgotten, or it has not come yet. */
export function stepsAfter({ seq, steps }: StepLog, after: number): readonly WireStep[] | undefined {
  if (after > seq || after < seq - steps.length) return undefined
  return steps.slice(steps.length - (seq - after))
}

/** The steps of others that stand in the way of one made before them; none are named that are forgotten. */
export function competingWith(
  log: StepLog,
  { base, command, by }: { readonly base: number; readonly command: Command; readonly by: string },
): readonly WireStep[] | undefined {
  const since = stepsAfter(log, base)
  if (!since) return []
  const claimed = writeSet(command)
  const competing = since.filter(
    (step) => step.by !== by && overlaps(writeSet(commandFromWire(step.command as Command)), claimed),
  )
  return competing.length > 0 ? competing : undefined
}
