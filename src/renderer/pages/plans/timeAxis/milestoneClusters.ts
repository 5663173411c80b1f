import { type AxisView, fractionOf, sideOf } from './axisView.ts'
import { dayNumber } from './dayNumbers.ts'

export interface MilestoneItem {
  readonly id: string
  readonly day: string
  readonly label: string
}

/** Milestones so near to each other that they share one mark. */
export interface MilestoneCluster {
  /** A fraction of the view. */
  readonly left: number
  readonly day: string
  readonly items: readonly [MilestoneItem, ...MilestoneItem[]]
}

const MERGE_WITHIN_PIXELS = 14

/** `width` is in pixels at the normal text size, with which the marks grow. Nothing merges before it is measured. */
export function mergedMilestones(
  view: AxisView,
  width: number,
  items: readonly MilestoneItem[],
): readonly MilestoneCluster[] {
  const shown = items
    .filter(({ day }) => sideOf(view, day) === 'inside')
    .toSorted((one, other) => dayNumber(one.day) - dayNumber(other.day))
  const clusters: MilestoneCluster[] = []
  for (const item of shown) {
    const left = fractionOf(view, item.day) + 0.5 / view.days
    const last = clusters.at(-1)
    if (last && width > 0 && (left - last.left) * width < MERGE_WITHIN_PIXELS) {
      clusters[clusters.length - 1] = { ...last, items: [...last.items, item] }
    } else {
      clusters.push({ left, day: item.day, items: [item] })
    }
  }
  return clusters
}
