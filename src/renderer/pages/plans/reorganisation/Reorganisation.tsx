import './reorganisation.css'
import { useStrings } from '#renderer/kit/language/useStrings.ts'
import { Section } from '#renderer/kit/pages/Section.tsx'
import { formatDay } from '#renderer/model/days/dayWords.ts'
import { recordsById } from '#renderer/model/kinds/remembered.ts'

import { BeforeAndAfter } from './BeforeAndAfter.tsx'
import { PlacesThatEnd } from './PlacesThatEnd.tsx'
import { StillOpen } from './StillOpen.tsx'
import { UnitMoves, useMoveLine } from './UnitMoves.tsx'
import { type PlanOrganisation, usePlanOrganisation } from './usePlanOrganisation.ts'

/** What a plan does to the units of the organisation. */
export function Reorganisation() {
  const facts = usePlanOrganisation()
  const { days, reorganisation } = facts
  const { introduces, retires, moves, roles } = reorganisation
  const isReorganised = [introduces, retires, moves, roles].some(({ length }) => length > 0)
  return (
    <div className="plan-organisation">
      <UnitMoves facts={facts} />
      {isReorganised && <Does facts={facts} />}
      {days && <BeforeAndAfter facts={facts} days={days} />}
      {isReorganised && <PlacesThatEnd facts={facts} />}
      {days && <StillOpen facts={facts} days={days} />}
    </div>
  )
}

function Does({ facts }: { readonly facts: PlanOrganisation }) {
  const { t, language } = useStrings()
  const moveLine = useMoveLine(facts)
  const { organisation, reorganisation, roleName, unitName } = facts
  const { introduces, retires, moves, roles } = reorganisation
  const said = (day: string) => formatDay(day, language)
  const typeOf = (unitId: string) => {
    const unitTypeId = recordsById(organisation.units).get(unitId)?.unitTypeId ?? ''
    return recordsById(organisation.unitTypes).get(unitTypeId)?.name ?? ''
  }
  const lines = [
    ...introduces.map(({ unitId, on }) => {
      const about = { unit: unitName(unitId), type: typeOf(unitId) }
      return on === undefined
        ? t('move.doesIntroduce', about)
        : t('move.doesIntroduceOn', { ...about, day: said(on) })
    }),
    ...retires.map(({ unitId, lastDay }) =>
      t('move.doesRetire', { unit: unitName(unitId), day: said(lastDay) }),
    ),
    ...moves.map(moveLine),
    ...roles.map(({ roleId, lastDay }) => {
      const successors = recordsById(organisation.roles).get(roleId)?.successors ?? []
      const about = { role: roleName(roleId), day: said(lastDay) }
      return successors.length === 0
        ? t('move.doesEndRole', about)
        : t('move.doesEndRoleFor', { ...about, successors: successors.map(roleName).join(', ') })
    }),
  ]
  return (
    <Section title={t('move.does')}>
      <ul>
        {lines.map((line) => (
          <li key={line}>{line}</li>
        ))}
      </ul>
    </Section>
  )
}
