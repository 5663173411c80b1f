import { useState } from 'react'

import { Dialog } from '#renderer/kit/dialogs/Dialog.tsx'
import { TextField } from '#renderer/kit/fields/TextField.tsx'
import { useStrings } from '#renderer/kit/language/useStrings.ts'
import { Section } from '#renderer/kit/pages/Section.tsx'
import { Segmented } from '#renderer/kit/pages/Segmented.tsx'
import { PropertyRow } from '#renderer/kit/propertyRows/PropertyRow.tsx'
import { PropertyRows } from '#renderer/kit/propertyRows/PropertyRows.tsx'
import { formatDay } from '#renderer/model/days/dayWords.ts'
import { useScopeSession } from '#renderer/session/useScopeSession.ts'
import { plural } from '#shared/words/translate.ts'

import { usePlan } from '../planContext.ts'
import { usePlanWrites } from '../usePlanWrites.ts'
import { useWindowWords } from '../useWindowWords.ts'
import { mayShift, slipOf } from './planSlip.ts'

const WAYS = { later: 1, earlier: -1 } as const

/** Moves a plan by some days, and shows first what moves along. */
export function PlanMoveDialog({ onClose }: { readonly onClose: () => void }) {
  const { t } = useStrings()
  const { plan } = usePlan()
  const { elements } = useScopeSession().model
  const writes = usePlanWrites()
  const [typed, type] = useState('30')
  const [way, setWay] = useState<keyof typeof WAYS>('later')
  const count = Math.abs(Math.trunc(Number(typed))) || 0
  const asked = count * WAYS[way]
  const days = mayShift(plan, elements, asked) ? asked : 0
  return (
    <Dialog
      open
      size="m"
      title={t('plan.moveTitle')}
      onClose={onClose}
      onSubmit={() => {
        if (days !== 0 && writes.shiftTransition(plan.id, days)) onClose()
      }}
      actions={{
        cancel: { label: t('common.cancel'), onClick: onClose },
        outcome: {
          label: plural(t, { one: 'plan.moveActOne', other: 'plan.moveAct' }, count),
          type: 'submit',
          disabled: days === 0,
        },
      }}
    >
      <TextField autoFocus inputMode="numeric" label={t('roadmap.shiftDays')} value={typed} onChange={type} />
      <Segmented
        quiet
        label={t('plan.moveWay')}
        options={[
          { value: 'later', label: t('plan.later') },
          { value: 'earlier', label: t('plan.earlier') },
        ]}
        value={way}
        onChange={setWay}
      />
      {days !== 0 && (
        <div className="plan-moves">
          <Section title={t('plan.whatMoves')}>
            <WhatMoves days={days} />
          </Section>
        </div>
      )}
      <p className="plan-note">{t('plan.moveStays')}</p>
    </Dialog>
  )
}

function WhatMoves({ days }: { readonly days: number }) {
  const { t, language } = useStrings()
  const { plan } = usePlan()
  const { elements } = useScopeSession().model
  const windowWords = useWindowWords()
  const slip = slipOf(plan, elements, days)
  const said = (day: string | undefined) => formatDay(day ?? '', language)
  const goes = slip.elements.map(({ name, phase, day }) =>
    t(phase === 'live' ? 'plan.goesLive' : 'plan.goesGone', { name, day: said(day) }),
  )
  const none = t('plan.moveNone')
  return (
    <PropertyRows readOnly>
      <PropertyRow
        label={t('plan.window')}
        value={
          (plan.from ?? plan.to) === undefined
            ? windowWords(plan)
            : t('plan.windowBecomes', { was: windowWords(plan), now: windowWords(slip) })
        }
      />
      <PropertyRow
        label={t('roadmap.milestones')}
        value={
          slip.milestones > 0
            ? t('plan.moveMilestones', { count: slip.milestones, day: said(slip.lastMilestone) })
            : none
        }
      />
      <PropertyRow label={t('plan.moveElements')} value={goes.join('; ') || none} />
      <PropertyRow
        label={t('plan.units')}
        value={slip.units > 0 ? t('plan.moveUnits', { count: slip.units }) : none}
      />
    </PropertyRows>
  )
}
