import type { LibraryOrigin } from '#renderer/model/kinds/libraryOrigin.ts'
import { recordsById } from '#renderer/model/kinds/remembered.ts'
import type { Responsibility } from '#renderer/model/kinds/responsibility.ts'
import type { Role } from '#renderer/model/kinds/role.ts'
import type { UnitType, UnitTypePlace } from '#renderer/model/kinds/unitType.ts'
import { raciSaid } from '#renderer/model/organisation/duties.ts'
import { slotRange } from '#renderer/model/organisation/slots.ts'
import { given } from '#shared/given.ts'
import type { Language } from '#shared/words/languages.ts'

import { itemsOf, type OperatingItem, type OperatingKind, type OperatingModel } from '../operatingModel.ts'
import type { Library, ResponsibilityEntry, RoleEntry, UnitTypeEntry } from './builtIn/library.ts'
import { entryOf, type HeldEntry, libraryById, libraryLanguage, originsOf } from './libraryLookups.ts'

/** The fields in which a record may differ from its entry. */
export type DifferingField =
  | 'description'
  | 'duty'
  | 'group'
  | 'limit'
  | 'manages'
  | 'name'
  | 'purpose'
  | 'short'
  | 'slot'
  | 'spans'
  | 'top'
  | 'within'

export interface Difference {
  readonly item: { readonly kind: OperatingKind; readonly id: string; readonly name: string }
  readonly what: DifferingField | 'entryGone' | 'libraryGone' | 'own' | 'version'
  /** The name of the role, responsibility or unit type that it is about. */
  readonly about?: string
  /** As the record has it; absent for none. */
  readonly here?: string
  /** As the library has it, or as it was when the record came in. */
  readonly there?: string
  /** The name that a person chose when the record came in. */
  readonly chosen?: string
  /** It differs from where the record was placed when it came in. */
  readonly moved?: true
}

/** What differs between the records of an operating model and the library entries that they were made from. */
export function compareWithLibraries(model: OperatingModel): Difference[] {
  return itemsOf(model).flatMap((item) => compareItem(model, item))
}

function compareItem(model: OperatingModel, record: OperatingItem): Difference[] {
  const { id, name, basedOn } = record.item
  const item = { kind: record.kind, id, name }
  if (!basedOn) return [{ item, what: 'own' }]
  const library = libraryById(basedOn.library)
  if (!library) return [{ item, what: 'libraryGone', there: basedOn.library }]

  const at: Compared = {
    model,
    library,
    item,
    language: libraryLanguage(basedOn.language),
    ...(basedOn.name && { chosen: basedOn.name }),
  }
  const differences = entryDifferences(at, record, basedOn)
  if (!differences) return [{ item, what: 'entryGone', there: basedOn.entry }]
  return [...field(at, 'version', basedOn.version, library.version), ...differences]
}

interface Compared {
  readonly model: OperatingModel
  readonly library: Library
  readonly language: Language
  readonly item: Difference['item']
  readonly chosen?: string
}

/** Nothing where the library has no such entry of the record's kind. */
function entryDifferences(
  at: Compared,
  { kind, item }: OperatingItem,
  { entry }: LibraryOrigin,
): Difference[] | undefined {
  const held = entryOf(at.library, entry)
  if (kind === 'unitType') return held?.kind === kind ? unitTypeDifferences(at, item, held.item) : undefined
  if (kind === 'role') return held?.kind === kind ? roleDifferences(at, item, held.item) : undefined
  return held?.kind === kind ? responsibilityDifferences(at, item, held.item) : undefined
}

/** An empty text is none. */
function field(
  { item }: Compared,
  what: Difference['what'],
  here = '',
  there = '',
  more: Pick<Difference, 'about' | 'moved'> = {},
): Difference[] {
  if (here === there) return []
  return [{ item, what, ...more, ...given({ here: here || undefined, there: there || undefined }) }]
}

const flag = (isSet: boolean | undefined) => (isSet ? 'true' : undefined)

function nameField(at: Compared, here: string, { name }: HeldEntry['item']): Difference[] {
  const { chosen, item } = at
  const there = name[at.language]
  if (chosen === undefined) return field(at, 'name', here, there)
  return here === chosen ? [] : [{ item, what: 'name', here, there, chosen }]
}

