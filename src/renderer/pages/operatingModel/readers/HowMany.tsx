import { useStrings } from '#renderer/kit/language/useStrings.ts'
import { PropertyRow } from '#renderer/kit/propertyRows/PropertyRow.tsx'
import type { UnitType } from '#renderer/model/kinds/unitType.ts'

import { setSlot } from '../edits/slotEdits.ts'
import { useOperating } from '../operatingParts.ts'
import { wholeNumber } from './wholeNumber.ts'

interface HowManyProps {
  readonly type: UnitType
  readonly at: number
}

/** How many people hold a role in each unit of a type. */
export function HowMany({ type, at }: HowManyProps) {
  const { t } = useStrings()
  const { write } = useOperating()
  const { min, max } = type.slots[at]!
  const check = (text: string) => (wholeNumber(text) === null ? t('operating.wholeNumber') : undefined)
  return (
    <>
      <PropertyRow
        label={t('operating.slotMin')}
        edit="text"
        value={String(min)}
        check={check}
        onCommit={(text) => write(setSlot(type, at, { min: wholeNumber(text) ?? 0 }))}
      />
      <PropertyRow
        label={t('operating.slotMax')}
        edit="text"
        value={max === undefined ? '' : String(max)}
        empty="∞"
        check={check}
        onCommit={(text) => write(setSlot(type, at, { max: wholeNumber(text) ?? undefined }))}
      />
    </>
  )
}
