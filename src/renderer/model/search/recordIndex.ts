import { byName } from '#shared/order.ts'
import { readOnce } from '#shared/readOnce.ts'

import { type PersonReference, personIdOf } from '../kinds/personReference.ts'
import type { RecordListName, Records } from '../kinds/recordLists.ts'
import { recordsById } from '../kinds/remembered.ts'
import { fold } from '../lists/searchStems.ts'
import {
  type Declaration,
  type DescribedRecord,
  SEARCHED_RECORDS,
  type SearchKind,
} from './searchedRecords.ts'

/** A described record with its texts folded, for matching. */
export interface SearchEntry {
  readonly kind: SearchKind
  readonly record: DescribedRecord
  readonly title: string
  readonly haystack: string
  readonly proseOnly: boolean
  /** By their ids in the register. */
  readonly people: readonly string[]
  readonly signed: readonly string[]
}

export type SearchedModel = { readonly [L in RecordListName]?: readonly Records[L][] }

interface EntriesOfKind {
  readonly entries: readonly SearchEntry[]
  /** All their texts: a word that is missing here is in none of them. */
  readonly text: string
}

export interface SearchIndex {
  readonly byKind: ReadonlyMap<SearchKind, EntriesOfKind>
  elementName(id: string): string | undefined
}

/** Records never change, so that an index made after a change folds only what is new. */
const SEARCHED = Object.entries(SEARCHED_RECORDS).map(([list, declarations]) => ({
  list: list as RecordListName,
  declarations: (declarations as readonly Declaration<object>[]).map((declaration) => ({
    ...declaration,
    entriesOf: readOnce((record: object) => entriesOf(declaration, record)),
  })),
}))

export const recordIndex = readOnce((model: SearchedModel): SearchIndex => {
  const byKind = new Map<SearchKind, EntriesOfKind>()
  for (const { list, declarations } of SEARCHED) {
    for (const { kind, order, entriesOf: read } of declarations) {
      const entries = (model[list] ?? []).flatMap(read)
      if (entries.length === 0) continue
      const text = entries.map(({ haystack }) => haystack).join('\n')
      byKind.set(kind, { entries: order === 'name' ? entries.toSorted(byTitle) : entries, text })
    }
  }
  return { byKind, elementName: (id) => recordsById(model.elements ?? []).get(id)?.name }
})

const byTitle = (one: SearchEntry, other: SearchEntry) => byName(one.record.title, other.record.title)

function entriesOf<R>(
  { kind, proseOnly = false, describe }: Declaration<R>,
  given: R,
): readonly SearchEntry[] {
  return [describe(given) ?? []].flat().map((record) => {
    const { label, title, fields = [], prose, people = [], signed = [] } = record
    // People leave the zeros out: "ADR-7" is "ADR-0007".
    const spoken = label?.replace(/-0+/, '-')
    const texts = proseOnly ? [prose] : [label, spoken, title, ...fields, prose]
    return {
      kind,
      record,
      title: fold(title),
      haystack: fold(texts.filter(Boolean).join(' ')),
      proseOnly,
      people: idsOf(people),
      signed: idsOf(signed),
    }
  })
}

function idsOf(people: readonly (PersonReference | undefined)[]): readonly string[] {
  return people.flatMap((person) => personIdOf(person) ?? [])
}
