import type { RecordAddress } from '#renderer/model/analysis/analysisWork.ts'
import type { MergePlan } from '#renderer/model/analysis/planMerge.ts'
import type { Translate } from '#shared/words/interpolate.ts'

import type { MergeKind } from './mergeCandidates.ts'
import { MERGE_REFUSAL } from './mergeWords.ts'

interface Merging {
  readonly kind: MergeKind
  readonly plan: MergePlan
  readonly picked: readonly RecordAddress[]
  /** What the record that stays will be called. */
  readonly title: string
  readonly readOnly: boolean
  writable(path: string): boolean
  nameOfScope(path: string): string
  readonly t: Translate
}

/** Why the records cannot be merged as things stand; nothing when they can. */
export function mergeBlocked(merging: Merging): string | undefined {
  const { kind, plan, picked, title, readOnly, writable, nameOfScope, t } = merging
  if (readOnly) return t('observation.mergeReadOnly')
  if (!plan.ok) return t(MERGE_REFUSAL.get(plan.refusal) ?? 'observation.changedMeanwhile')
  if (title.trim() === '') {
    return t(kind === 'cause' ? 'observation.causeTitleMissing' : 'observation.formTitleMissing')
  }
  const closed = [...picked, ...plan.writes].find(({ scope }) => !writable(scope))
  return closed && t('observation.mergeNotYours', { scope: nameOfScope(closed.scope) })
}
