import { type KeyboardEvent, type MouseEvent, memo } from 'react'

import { CaretIcon } from '#renderer/kit/icons/ActIcons.tsx'
import { claimKey } from '#renderer/kit/keys/keyClaims.ts'
import { useStrings } from '#renderer/kit/language/useStrings.ts'
import { CanvasName } from '#renderer/kit/marks/CanvasName.tsx'
import { Card } from '#renderer/kit/marks/Card.tsx'
import { recordsById } from '#renderer/model/kinds/remembered.ts'
import { rollUp } from '#renderer/model/organisation/chartFolds.ts'
import type { ChartUnit } from '#renderer/model/organisation/chartReading.ts'

import { useChartDrawing } from '../chartDrawing.ts'
import { unitBadges } from '../chartWords.ts'
import { Counts } from '../Counts.tsx'
import { OtherRow, SlotRow } from './SlotRow.tsx'

interface UnitBoxProps {
  readonly unit: ChartUnit
  /** Its units are folded away. */
  readonly isShut: boolean
  readonly isPicked: boolean
  /** The unit picked is folded away in it. */
  readonly holdsPicked: boolean
  readonly isTabStop: boolean
  readonly isLocated: boolean
  /** The assignment chosen, where it is one in this unit. */
  readonly chosenId: string | undefined
}

/** A unit of the chart, with who holds what in it. */
export const UnitBox = memo(function UnitBox(props: UnitBoxProps) {
  const { unit, isShut, isPicked, holdsPicked, isTabStop, isLocated, chosenId } = props
  const { here, acts } = useChartDrawing()
  const { id, name, children, ended, slots, others, unitTypeId = '' } = unit
  const type = recordsById(here.at.organisation.unitTypes).get(unitTypeId)

  const openMenu = (box: HTMLElement) => {
    if (!isPicked) acts.pick(id)
    acts.openMenu(unit, box)
  }
  const press = (event: KeyboardEvent<HTMLElement>) => {
    const asksMenu = event.key === 'ContextMenu' || (event.key === 'F10' && event.shiftKey)
    if (!asksMenu) return acts.press(id, event)
    claimKey(event)
    openMenu(event.currentTarget)
  }
  return (
    <>
      <Card
        className="chart__box"
        name={name}
        over={type?.name}
        nameAs={
          <button
            type="button"
            data-own-menu=""
            tabIndex={isTabStop ? 0 : -1}
            aria-pressed={isPicked}
            onClick={() => acts.pick(id)}
            onDoubleClick={() => acts.open(id)}
            onKeyDown={press}
          >
            <CanvasName text={name} />
          </button>
        }
        body={
          <>
            {slots.map((slot, at) => (
              <SlotRow key={at} unit={unit} slot={slot} chosenId={chosenId} tabbable={isTabStop} />
            ))}
            {others.map((other) => (
              <OtherRow
                key={other.assignment.id}
                unit={unit}
                other={other}
                chosenId={chosenId}
                tabbable={isTabStop}
              />
            ))}
            {isShut && <RolledUp unit={unit} holdsPicked={holdsPicked} />}
            <UnitBadges unit={unit} />
          </>
        }
        selected={isPicked}
        planned={ended}
        data-element-id={id}
        data-unit-name={name}
        data-holds={children.length > 0 ? '' : undefined}
        data-folded={isShut ? '' : undefined}
        data-holds-picked={holdsPicked ? '' : undefined}
        data-located={isLocated ? '' : undefined}
        onContextMenu={(event: MouseEvent<HTMLElement>) => {
          event.preventDefault()
          openMenu(event.currentTarget)
        }}
        nub={children.length > 0 && <FoldPress unit={unit} isShut={isShut} />}
      />
      {isPicked && <Verbs unit={unit} />}
    </>
  )
})

function FoldPress({ unit: { id, name }, isShut }: Pick<UnitBoxProps, 'isShut' | 'unit'>) {
  const { t } = useStrings()
  const { acts } = useChartDrawing()
  return (
    <button
      type="button"
      className="chart__fold"
      tabIndex={-1}
      aria-expanded={!isShut}
      aria-label={isShut ? t('chart.unfold', { name }) : t('chart.fold', { name })}
      onClick={() => acts.toggle(id)}
    >
      <CaretIcon size={10} />
    </button>
  )
}

/** What a folded unit hides; a press shows it. */
function RolledUp({ unit, holdsPicked }: Pick<UnitBoxProps, 'holdsPicked' | 'unit'>) {
  const { t } = useStrings()
  const { acts } = useChartDrawing()
  const { units, vacant } = rollUp(unit)
  return (
    <div className="chart__rolled">
      <button type="button" tabIndex={-1} onClick={() => acts.toggle(unit.id)}>
        <Counts counts={{ units, vacant }} />
      </button>
      {holdsPicked && <small className="chart__said">{t('chart.holdsPicked')}</small>}
    </div>
  )
}

function UnitBadges({ unit }: Pick<UnitBoxProps, 'unit'>) {
  const { t, language } = useStrings()
  const { here, day, today, scopeLabel } = useChartDrawing()
  const plans = here.plansOf(unit.id)
  const badges = unitBadges(unit, { t, language, today, day, plans, scopeLabel })
  if (badges.length === 0) return null
  return (
    <div className="chart__badges chart__said" data-ended={unit.ended ? '' : undefined}>
      {badges.map(({ key, text, full }, at) => (
        <span key={key} title={full}>
          {at > 0 && ' · '}
          {text}
        </span>
      ))}
    </div>
  )
}

/** What can be done with the unit picked. */
function Verbs({ unit }: Pick<UnitBoxProps, 'unit'>) {
  const { t } = useStrings()
  const { acts } = useChartDrawing()
  return (
    <div className="chart__verbs">
      <button type="button" data-guide="chart.focus" onClick={() => acts.focus(unit.id)}>
        {t('chart.focusHere')}
      </button>
    </div>
  )
}
