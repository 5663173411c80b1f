import { useMemo } from 'react'

import { NameLink } from '#renderer/kit/buttons/NameLink.tsx'
import { useStrings } from '#renderer/kit/language/useStrings.ts'
import { Picker } from '#renderer/kit/picker/Picker.tsx'
import type { PickerOption } from '#renderer/kit/picker/pickerRows.ts'
import { recordsById } from '#renderer/model/kinds/remembered.ts'
import type { ConwayApplication } from '#renderer/model/organisation/conwayApplications.ts'

import { useConway } from '../conwayParts.ts'

interface OwnerRowsProps {
  readonly applications: readonly ConwayApplication[]
}

/** Applications that lack an owner, each with the choice of one. */
export function OwnerRows({ applications }: OwnerRowsProps) {
  const { t } = useStrings()
  const { actions, choose, mayChange } = useConway()
  const options = useUnitChoices()
  return (
    <ul className="conway__owners" data-guide="conway.owners">
      {applications.map(({ id, name }) => (
        <li key={id}>
          <NameLink name={name} onPress={() => choose(id)} />
          {actions && mayChange(id) && (
            <Picker
              posture="popup"
              label={t('conway.ownerOf', { name })}
              placeholder={t('conway.chooseUnit')}
              options={options}
              onPick={(unit) => actions.setOwner(id, unit.id)}
            />
          )}
        </li>
      ))}
    </ul>
  )
}

/** All units, and the parties on the map that own applications without being units yet. */
function useUnitChoices(): readonly PickerOption[] {
  const { here, map } = useConway()
  return useMemo(() => {
    const { units, unitTypes } = here.at.organisation
    const types = recordsById(unitTypes)
    const parties = map.groups.flatMap(({ unitId }) =>
      unitId === undefined || recordsById(units).has(unitId) ? [] : [unitId],
    )
    return [
      ...units.map(({ id, name, unitTypeId = '' }) => ({
        id,
        label: name,
        detail: types.get(unitTypeId)?.name,
      })),
      ...parties.map((id) => ({ id, label: here.name(id) })),
    ]
  }, [here, map])
}
