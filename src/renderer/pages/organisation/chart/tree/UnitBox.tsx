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
import { isOpenTo, type MoveState } from '../chartMoving.ts'
import { unitBadges } from '../chartWords.ts'
import { Counts } from '../Counts.tsx'
import { unitPlaces } from '../newUnit/newUnitOffer.ts'
import { boxDragging } from './boxDragging.ts'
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
  /** What it is to a unit that moves; absent while none does. */
  readonly move: MoveState | undefined
  /** The unit that moves is to go here. */
  readonly isTarget: boolean
}

/** A unit of the chart, with who holds what in it. */
export const UnitBox = memo(function UnitBox(props: UnitBoxProps) {
  const { unit, isShut, isPicked, holdsPicked, isTabStop, isLocated, chosenId, move, isTarget } = props
  const { t } = useStrings()
  const { here, acts, mayArrange } = useChartDrawing()
  const { id, name, children, ended, slots, others, unitTypeId = '' } = unit
  const type = recordsById(here.at.organisation.unitTypes).get(unitTypeId)

  const choose = () => (move ? acts.chooseTarget(id) : acts.pick(id))
  const openMenu = (box: HTMLElement) => {
    if (move) return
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
            aria-pressed={move ? isTarget : isPicked}
            disabled={move !== undefined && !isOpenTo(move)}
            onClick={choose}
            onDoubleClick={() => !move && acts.open(id)}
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
            {isTarget && <p className="chart__said">{t('unitMove.newPlace')}</p>}
            {move === 'current' && <p className="chart__said">{t('unitMove.sitsNowShort')}</p>}
          </>
        }
        selected={isPicked && !move}
        dimmed={move === 'none'}
        planned={ended}
        data-element-id={id}
        data-unit-name={name}
        data-holds={children.length > 0 ? '' : undefined}
        data-folded={isShut ? '' : undefined}
        data-holds-picked={holdsPicked ? '' : undefined}
        data-located={isLocated ? '' : undefined}
        data-move={move}
        data-target={isTarget ? '' : undefined}
        {...(mayArrange && !move && boxDragging(id, acts))}
        onContextMenu={(event: MouseEvent<HTMLElement>) => {
          event.preventDefault()
          openMenu(event.currentTarget)
        }}
        nub={children.length > 0 && <FoldPress unit={unit} isShut={isShut} />}
      />
      {isPicked && !move && <Verbs unit={unit} />}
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
      {holdsPicked && <small className="chart__said"> · {t('chart.holdsPicked')}</small>}
    </div>
  )
}

function UnitBadges({ unit }: Pick<UnitBoxProps, 'unit'>) {
  const { t, language } = useStrings()
  const { here, day, today, nameOfScope } = useChartDrawing()
  const plans = here.plansOf(unit.id)
  const badges = unitBadges(unit, { t, language, today, day, plans, nameOfScope })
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
  const { acts, day, here, mayArrange } = useChartDrawing()
  const { id, name } = unit
  // The press still leads to where that can be changed.
  const noneInside = unitPlaces(here.at.organisation, day, t).refusal(id)
  return (
    <div className="chart__verbs">
      {!here.heldHere(id) && (
        <button type="button" title={t('chart.openWhereKept')} onClick={() => acts.open(id)}>
          {t('chart.openShort')}
        </button>
      )}
      {mayArrange && (
        <>
          <button
            type="button"
            data-guide="chart.addInside"
            aria-label={t('chart.addInside', { name })}
            title={noneInside}
            data-refused={noneInside && ''}
            onClick={() => acts.addInside(id)}
          >
            {t('chart.addInsideShort')}
          </button>
          <button
            type="button"
            data-guide="chart.moveTo"
            aria-label={t('unitMove.openNamed', { name })}
            onClick={() => acts.move(id)}
          >
            {t('unitMove.open')}
          </button>
        </>
      )}
      <button type="button" data-guide="chart.focus" onClick={() => acts.focus(id)}>
        {t('chart.focusHere')}
      </button>
    </div>
  )
}
