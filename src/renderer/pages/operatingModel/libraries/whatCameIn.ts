import type { LibraryOrigin } from '#renderer/model/kinds/libraryOrigin.ts'
import { grouped } from '#renderer/model/lists/grouped.ts'
import type { Translate } from '#shared/words/interpolate.ts'
import { plural } from '#shared/words/translate.ts'

import { itemsOf, type OperatingKind, type OperatingModel } from '../operatingModel.ts'
import type { Library } from './builtIn/library.ts'
import { compareWithLibraries, type Difference } from './libraryDifferences.ts'
import { LIBRARIES, termIn } from './libraryLookups.ts'

/** A record that stands for an entry of a library. */
export interface CameIn {
  readonly kind: OperatingKind
  readonly id: string
  readonly entry: string
  /** The library's name for it; absent once the library has no such entry. */
  readonly term?: string
  readonly name: string
}

export interface FromLibrary {
  readonly library: Library
  readonly made: readonly (CameIn & { readonly changed: readonly Difference[] })[]
  /** The organisation's own records that were said to be what an entry is. */
  readonly matched: readonly CameIn[]
}

/** What stands in the operating model from each library, in the library's order. */
export function whatCameIn(model: OperatingModel): FromLibrary[] {
  const records = itemsOf(model)
  const changes = grouped(compareWithLibraries(model), ({ item }) => [item.id])
  return LIBRARIES.map((library) => {
    const cameIn = ({ kind, item }: (typeof records)[number], origin: LibraryOrigin): CameIn => {
      const term = termIn(library, origin)
      return { kind, id: item.id, entry: origin.entry, ...(term !== undefined && { term }), name: item.name }
    }
    const isFrom = (origin: LibraryOrigin | undefined) => origin?.library === library.id
    return {
      library,
      made: inLibraryOrder(
        library,
        records.flatMap((record) => {
          const { basedOn, id } = record.item
          if (!basedOn || !isFrom(basedOn)) return []
          return [{ ...cameIn(record, basedOn), changed: changes.get(id) ?? [] }]
        }),
      ),
      matched: inLibraryOrder(
        library,
        records.flatMap((record) =>
          record.kind === 'responsibility'
            ? []
            : (record.item.alsoBasedOn ?? []).filter(isFrom).map((origin) => cameIn(record, origin)),
        ),
      ),
    }
  })
}

/** As the library orders its entries; what it no longer has comes last. */
function inLibraryOrder<Row extends CameIn>(library: Library, rows: readonly Row[]): Row[] {
  const places = new Map(itemsOf(library).map(({ item }, place) => [item.entry, place]))
  const placeOf = ({ entry }: CameIn) => places.get(entry) ?? places.size
  return rows.toSorted((one, other) => placeOf(one) - placeOf(other))
}

export function cameInWords({ made, matched }: FromLibrary, t: Translate): string {
  const count = made.length + matched.length
  const changed = made.filter((each) => each.changed.length > 0).length
  if (count === 0) return t('operating.nothingBrought')
  const entries = plural(t, { one: 'operating.broughtOne', other: 'operating.brought' }, count)
  return changed > 0 ? t('operating.broughtChanged', { entries, changed }) : entries
}
