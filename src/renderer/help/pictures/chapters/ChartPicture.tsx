/*
 * Draws an organisation chart: one department above three teams, each a Unit listing its roles and
 * who holds them. The labels of the bar are translated here because they need words filled in.
 */
import { useStrings } from '#renderer/kit/language/useStrings.ts'

import { ORGANISATION, PEOPLE } from '../mockNames.tsx'
import { ViewBar } from '../mockParts.tsx'
import { MockScreen } from '../MockScreen.tsx'

interface UnitProps {
  type: string
  name: string
  /** Who holds each role; nobody where it is vacant. */
  roles: readonly (readonly [role: string, holder?: string])[]
}

/**
 * A role without a holder shows the word for vacant, with a leading plus sign and the spaces after
 * it cut off: "+ x" would become "x".
 */
function Unit({ type, name, roles }: UnitProps) {
  const { t } = useStrings()
  return (
    <div className="mock-box mock-unit">
      <small>{type}</small>
      <strong>{name}</strong>
      {roles.map(([role, holder]) => (
        <span key={role}>
          {role}: {holder ?? <span className="mock-vacant">{t('unit.vacant').replace(/^\+\s*/, '')}</span>}
        </span>
      ))}
    </div>
  )
}

export function ChartPicture() {
  const { t } = useStrings()
  // The inner word is translated first and then set into the outer phrase. The results go to the
  // bar as ready text beside plain keys.
  const people = t('chart.peopleOn', { which: t('chart.peopleAll') })
  const lines = t('chart.linesOn', { which: t('chart.linesOff') })
  // "Member" and the last "Lead" are given without a holder, which is how the vacant case comes
  // into the picture.
  return (
    <MockScreen trail={ORGANISATION} tabs={['Organisation chart']} on={0} crop>
      <ViewBar items={['chart.addShort', people, lines, 'kit.day']} />
      <Unit type="Department" name="Terminal" roles={[['Head', PEOPLE[0]]]} />
      <div className="mock-columns">
        <Unit type="Team" name="Dock crew" roles={[['Lead', PEOPLE[1]], ['Member']]} />
        <Unit type="Team" name="Yard crew" roles={[['Lead', PEOPLE[2]]]} />
        <Unit type="Team" name="Warehouse team" roles={[['Lead']]} />
      </div>
    </MockScreen>
  )
}
