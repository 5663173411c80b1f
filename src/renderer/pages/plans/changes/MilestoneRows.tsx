import { useState } from 'react'

import { useStrings } from '#renderer/kit/language/useStrings.ts'
import { Mark } from '#renderer/kit/marks/Mark.tsx'
import { PropertyRow } from '#renderer/kit/propertyRows/PropertyRow.tsx'
import { PropertyRows } from '#renderer/kit/propertyRows/PropertyRows.tsx'
import { formatDay } from '#renderer/model/days/dayWords.ts'
import { isDay } from '#renderer/model/kinds/storedDays.ts'
import type { Milestone } from '#renderer/model/kinds/transition.ts'

import { usePlan } from '../planContext.ts'
import { outsideWindow } from '../planDay.ts'
import { milestonesWith, milestonesWithout, placeOf } from './milestoneEdits.ts'
import { MilestoneForm } from './MilestoneForm.tsx'

/** The milestones of a plan, in its own order. */
export function MilestoneRows() {
  const { t, language } = useStrings()
  const { plan, mayWrite, adding, milestone, pickMilestone } = usePlan()
  const { milestones } = plan
  const isAdding = adding === 'milestone' && mayWrite
  const at = milestone && placeOf(milestones, milestone.opened)
  if (milestones.length === 0 && !isAdding && !milestone) return <p>{t('plan.noMilestones')}</p>

  const edit = () => <PickedForm />
  return (
    <div className="plan-rows">
      <PropertyRows
        readOnly={!mayWrite}
        editing={at === undefined ? undefined : `${at}`}
        onEditing={pickMilestone}
      >
        {milestones.map(({ date, name }, place) => (
          <PropertyRow
            key={place}
            rowId={`${place}`}
            data-guide="plan.milestone"
            label={isDay(date) ? formatDay(date, language) : t('plan.milestoneNoDay')}
            value={name}
            empty={t('plan.milestoneNoName')}
            aside={<OutsideSaid date={date} />}
            edit={edit}
          />
        ))}
        {/* Somebody else has removed it, and what was written of it still stands. */}
        {at !== undefined && at < 0 && (
          <PropertyRow rowId={`${at}`} label={t('plan.milestoneNoDay')} edit={edit} />
        )}
      </PropertyRows>
      {isAdding && <NewMilestone />}
    </div>
  )
}

function OutsideSaid({ date }: Pick<Milestone, 'date'>) {
  const { t } = useStrings()
  const side = outsideWindow(usePlan().plan, date)
  if (!side) return null
  return (
    <>
      <Mark kind="review" /> {t(side === 'after' ? 'plan.outsideAfter' : 'plan.outsideBefore')}
    </>
  )
}

function PickedForm() {
  const { plan, set, milestone, pickMilestone, writeMilestone } = usePlan()
  if (!milestone) return null
  const { opened, draft } = milestone
  const close = () => pickMilestone(undefined)
  return (
    <MilestoneForm
      {...milestone}
      onWrite={writeMilestone}
      onClose={close}
      onSave={() => set({ milestones: milestonesWith(plan.milestones, opened, draft) })}
      onRemove={() => {
        close()
        set({ milestones: milestonesWithout(plan.milestones, opened) })
      }}
    />
  )
}

function NewMilestone() {
  const { plan, set, add } = usePlan()
  const [opened] = useState<Milestone>(() => ({ date: [plan.to, plan.from].find(isDay) ?? '', name: '' }))
  const [draft, write] = useState(opened)
  return (
    <MilestoneForm
      opened={opened}
      draft={draft}
      onWrite={write}
      onClose={() => add(undefined)}
      onSave={() => draft.name.trim() === '' || set({ milestones: [...plan.milestones, draft] })}
    />
  )
}
