import { FieldText } from '#renderer/kit/fields/FieldText.tsx'
import { useStrings } from '#renderer/kit/language/useStrings.ts'
import { PanelSection } from '#renderer/kit/panels/PanelSection.tsx'
import { formatDay } from '#renderer/model/days/dayWords.ts'
import { unitLastDay } from '#renderer/model/kinds/inForce.ts'
import { isDay } from '#renderer/model/kinds/storedDays.ts'
import { parentOn } from '#renderer/model/organisation/unitMoves.ts'
import { transitionLabel } from '#renderer/model/plans/planStatus.ts'

import { useUnit } from './unitContext.ts'

/** When the unit begins and ends, and where plans move it. */
export function OverTime() {
  const { t, language } = useStrings()
  const { unit, here, day } = useUnit()
  const live = unit.lifecycleDates?.live
  const lastDay = unitLastDay(unit)
  const { moves = [] } = here.at.organisation
  const own = moves.filter(({ unitId }) => unitId === unit.id)
  if (!isDay(live) && lastDay === undefined && own.length === 0) return null

  const parentId = parentOn(unit, moves, day)
  const nameOf = (id: string | undefined) => (id === undefined ? t('unit.top') : here.name(id))
  return (
    <PanelSection title={t('unit.overTime')}>
      {isDay(live) && <p>{t('unit.liveFrom', { day: formatDay(live, language) })}</p>}
      {lastDay !== undefined && <p>{t('unit.lastDay', { day: formatDay(lastDay, language) })}</p>}
      {own.map(({ parentId: to, on, plan }) => (
        <p key={`${plan.id} ${on}`}>
          {t('unit.movedOn', {
            parent: nameOf(to),
            day: formatDay(on, language),
            plan: transitionLabel(plan),
          })}
        </p>
      ))}
      {parentId !== unit.parentId && (
        <FieldText>{t('unit.sitsUnder', { parent: nameOf(parentId) })}</FieldText>
      )}
    </PanelSection>
  )
}
