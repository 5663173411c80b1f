import { useState } from 'react'

import { Tooltip } from '#renderer/kit/buttons/Tooltip.tsx'
import { useStrings } from '#renderer/kit/language/useStrings.ts'
import { PropertyRow } from '#renderer/kit/propertyRows/PropertyRow.tsx'
import { parentOn } from '#renderer/model/organisation/unitMoves.ts'

import { MoveUnitDialog } from './moving/MoveUnitDialog.tsx'
import { useUnit } from './unitContext.ts'

/** Where the unit stands on the day, and the way to move it. */
export function SitsUnder() {
  const { t } = useStrings()
  const [moving, setMoving] = useState(false)
  const { unit, here, organisation, day, editable, moveHere } = useUnit()
  const parentId = parentOn(unit, organisation.moves ?? [], day)
  const parent = parentId === undefined ? t('unitMove.top') : here.name(parentId)
  const move = () => {
    if (!moveHere?.(unit.id)) setMoving(true)
  }
  return (
    <>
      <PropertyRow
        label={t('unitMove.parent')}
        data-guide="unit.sitsUnder"
        display={
          editable ? (
            <Tooltip title={t('unitMove.openNamed', { name: unit.name })}>
              <button
                type="button"
                className="kit-link"
                aria-label={t('unitMove.sitsUnderMove', { parent })}
                onClick={move}
              >
                {parent}
              </button>
            </Tooltip>
          ) : (
            parent
          )
        }
      />
      {moving && (
        <MoveUnitDialog here={here} unitId={unit.id} onMoved={() => {}} onClose={() => setMoving(false)} />
      )}
    </>
  )
}
