/*
 * Draws one plan on the roadmap's time axis: a bar over its window, and beside it the milestones
 * that have a valid day. The same milestone days go to the bar as marks, and bar and milestones
 * call the same onOpen. The window test and the milestone list are exported, so that other views
 * can go by the same rule for what counts as dated.
 */
import { useStrings } from '#renderer/kit/language/useStrings.ts'
import { isDay } from '#renderer/model/kinds/storedDays.ts'
import type { Transition, TransitionStatus } from '#renderer/model/kinds/transition.ts'
import { PLAN_STATUS_LABEL } from '#renderer/model/plans/planStatus.ts'

import { type BarTone, TimeBar } from '../timeAxis/TimeBar.tsx'
import { TimeMilestones } from '../timeAxis/TimeMilestones.tsx'

/**
 * The mapped type asks for an entry per status, so a new status does not type-check until it has a
 * tone.
 */
const STATUS_TONE: { readonly [status in TransitionStatus]: BarTone } = {
  draft: 'draft',
  agreed: 'agreed',
  running: 'running',
  done: 'done',
  abandoned: 'done',
}

interface PlanLaneProps {
  readonly plan: Transition
  readonly onOpen: () => void
}

/** The window of a plan and its milestones. */
export function PlanLane({ plan, onOpen }: PlanLaneProps) {
  const { t } = useStrings()
  const { from, to, status } = plan
  const milestones = datedMilestones(plan)
  return (
    <>
      {hasWindow(plan) && (
        <TimeBar
          from={isDay(from) ? from : undefined}
          to={isDay(to) ? to : undefined}
          name={t(PLAN_STATUS_LABEL[status])}
          tone={STATUS_TONE[status]}
          marks={milestones.map(({ day }) => day)}
          onOpen={onOpen}
        />
      )}
      <TimeMilestones items={milestones} onOpen={onOpen} />
    </>
  )
}

/**
 * One valid end is enough for a bar; PlanLane hands the other end over as undefined.
 */
export const hasWindow = ({ from, to }: Pick<Transition, 'from' | 'to'>) => isDay(from) || isDay(to)

/** Each by its place in the plan. */
export function datedMilestones({ milestones }: Pick<Transition, 'milestones'>) {
  // The index is taken before undated milestones drop out: of three with the second undated, the
  // ids are 0 and 2.
  return milestones.flatMap(({ date, name }, at) =>
    isDay(date) ? [{ id: `${at}`, day: date, label: name }] : [],
  )
}
