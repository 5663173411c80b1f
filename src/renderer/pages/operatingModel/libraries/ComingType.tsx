/*
 * Shows a unit type that is about to come in from a library and lets a person pick where it will
 * sit. The choices come from the unit types of the model, and a pick is stored in the edits of the
 * surrounding dialog under the library entry. From there the dialog works out the coming rows
 * again, so the select gets its value back through the row and keeps no state here.
 */
import { Select } from '#renderer/kit/fields/Select.tsx'
import { useStrings } from '#renderer/kit/language/useStrings.ts'
import type { UnitType } from '#renderer/model/kinds/unitType.ts'
import type { Translate } from '#shared/words/interpolate.ts'

import { nameIn } from '../operatingModel.ts'
import { useOperating } from '../operatingParts.ts'
import { placeOf } from '../structure/placeWords.ts'
import { rowOf, useChoosing } from './choosing.ts'
import { ComingEntry, Reuse } from './ComingEntry.tsx'
import type { ComingRow } from './comingIn.ts'
import { type PlacementChoice, placementChoices, placementKey } from './entryPlacements.ts'
import { entryOf } from './libraryLookups.ts'

interface ComingTypeProps {
  readonly row: ComingRow & { readonly kind: 'unitType' }
}

export function ComingType({ row }: ComingTypeProps) {
  const { t } = useStrings()
  const { unitTypes } = useOperating().model
  const { edits, edit } = useChoosing()
  // A hook, so it runs on each render, also when no select is shown. It gives the one label that
  // placeLabel leaves open.
  const placeInLibrary = usePlaceInLibrary(row)
  const { entry, term, fate, place, suggested } = row
  const choices = placementChoices(unitTypes)
  return (
    <ComingEntry row={row}>
      {fate === 'made' && place && (
        <Select
          aria-label={t('operating.sitsInOf', { term })}
          value={placementKey(place)}
          options={choices.map((choice) => ({
            value: placementKey(choice),
            label: placeLabel(choice, unitTypes, t) ?? placeInLibrary,
          }))}
          onChange={(key) => {
            // The select hands back only a key, so the choice is looked up again by that key; an
            // unmatched key changes nothing.
            const choice = choices.find((each) => placementKey(each) === key)
            // A copy of the map is changed, because the old one is still held as state; places
            // chosen for other entries stay.
            if (choice) edit({ places: new Map(edits.places).set(entry, choice) })
          }}
        />
      )}
      {(suggested !== undefined || fate === 'reused') && <Reuse row={row} />}
    </ComingEntry>
  )
}

/** Nothing for the place that the library says. */
function placeLabel(choice: PlacementChoice, types: readonly UnitType[], t: Translate): string | undefined {
  if (choice.how === 'library') return undefined
  if (!('type' in choice)) return t('operating.placeTop')
  const name = nameIn(types, choice.type)
  if (choice.how === 'inside') return t('operating.placeInside', { name })
  const type = types.find(({ id }) => id === choice.type)
  // A neighbour that is not found leaves the place blank.
  return t('operating.placeBeside', { name, where: type ? placeOf(type, types, t) : '' })
}

function usePlaceInLibrary({ item }: ComingTypeProps['row']): string {
  const { t, language } = useStrings()
  const { coming, library } = useChoosing()
  // The name a parent will have after coming in goes first, then its name in the library, and the
  // bare entry last.
  const names = item.within.map(
    (entry) => rowOf(coming, entry)?.name ?? entryOf(library, entry)?.item.name[language] ?? entry,
  )
  if (names.length === 0) return t('operating.placeLibraryTop', { library: library.name })
  return t(item.top ? 'operating.placeLibraryOrTop' : 'operating.placeLibrary', {
    library: library.name,
    where: names.join(t('operating.listOr')),
  })
}
