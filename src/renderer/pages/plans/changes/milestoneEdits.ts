import type { Milestone } from '#renderer/model/kinds/transition.ts'
import { same } from '#renderer/model/lists/sameData.ts'

/** Where a milestone stands by now that was opened earlier; below 0 when it is gone. */
export function placeOf(milestones: readonly Milestone[], opened: Milestone): number {
  const at = milestones.findIndex((each) => same(each, opened))
  return at < 0 ? milestones.findIndex(({ name }) => name === opened.name) : at
}

/** The list with what was changed in one milestone. One that is gone meanwhile comes back at the end. */
export function milestonesWith(
  milestones: readonly Milestone[],
  opened: Milestone,
  draft: Milestone,
): readonly Milestone[] {
  const at = placeOf(milestones, opened)
  const held = milestones[at]
  if (!held) return [...milestones, draft]
  const changed = {
    date: draft.date === opened.date ? held.date : draft.date,
    name: draft.name === opened.name ? held.name : draft.name,
  }
  return milestones.with(at, changed)
}

export function milestonesWithout(milestones: readonly Milestone[], opened: Milestone): readonly Milestone[] {
  const at = placeOf(milestones, opened)
  return milestones.filter((_, each) => each !== at)
}
