import type { Command } from '#renderer/model/commands/command.ts'
import type { ActivityLine } from '#renderer/model/history/activityLine.ts'
import { stepsSummary } from '#renderer/model/refusedWrites/stepsSummary.ts'
import type { Step } from '#renderer/model/scopes/scopeSteps.ts'
import type { SessionStep } from '#renderer/shell/sources/scopeSession.ts'

/** Unwritten steps that the person made as one. */
export interface UnwrittenRow {
  readonly steps: readonly Step[]
  readonly summary: ActivityLine
  /** The step of the history that they are of. */
  readonly of?: string
}

export function unwrittenRows(history: readonly SessionStep[], steps: readonly Step[]): UnwrittenRow[] {
  const stepOf = new Map(
    history.flatMap((step) => step.folds.map(({ changeId }) => [changeId, step] as const)),
  )
  const rows: UnwrittenRow[] = []
  for (const step of steps) {
    const made = stepOf.get(step.stepId)
    const last = rows.at(-1)
    if (made && last?.of === made.stepId) rows[rows.length - 1] = { ...last, steps: [...last.steps, step] }
    else if (made) rows.push({ steps: [step], summary: made.summary, of: made.stepId })
    else rows.push({ steps: [step], summary: stepsSummary(commandsOf(step)) })
  }
  return rows
}

function commandsOf({ command }: Step): readonly Command[] {
  return [command]
}
