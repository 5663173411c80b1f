/*
 * Holds the phases in the order in which a key lists them, with the word keys for each. marksShown
 * filters this list and so keeps its order.
 */
import type { LifecyclePhase } from '#renderer/model/kinds/lifecycle.ts'

export const LIFECYCLE_LEGEND = [
  { key: 'planned', labelKey: 'lifecycle.planned', noteKey: 'lifecycleNote.planned' },
  { key: 'live', labelKey: 'lifecycle.live', noteKey: 'lifecycleNote.live' },
  { key: 'retiring', labelKey: 'lifecycle.retiring', noteKey: 'lifecycleNote.retiring' },
  { key: 'retired', labelKey: 'lifecycle.retired', noteKey: 'lifecycleNote.retired' },
] as const satisfies readonly { key: LifecyclePhase; labelKey: string; noteKey: string }[]

/**
 * A phase that the list does not hold is called live.
 */
export function phaseLabelKey(phase: LifecyclePhase): string {
  return LIFECYCLE_LEGEND.find(({ key }) => key === phase)?.labelKey ?? 'lifecycle.live'
}
