import type { MovePlan } from '#renderer/model/analysis/planMove.ts'
import type { Translate } from '#shared/words/interpolate.ts'

type MoveRefusal = Extract<MovePlan, { readonly ok: false }>['refusal']

/** Why an observation cannot go to a scope. */
export const MOVE_REFUSAL: ReadonlyMap<string, string> = new Map(
  Object.entries({
    missing: 'observation.mergeRefusedMissing',
    sameScope: 'observation.moveRefusedSame',
    unknownScope: 'observation.moveUnknownScope',
    moved: 'observation.moveRefusedMoved',
    merged: 'observation.moveRefusedMerged',
    archived: 'observation.moveRefusedArchived',
    taken: 'observation.moveRefusedTaken',
  } satisfies Readonly<Record<MoveRefusal, string>>),
)

interface Moving {
  /** Absent until a scope is chosen. */
  readonly plan: MovePlan | undefined
  /** The scope that it leaves, and the one that it goes to. */
  readonly scopes: readonly string[]
  readonly readOnly: boolean
  writable(path: string): boolean
  scopeName(path: string): string
  readonly t: Translate
}

/** Why the observation cannot be moved as things stand; nothing when it can. */
export function moveBlocked(moving: Moving): string | undefined {
  const { plan, scopes, readOnly, writable, scopeName, t } = moving
  if (readOnly) return t('observation.mergeReadOnly')
  if (!plan) return t('observation.movePick')
  if (!plan.ok) return t(MOVE_REFUSAL.get(plan.refusal) ?? 'observation.changedMeanwhile')
  const closed = scopes.find((path) => !writable(path))
  return closed === undefined ? undefined : t('observation.mergeNotYours', { scope: scopeName(closed) })
}
