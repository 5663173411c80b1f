import { useMemo, useState } from 'react'

import { halfDayIn } from '#renderer/kit/fields/halfDayIn.ts'
import { headingDom, sectionDom } from '#renderer/kit/recordPage/recordSections.ts'
import type { Milestone, Transition } from '#renderer/model/kinds/transition.ts'
import { useScopeSession } from '#renderer/session/useScopeSession.ts'
import { useChoose, usePlace } from '#renderer/shell/frame/usePlace.ts'
import { useParts } from '#renderer/shell/parts/useParts.ts'

import { boardsOfPlan } from './boardsOfPlan.ts'
import { placeOf } from './changes/milestoneEdits.ts'
import type { AddForm, HeadRow, OpenPlan, PickedMilestone, PlanSection } from './planContext.ts'
import { useMayWritePlans } from './plansAccess.ts'
import { usePlanWrites } from './usePlanWrites.ts'

const HEAD_ROWS: readonly string[] = ['owner', 'window'] satisfies HeadRow[]
const isHeadRow = (place: string | undefined): place is HeadRow =>
  place !== undefined && HEAD_ROWS.includes(place)

/** What stands open on the page of a plan. */
export function useOpenPlan(plan: Transition): OpenPlan {
  const { model } = useScopeSession()
  const { todayDay: today } = useParts()
  const { tab } = usePlace()
  const choose = useChoose()
  const writes = usePlanWrites()
  const mayWrite = useMayWritePlans()
  const [headRow, setHeadRow] = useState<HeadRow>()
  const [adding, setAdding] = useState<AddForm>()
  const [milestone, setMilestone] = useState<PickedMilestone>()
  const [last, setLast] = useState<Milestone>()
  const [unfolded, unfold] = useState<ReadonlySet<string>>(new Set())
  const boards = useMemo(() => boardsOfPlan(model, plan, today), [model, plan, today])

  return {
    plan,
    mayWrite,
    set: (patch, typedIn) => writes.updateTransition(plan.id, patch, typedIn),
    goTo(place) {
      if (isHeadRow(place)) return setHeadRow(place)
      unfold(new Set([...unfolded, place]))
      if (place === tab) showSection(place)
      else choose({ tab: place })
    },
    isOpen: (section) => section === tab || unfolded.has(section),
    headRow,
    openHeadRow: (row) => setHeadRow(isHeadRow(row) ? row : undefined),
    adding,
    add(form) {
      if (!form || !keepsItsForm()) setAdding(form)
    },
    milestone,
    pickMilestone(id) {
      if (id !== undefined && keepsItsForm()) return
      const opened = id === undefined ? undefined : plan.milestones[Number(id)]
      setMilestone(opened && { opened, draft: opened })
      if (opened) setLast(opened)
    },
    writeMilestone(draft) {
      setMilestone((held) => held && { ...held, draft })
      setLast(draft)
    },
    boards,
    boardsDay: milestone
      ? milestone.draft.date
      : last && plan.milestones[placeOf(plan.milestones, last)]?.date,
  }
}

/** Another form would take the place of the one in which a day is half typed. */
function keepsItsForm(): boolean {
  const half = halfDayIn(document.querySelector('.plan-form:has([data-half-day])'))
  half?.focus()
  return half !== undefined
}

/** The place leads to a section once; the person may have scrolled on since. */
function showSection(section: PlanSection): void {
  const heading = document.getElementById(headingDom(section)) ?? document.getElementById(sectionDom(section))
  heading?.scrollIntoView({ block: 'start' })
}
