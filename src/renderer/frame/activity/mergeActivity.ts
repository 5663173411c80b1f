import type { ActivityLine } from '#renderer/model/history/activityLine.ts'
import type { SessionStep } from '#renderer/shell/sources/scopeSession.ts'
import type { SourceActivity } from '#renderer/shell/sources/sourceProvider.ts'
import { given } from '#shared/given.ts'
import type { Translate } from '#shared/words/interpolate.ts'

/** One thing that was done in a scope, by whomever. */
export interface ActivityEntry {
  readonly summary: ActivityLine
  readonly at: number
  /** "agent", or "remote" for somebody else. */
  readonly origin?: string
  readonly by?: string
  readonly via?: string
  readonly unattended?: true
  /** Told to be the reader's own, beside what others did. */
  readonly you?: true
}

/** The steps of this window and those that the source keeps, each once, the oldest first. */
export function mergeActivity(
  steps: readonly SessionStep[],
  kept: readonly SourceActivity[] | undefined,
): readonly ActivityEntry[] {
  if (!kept) return steps
  const held = new Set(steps.flatMap(({ stepId, folds }) => [stepId, ...folds.map((fold) => fold.changeId)]))
  const others = kept.filter(({ stepId }) => stepId === undefined || !held.has(stepId))
  return [...others.map(keptEntry), ...steps.map(ownEntry)].toSorted((one, other) => one.at - other.at)
}

function keptEntry({ summary, at, by, mine, unattended, via }: SourceActivity): ActivityEntry {
  if (unattended) return { summary, at, unattended }
  return given({ summary, at, via, ...(mine ? { you: true as const } : { origin: 'remote', by }) })
}

function ownEntry(step: SessionStep): ActivityEntry {
  return step.origin === undefined && !step.unattended ? { ...step, you: true } : step
}

/** Who did it; nothing where only the reader can have. */
export function originWords(entry: ActivityEntry, s: Translate): string | undefined {
  const { unattended, origin, you, via } = entry
  if (unattended) return s('shell.activityUnattended')
  if (origin === 'agent') return s('shell.activityAgent')
  if (origin === undefined) {
    if (!you) return undefined
    return via === undefined ? s('shell.activityYou') : s('shell.activityYouVia', { client: via })
  }
  const name = entry.by ?? s('shell.activityElsewhere')
  return via === undefined ? s('shell.activityBy', { name }) : s('shell.activityByVia', { name, client: via })
}
