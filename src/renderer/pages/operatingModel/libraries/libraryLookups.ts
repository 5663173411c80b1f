import type { LibraryOrigin } from '#renderer/model/kinds/libraryOrigin.ts'
import { type Language, LANGUAGES } from '#shared/words/languages.ts'

import { itemsOf, type OperatingItem, type OperatingModel } from '../operatingModel.ts'
import { it4it } from './builtIn/it4it.ts'
import type { Library, ResponsibilityEntry, RoleEntry, UnitTypeEntry } from './builtIn/library.ts'
import { safe } from './builtIn/safe.ts'
import { scrum } from './builtIn/scrum.ts'
import { teamTopologies } from './builtIn/teamTopologies.ts'

export const LIBRARIES: readonly Library[] = [scrum, safe, it4it, teamTopologies]

/** An entry of a library with what it is. */
export type HeldEntry =
  | { readonly kind: 'unitType'; readonly item: UnitTypeEntry }
  | { readonly kind: 'role'; readonly item: RoleEntry }
  | { readonly kind: 'responsibility'; readonly item: ResponsibilityEntry }

export function entryOf(library: Library, entry: string): HeldEntry | undefined {
  return itemsOf(library).find(({ item }) => item.entry === entry)
}

export function libraryById(id: string): Library | undefined {
  return LIBRARIES.find((library) => library.id === id)
}

/** The language of a library's texts. A stored record may name one that no library has. */
export function libraryLanguage(language: string): Language {
  return LANGUAGES.find((each) => each === language) ?? 'en'
}

/** The library's name for the entry, in the language in which that came in; nothing once the entry is gone. */
export function termIn(library: Library, { entry, language }: LibraryOrigin): string | undefined {
  return entryOf(library, entry)?.item.name[libraryLanguage(language)]
}

/** The roles that stand in no unit type of the library. */
export function looseRoles({ unitTypes, roles }: Library): RoleEntry[] {
  const held = new Set(unitTypes.flatMap(({ slots }) => slots.map(({ role }) => role)))
  return roles.filter(({ entry }) => !held.has(entry))
}

/** The entries of other libraries that an organisation may have in place of this one. */
export function alikeOf(item: HeldEntry['item']) {
  const hints = 'alike' in item ? (item.alike ?? []) : []
  return hints.flatMap((hint) => {
    const [, library, entry] = /^([^:]+):(.+)$/s.exec(hint) ?? []
    return library !== undefined && entry !== undefined ? [{ library, entry }] : []
  })
}

/** The entries for which a record stands: first the one that it was made from. */
export function originsOf({ basedOn, ...item }: OperatingItem['item']): LibraryOrigin[] {
  const matched = 'alsoBasedOn' in item ? (item.alsoBasedOn ?? []) : []
  return basedOn ? [basedOn, ...matched] : [...matched]
}

type EntryName = Pick<LibraryOrigin, 'entry' | 'library'>

const names = (origin: EntryName | undefined, { library, entry }: EntryName) =>
  origin?.library === library && origin.entry === entry

/** Whether a record was made from an entry, or was said to be what the entry is. */
export function standsFor({ item }: OperatingItem, entry: EntryName): 'made' | 'matched' | undefined {
  if (names(item.basedOn, entry)) return 'made'
  return originsOf(item).some((origin) => names(origin, entry)) ? 'matched' : undefined
}

/** Of these records the one that stands for an entry: rather one that was made from it. */
export function standingAmong<R extends OperatingItem>(records: readonly R[], entry: EntryName) {
  return (
    records.find((record) => standsFor(record, entry) === 'made') ??
    records.find((record) => standsFor(record, entry) === 'matched')
  )
}

/** The record of the operating model that stands for an entry. */
export function broughtFrom(model: OperatingModel, library: Library, entry: string) {
  return standingAmong(itemsOf(model), { library: library.id, entry })
}
