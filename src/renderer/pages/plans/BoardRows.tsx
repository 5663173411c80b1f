import { Button } from '#renderer/kit/buttons/Button.tsx'
import { useStrings } from '#renderer/kit/language/useStrings.ts'
import { PropertyRow } from '#renderer/kit/propertyRows/PropertyRow.tsx'
import { PropertyRows } from '#renderer/kit/propertyRows/PropertyRows.tsx'
import { formatDay } from '#renderer/model/days/dayWords.ts'
import { isDay } from '#renderer/model/kinds/storedDays.ts'
import { useParts } from '#renderer/shell/parts/useParts.ts'

import type { BoardOfPlan } from './boardsOfPlan.ts'
import { usePlan } from './planContext.ts'
import { dayToShow } from './planDay.ts'
import { usePlansAccess } from './plansAccess.ts'

/** The boards that draw what a plan names. */
export function BoardRows() {
  const { t } = useStrings()
  const { boards } = usePlan()
  if (boards.length === 0) return <p>{t('plan.noBoards')}</p>
  return (
    <div className="plan-rows">
      <PropertyRows readOnly>
        {boards.map((board) => (
          <BoardRow key={board.diagram.id} {...board} />
        ))}
      </PropertyRows>
      <p className="plan-note">{t('plan.boardsHelp')}</p>
    </div>
  )
}

function BoardRow({ diagram, draws, total }: BoardOfPlan) {
  const { t, language } = useStrings()
  const { todayDay: today } = useParts()
  const { plan, mayWrite, boardsDay } = usePlan()
  const { showBoard, duplicateBoard } = usePlansAccess()
  const { id, kind, name, asOf } = diagram
  // A board with a day of its own is shown on that one.
  const day = asOf === undefined ? dayToShow(plan, today, boardsDay) : undefined
  const { to } = plan
  return (
    <PropertyRow
      label={
        draws === total
          ? t('plan.boardDrawsAll', { count: total })
          : t('plan.boardDraws', { count: draws, total })
      }
      value={name}
      aside={
        <>
          {asOf !== undefined && t('plan.boardFixed', { day: formatDay(asOf, language) })}{' '}
          <Button size="small" onClick={() => showBoard(plan.id, id, day)}>
            {day === undefined ? t('plan.openBoard') : t('plan.openOn', { day: formatDay(day, language) })}
          </Button>
          {mayWrite && isDay(to) && kind === 'layer7' && (
            <Button variant="quiet" size="small" onClick={() => duplicateBoard(id, to)}>
              {t('plan.duplicateAsOf', { day: formatDay(to, language) })}
            </Button>
          )}
        </>
      }
    />
  )
}
