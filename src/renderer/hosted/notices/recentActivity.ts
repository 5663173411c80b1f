import type { ActivityLine } from '#renderer/model/history/activityLine.ts'
import type { SourceActivity } from '#renderer/shell/sources/sourceProvider.ts'
import { recordOf } from '#shared/files/jsonRecord.ts'
import { given } from '#shared/given.ts'
import { countIn, listIn, textIn, timeIn } from '#shared/protocol/readFields.ts'

export interface RecentActivitySettings {
  readonly origin: string
  readonly fetch?: typeof fetch
  /** Who is signed in here; nothing where nobody is. */
  subject(): string | undefined
  /** The word for an address that this person may not know. */
  elsewhere(): string
  onFailure?(cause: unknown): void
}

/** Reads what everybody has lately done in a scope, given its id; nothing where the server does not say. */
export function recentActivity(
  settings: RecentActivitySettings,
): (scope: string) => Promise<readonly SourceActivity[] | undefined> {
  const { origin, fetch = globalThis.fetch, subject, elsewhere, onFailure } = settings
  return async (scope) => {
    try {
      const answer = await fetch(`${origin}/api/activity?id=${encodeURIComponent(scope)}`, {
        credentials: 'include',
        headers: { accept: 'application/json' },
      })
      if (!answer.ok) {
        void answer.body?.cancel()
        return undefined
      }
      const { steps } = recordOf(await answer.json())
      return Array.isArray(steps) ? listIn(steps, (step) => lineOf(step, subject(), elsewhere)) : undefined
    } catch (cause) {
      onFailure?.(cause)
      return undefined
    }
  }
}

/** What is told of one step; nothing where it does not read. */
function lineOf(step: unknown, you: string | undefined, elsewhere: () => string): SourceActivity | undefined {
  const said = recordOf(step)
  const summary = summaryIn(said.summary, elsewhere)
  const by = textIn(said.by) ?? ''
  if (!summary) return undefined
  const line = given({ summary, at: timeIn(said.at), stepId: textIn(said.stepId) })
  if (said.machine === true) return { ...line, unattended: true }
  const isMine = you !== undefined && by === you
  return given({
    ...line,
    ...(isMine ? { mine: true as const } : { by: textIn(said.byName) ?? by }),
    via: textIn(said.via),
  })
}

export function summaryIn(value: unknown, elsewhere: () => string): ActivityLine | undefined {
  const said = recordOf(value)
  const key = textIn(said.key)
  if (!key?.startsWith('activity.') && key !== 'hosted.activity.keptOver') return undefined
  const isMove = key === 'activity.scopeMoved'
  return given({
    key,
    name: textIn(said.name),
    count: countIn(said.count),
    to: textIn(said.to) ?? (isMove ? elsewhere() : undefined),
    from: textIn(said.from) ?? (isMove ? elsewhere() : undefined),
    asOf: textIn(said.asOf),
    typeKey: textIn(said.typeKey),
  })
}
