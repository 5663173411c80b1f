import { useState } from 'react'

import { useStrings } from '#renderer/kit/language/useStrings.ts'
import { formatDay } from '#renderer/model/days/dayWords.ts'
import { isFinished, transitionLabel } from '#renderer/model/plans/planStatus.ts'

import { TimeAxisGroup } from '../timeAxis/TimeAxisGroup.tsx'
import { TimeAxisRow } from '../timeAxis/TimeAxisRow.tsx'
import { TimeBar } from '../timeAxis/TimeBar.tsx'
import { datedMilestones, hasWindow, PlanLane } from './planLane.tsx'
import { pickedAs, useRoadmap } from './roadmapContext.ts'
import type { PlanTrack } from './roadmapFacts.ts'
import { RowMark } from './RowMark.tsx'

/** The plans of the scope. */
export function PlanRows() {
  const { t } = useStrings()
  const { plans, finds } = useRoadmap()
  const [hidesEnded, hideEnded] = useState(false)
  const shown = plans.filter(
    ({ plan }) => !(hidesEnded && isFinished(plan)) && finds(transitionLabel(plan), plan.title),
  )
  const undated = shown.filter(({ plan }) => !isDated(plan)).length
  const count = shown.length - undated
  return (
    <>
      <TimeAxisGroup
        label={t('roadmap.plans')}
        count={undated > 0 ? t('roadmap.plansUndated', { count, undated }) : `${count}`}
        switched={
          plans.some(({ plan }) => isFinished(plan))
            ? { label: t('roadmap.hideEnded'), on: hidesEnded, onChange: hideEnded }
            : undefined
        }
      />
      {plans.length === 0 && <TimeAxisRow label={t('roadmap.noPlans')} />}
      {shown.map((track) => (
        <PlanRow key={track.plan.id} {...track} />
      ))}
    </>
  )
}

const isDated = (plan: PlanTrack['plan']) => hasWindow(plan) || datedMilestones(plan).length > 0

function PlanRow({ plan, ported, run }: PlanTrack) {
  const { t, language } = useStrings()
  const roadmap = useRoadmap()
  const { id, title } = plan
  const label = transitionLabel(plan)
  const pick = () => roadmap.pick(id)
  const said = run && { from: formatDay(run.from, language), to: formatDay(run.to, language) }
  return (
    <TimeAxisRow
      tall
      label={title}
      title={`${label} ${title}`}
      aside={
        <>
          <span className="kit-code">{label}</span>
          <RowMark id={id} />
          {ported.total > 0 && t('plan.interfacesRow', ported)}
        </>
      }
      picked={pickedAs(roadmap, id)}
      onOpen={pick}
    >
      {isDated(plan) ? (
        <PlanLane plan={plan} onOpen={pick} />
      ) : (
        <span className="axis__none">{t('roadmap.noDates')}</span>
      )}
      {run && said && (
        <TimeBar {...run} name={t('roadmap.shadowRun')} tone="shadow" says={t('roadmap.shadowSays', said)} />
      )}
    </TimeAxisRow>
  )
}
