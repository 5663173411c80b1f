import { isDay } from '#renderer/model/kinds/storedDays.ts'
import type { Transition } from '#renderer/model/kinds/transition.ts'
import { transitionLabel } from '#renderer/model/plans/planStatus.ts'
import { byId } from '#shared/order.ts'

export interface CarriedPlan {
  readonly detail: string
  /** Only for a plan with dated milestones. */
  readonly position?: {
    readonly at: number
    readonly total: number
    readonly onPrevious?: () => void
    readonly onNext?: () => void
  }
}

/** A plan as the band tells of it while a board is looked at on one of its days. */
export function carriedPlan(
  { number, title, milestones }: Pick<Transition, 'milestones' | 'number' | 'title'>,
  day: string,
  goTo: (day: string) => void,
): CarriedPlan {
  const dated = milestones
    .filter(({ date }) => isDay(date))
    .toSorted((one, other) => byId(one.date, other.date))
  const label = `${transitionLabel({ number })} ${title}`
  const here = dated.findIndex(({ date }) => date === day)
  const before = dated.filter(({ date }) => date < day)
  const next = dated.find(({ date }) => date > day)
  const previous = before.at(-1)
  return {
    detail: here < 0 ? label : `${label}: ${dated[here]!.name}`,
    ...(dated.length > 0 && {
      position: {
        at: Math.min((here < 0 ? before.length : here) + 1, dated.length),
        total: dated.length,
        ...(previous && { onPrevious: () => goTo(previous.date) }),
        ...(next && { onNext: () => goTo(next.date) }),
      },
    }),
  }
}
