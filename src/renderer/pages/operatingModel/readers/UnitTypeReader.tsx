/*
 * Shows a unit type and lets its fields be changed: where it sits, its units, its purpose, its
 * slots, its limit and its place among the types of its lane. The type comes in from the caller
 * and no draft of it is held here; each edit builds a change from the current type and hands it to
 * write. Two small rows at the end work out what the type itself does not say, namely how many
 * units it has and where it stands in its lane.
 */
import { Tick } from '#renderer/kit/fields/Tick.tsx'
import { useStrings } from '#renderer/kit/language/useStrings.ts'
import { PanelLink } from '#renderer/kit/panels/PanelLink.tsx'
import { InspectorSection } from '#renderer/kit/propertyRows/InspectorSection.tsx'
import { PropertyRow } from '#renderer/kit/propertyRows/PropertyRow.tsx'
import { PropertyRows } from '#renderer/kit/propertyRows/PropertyRows.tsx'
import type { UnitType } from '#renderer/model/kinds/unitType.ts'
import { unitTypeLanes } from '#renderer/model/organisation/unitTypeLanes.ts'
import { EndedHolders } from '#renderer/records/peopleMoves/EndedHolders.tsx'
import { plural } from '#shared/words/translate.ts'

import { setLimit, setPlaceFlag } from '../edits/fieldEdits.ts'
import { moveUnitType } from '../edits/ordering.ts'
import { useOperating } from '../operatingParts.ts'
import { OverTime } from '../readerParts/OverTime.tsx'
import { SourceWord } from '../readerParts/SourceWord.tsx'
import { OrderRow } from './OrderRow.tsx'
import { PurposeText } from './PurposeText.tsx'
import { SitsInRow } from './SitsInRow.tsx'
import { TypeSlots } from './TypeSlots.tsx'
import { useOpenChart } from './useOpenChart.ts'
import { wholeNumber } from './wholeNumber.ts'

interface UnitTypeReaderProps {
  readonly type: UnitType
  /**
   * Handed straight on to TypeSlots, which calls it with the index of the slot in type.slots.
   */
  readonly onOpenSlot: (at: number) => void
}

export function UnitTypeReader({ type, onOpenSlot }: UnitTypeReaderProps) {
  const { t } = useStrings()
  const { landInScopes, readOnly, write } = useOperating()
  // A type that says nothing about spans counts as false, so the tick always has a definite state.
  // The limit gets no default, because undefined means no limit and must stay apart from 0.
  const { id, purpose, limit, spans = false, basedOn } = type
  // The limit row relies on the three answers of wholeNumber. "12" gives 12 and is written; "1.5"
  // or "-3" gives null, so check returns the message; blank text gives undefined, which passes the
  // check and commits a type without a limit. "0" stays 0, as ?? replaces only null and undefined.
  return (
    <>
      <PropertyRows readOnly={readOnly}>
        <SitsInRow type={type} />
        <UnitsRow typeId={id} />
        <SourceWord basedOn={basedOn} />
      </PropertyRows>
      <EndedHolders item={{ kind: 'unitType', item: type }} readOnly={readOnly} land={landInScopes} />
      <PurposeText kind="unitType" id={id} purpose={purpose} />
      <TypeSlots type={type} onOpenSlot={onOpenSlot} />
      <InspectorSection title={t('operating.moreType')}>
        <Tick
          label={t('operating.spans')}
          checked={spans}
          disabled={readOnly}
          onChange={(isOn) => write(setPlaceFlag(type, 'spans', isOn))}
        />
        <PropertyRows readOnly={readOnly}>
          <PropertyRow
            label={t('operating.limit')}
            data-guide="operating.typeLimit"
            edit="text"
            value={limit === undefined ? '' : String(limit)}
            empty={t('operating.noLimit')}
            aside={t('operating.limitHint')}
            check={(text) => (wholeNumber(text) === null ? t('operating.wholeNumber') : undefined)}
            onCommit={(text) => write(setLimit(type, wholeNumber(text) ?? undefined))}
          />
          <TypeOrder type={type} />
        </PropertyRows>
        <OverTime kind="unitType" record={type} />
      </InspectorSection>
    </>
  )
}

function UnitsRow({ typeId }: { readonly typeId: string }) {
  const { t } = useStrings()
  // Undefined while the organisation is known to have no chart. The row then gets no link to
  // display and has the count only as its plain value.
  const openChart = useOpenChart()
  const units = useOperating().facts.unitsOfType(typeId).length
  const said = plural(t, { one: 'operating.onChartOne', other: 'operating.onChartOther' }, units)
  return (
    <PropertyRow
      label={t('operating.inTheOrganisation')}
      value={said}
      display={openChart && <PanelLink onPress={openChart}>{said}</PanelLink>}
    />
  )
}

function TypeOrder({ type }: { readonly type: UnitType }) {
  const { t } = useStrings()
  const { model } = useOperating()
  const { lanes } = unitTypeLanes(model.unitTypes)
  // Looks for the very object, not for its id. The type must therefore be the one that the lanes
  // hold; a copy with the same id would be found in no lane and would read as having no place.
  const lane = lanes.find(({ types }) => types.includes(type))
  // A type outside the lanes has no neighbours to move past, so the row only says so and offers no
  // move.
  if (!lane) return <PropertyRow label={t('operating.order')} value={t('operating.orderNowhere')} />
  const { types } = lane
  // Places count from 1 for the reader: the first of three types has index 0 and shows as place 1
  // of 3. The move passes the id and the step on to moveUnitType and leaves the new order to it.
  return (
    <OrderRow
      data-guide="operating.typeOrder"
      place={t('operating.orderAt', {
        lane: lane.lane,
        place: types.indexOf(type) + 1,
        count: types.length,
      })}
      move={(step) => moveUnitType(model, type.id, step)}
    />
  )
}