function unitTypeDifferences(at: Compared, type: UnitType, entry: UnitTypeEntry): Difference[] {
  const ranges = new Map(entry.slots.map((slot) => [slot.role, slotRange(slot)]))
  const slots = type.slots.map((slot) => [slot.role, slotRange(slot)] as const)
  const placed = type.basedOn?.placed
  return [
    ...nameField(at, type.name, entry),
    ...field(at, 'purpose', type.purpose, entry.purpose[at.language]),
    ...field(at, 'top', flag(type.top), flag((placed ?? entry).top), moved(placed)),
    ...field(at, 'spans', flag(type.spans), flag(entry.spans)),
    ...field(at, 'limit', type.limit?.toString(), entry.limit?.toString()),
    ...byEntry(at, 'slot', keyed(at, at.model.roles, slots, ranges), ranges),
    ...(placed ? movedWithin(at, type, placed) : withinDifferences(at, type, entry)),
  ]
}

const moved = (placed: UnitTypePlace | undefined) => (placed ? { moved: true as const } : {})

function withinDifferences(at: Compared, { within }: UnitType, entry: UnitTypeEntry): Difference[] {
  const theirs = new Map(entry.within.map((each) => [each, 'true']))
  const mine = within.map((id) => [id, 'true'] as const)
  return byEntry(at, 'within', keyed(at, at.model.unitTypes, mine, theirs), theirs)
}

/** A type that was given a place of its own is held against that, as far as it is still there. */
function movedWithin(at: Compared, { within }: UnitType, placed: UnitTypePlace): Difference[] {
  const types = recordsById(at.model.unitTypes)
  return [...new Set([...placed.within, ...within])].flatMap((id) => {
    const type = types.get(id)
    if (!type) return []
    const more = { about: type.name, ...moved(placed) }
    return field(at, 'within', flag(within.includes(id)), flag(placed.within.includes(id)), more)
  })
}

function roleDifferences(at: Compared, role: Role, entry: RoleEntry): Difference[] {
  const letters = new Map<string, string>(entry.duties.map((duty) => [duty.responsibility, duty.raci]))
  const duties = role.duties.map((duty) => [duty.responsibility, duty] as const)
  const said = [...keyed(at, at.model.responsibilities, duties, letters)].map(
    // That a role does the work as well is no other letter.
    ([key, duty]) => [key, duty.raci === letters.get(key) ? duty.raci : raciSaid(duty)] as const,
  )
  return [
    ...nameField(at, role.name, entry),
    ...field(at, 'short', role.short, entry.short),
    ...field(at, 'purpose', role.purpose, entry.purpose[at.language]),
    ...field(at, 'manages', flag(role.manages), flag(entry.manages)),
    ...byEntry(at, 'duty', new Map(said), letters),
  ]
}

function responsibilityDifferences(
  at: Compared,
  { name, description, group }: Responsibility,
  entry: ResponsibilityEntry,
): Difference[] {
  return [
    ...nameField(at, name, entry),
    ...field(at, 'description', description, entry.description[at.language]),
    ...field(at, 'group', group, entry.group[at.language]),
  ]
}

/** What a record says of others, by the entries for which these stand; what stands for none is left out. */
function keyed<Said>(
  { library }: Compared,
  records: readonly OperatingItem['item'][],
  said: readonly (readonly [id: string, said: Said])[],
  theirs: ReadonlyMap<string, unknown>,
): ReadonlyMap<string, Said> {
  const byId = recordsById(records)
  const mine = new Map<string, Said>()
  for (const [id, value] of said) {
    const record = byId.get(id)
    const free = (record ? originsOf(record) : [])
      .filter((origin) => origin.library === library.id && !mine.has(origin.entry))
      .map(({ entry }) => entry)
    const entry = free.find((each) => theirs.has(each)) ?? free[0]
    if (entry !== undefined) mine.set(entry, value)
  }
  return mine
}

function byEntry(
  at: Compared,
  what: DifferingField,
  mine: ReadonlyMap<string, string>,
  theirs: ReadonlyMap<string, string>,
): Difference[] {
  return [...new Set([...theirs.keys(), ...mine.keys()])].flatMap((entry) =>
    field(at, what, mine.get(entry), theirs.get(entry), {
      about: entryOf(at.library, entry)?.item.name[at.language] ?? entry,
    }),
  )
}
