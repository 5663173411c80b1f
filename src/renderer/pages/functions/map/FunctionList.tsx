import { useStrings } from '#renderer/kit/language/useStrings.ts'
import { List } from '#renderer/kit/list/List.tsx'
import { recordsById } from '#renderer/model/kinds/remembered.ts'
import { unitsAbove } from '#renderer/model/organisation/units.ts'
import type { MapRow } from '#renderer/model/sheets/readMap.ts'

import { useMapParts } from './mapParts.ts'

/** So many names tell where a function lies. */
const MOST_ABOVE = 8

/** The functions that were asked for, with what supports each, or where it lies. */
export function FunctionList({ listed }: { readonly listed: readonly MapRow[] }) {
  const { t } = useStrings()
  const { bringOn, functions, picked, reading, records } = useMapParts()
  const { counts, filter } = functions
  const title = {
    all: t('map.function'),
    gaps: t('map.filterGaps', { count: counts.gaps }),
    overlaps: t('map.filterOverlaps', { count: counts.overlaps }),
  }[filter]
  const held = recordsById(records.elements)
  const noteOf = ({ element, supportedBy }: MapRow) =>
    supportedBy.length > 0
      ? supportedBy.map(reading.nameOf).join(', ')
      : unitsAbove(records.elements, element.id)
          .slice(0, MOST_ABOVE)
          .map((id) => held.get(id)?.name ?? id)
          .toReversed()
          .join(' › ')
  const rows = listed.map((row) => ({ id: row.element.id, text: row.element.name, note: noteOf(row) }))
  return (
    <>
      <h2 className="map-listed">{title}</h2>
      <List
        label={title}
        groups={[{ id: filter, label: '', rows }]}
        selectedId={picked?.kind === 'function' ? picked.id : undefined}
        onOpen={bringOn}
        empty={t('sheet.findNone')}
      />
    </>
  )
}
