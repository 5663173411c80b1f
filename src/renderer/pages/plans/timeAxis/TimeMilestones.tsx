/*
 * Turns the milestones inside the view into buttons, one for each cluster that `mergedMilestones`
 * returns, placed by its fraction of the lane. View and width come from the context of the axis,
 * so a zoom can split or join marks.
 */
import { useStrings } from '#renderer/kit/language/useStrings.ts'
import { useTextScale } from '#renderer/kit/zoom/useTextScale.ts'
import { formatDay } from '#renderer/model/days/dayWords.ts'

import { useAxis } from './axisContext.ts'
import { mergedMilestones, type MilestoneItem } from './milestoneClusters.ts'

interface TimeMilestonesProps {
  readonly items: readonly MilestoneItem[]
  readonly onOpen: (id: string) => void
}

/** The milestones in the lane of a row; those that lie close together share one mark. */
export function TimeMilestones({ items, onOpen }: TimeMilestonesProps) {
  const { t, language } = useStrings()
  const { view, width } = useAxis()
  const scale = useTextScale()
  // Dividing by the text scale widens the merging distance as the marks grow: at 1.5, 1200 px
  // count as 800, and the limit of 14 px becomes 21 on the screen.
  return mergedMilestones(view, width / scale, items).map((cluster) => {
    // Clusters are sorted by day, so this is the earliest milestone, and the one that a click on a
    // shared mark opens.
    const [first, ...others] = cluster.items
    const each = cluster.items
      .map(({ day, label }) => [label, formatDay(day, language)].filter(Boolean).join(', '))
      .join('; ')
    const words =
      others.length > 0 ? `${t('kit.axis.together', { count: cluster.items.length })}: ${each}` : each
    return (
      <button
        key={first.id}
        type="button"
        tabIndex={-1}
        className="axis__stone"
        data-many={others.length > 0 || undefined}
        title={words}
        aria-label={words}
        style={{ left: `${cluster.left * 100}%` }}
        onClick={() => onOpen(first.id)}
      >
        {others.length > 0 && cluster.items.length}
      </button>
    )
  })
}
