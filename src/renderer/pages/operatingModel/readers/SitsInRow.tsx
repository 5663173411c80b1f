import { useState } from 'react'

import { Button } from '#renderer/kit/buttons/Button.tsx'
import { Tick } from '#renderer/kit/fields/Tick.tsx'
import { useStrings } from '#renderer/kit/language/useStrings.ts'
import { PropertyRow } from '#renderer/kit/propertyRows/PropertyRow.tsx'
import type { UnitType } from '#renderer/model/kinds/unitType.ts'
import { unitTypeLanes } from '#renderer/model/organisation/unitTypeLanes.ts'

import { setPlaceFlag, setWithin } from '../edits/fieldEdits.ts'
import { useOperating } from '../operatingParts.ts'
import { placeOf } from '../structure/placeWords.ts'

/** Where units of a type may sit, and what may sit in them. */
export function SitsInRow({ type }: { readonly type: UnitType }) {
  const { t } = useStrings()
  const { model, readOnly, write } = useOperating()
  const [changing, change] = useState(false)
  const { id, top = false, within } = type
  const { lanes, nowhere } = unitTypeLanes(model.unitTypes)
  const unitTypes = [...lanes.flatMap(({ types }) => types), ...nowhere]
  const holds = unitTypes.filter((each) => each.within.includes(id)).map(({ name }) => name)
  return (
    <PropertyRow
      label={t('operating.sitsInTitle')}
      display={placeOf(type, unitTypes, t)}
      after={
        <>
          <p className="operating-quiet">
            {holds.length > 0
              ? t('operating.mayHoldLine', { names: holds.join(', ') })
              : t('operating.holdsNothing')}
          </p>
          {!readOnly && (
            <Button variant="quiet" size="small" aria-expanded={changing} onClick={() => change(!changing)}>
              {t('operating.change')}
            </Button>
          )}
          {changing && (
            <div className="operating-editor">
              <Tick
                label={t('operating.top')}
                checked={top}
                onChange={(isOn) => write(setPlaceFlag(type, 'top', isOn))}
              />
              {unitTypes
                .filter((each) => each.id !== id)
                .map((each) => (
                  <Tick
                    key={each.id}
                    label={each.name}
                    checked={within.includes(each.id)}
                    onChange={(isOn) => write(setWithin(type, each.id, isOn))}
                  />
                ))}
            </div>
          )}
        </>
      }
    />
  )
}
