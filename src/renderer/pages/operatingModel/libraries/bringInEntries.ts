/*
 * Turns chosen library entries into one transaction of commands on the model. First it finds the
 * entries that the choice reaches and what becomes of each, then gives ids to those that will be
 * made, and only then builds the records, because they refer to each other by id. Own records that
 * are used in place of entries get an update that notes where they match. An undefined result
 * means that there is nothing to do.
 */
import { type Command, transaction } from '#renderer/model/commands/command.ts'
import { plainCommands } from '#renderer/model/commands/plainFamily.ts'
import type { LibraryOrigin, MadeFromLibrary } from '#renderer/model/kinds/libraryOrigin.ts'
import { recordsById } from '#renderer/model/kinds/remembered.ts'
import type { Duty, Raci } from '#renderer/model/kinds/role.ts'
import type { UnitType } from '#renderer/model/kinds/unitType.ts'
import { given } from '#shared/given.ts'
import type { Language } from '#shared/words/languages.ts'

import { distinct, idsOf, type MakeId } from '../edits/newRecords.ts'
import { itemOf, type OperatingItem } from '../operatingModel.ts'
import type { ResponsibilityEntry, RoleEntry, UnitTypeEntry } from './builtIn/library.ts'
import { type Choices, entriesReached, type Reach, type ReachedEntry } from './entriesReached.ts'
import { broughtFrom, standsFor } from './libraryLookups.ts'

interface BringIn extends Reach {
  readonly choices: Choices
  /** In which the library's words are taken over. */
  readonly language: Language
  readonly makeId: MakeId
}

/** The one step that brings the chosen entries into the operating model; nothing where that changes nothing. */
export function bringInEntries(asked: BringIn): Command | undefined {
  const reached = entriesReached(asked)
  const fresh = freshIds(asked, reached)
  // Needs the fresh ids to be complete, as a role or unit type may refer to an entry that is made
  // in this same step.
  const step: Step = { ...asked, reached, fresh, idOf: (entry) => idAfter(asked, reached, fresh, entry) }
  const made = reached.filter(({ fate }) => fate === 'made')
  // Responsibilities come before the roles whose duties name them, and roles before the unit types
  // whose slots name them.
  const commands = [
    ...made.flatMap((each) => (each.kind === 'responsibility' ? [addResponsibility(step, each.item)] : [])),
    ...made.flatMap((each) => (each.kind === 'role' ? [addRole(step, each.item)] : [])),
    ...made.flatMap((each) => (each.kind === 'unitType' ? [addUnitType(step, each.item)] : [])),
    ...matches(step),
  ]
  return commands.length === 0 ? undefined : transaction(commands)
}

interface Step extends BringIn {
  readonly reached: readonly ReachedEntry[]
  /** The ids of the records that are made, by entry. */
  readonly fresh: ReadonlyMap<string, string>
  /** The record that stands for an entry after the step. */
  idOf(entry: string): string | undefined
}

const ID_PREFIX = { unitType: 'ut', role: 'ro', responsibility: 'rs' } as const

function freshIds({ model, makeId }: BringIn, reached: readonly ReachedEntry[]): ReadonlyMap<string, string> {
  const taken = new Set(idsOf(model))
  const ids = new Map<string, string>()
  for (const { kind, entry, fate } of reached) {
    if (fate !== 'made') continue
    const id = distinct(makeId(ID_PREFIX[kind]), taken)
    // Also keeps two ids made in this loop apart, not just new ones from old.
    taken.add(id)
    ids.set(entry, id)
  }
  return ids
}

function idAfter(
  { model, library }: BringIn,
  reached: readonly ReachedEntry[],
  fresh: Step['fresh'],
  entry: string,
): string | undefined {
  const found = reached.find((each) => each.entry === entry)
  // A reused or present entry is stood for by the record it already has.
  if (found && found.fate !== 'made') return found.id
  // An entry outside the reach may still have a record from an earlier step.
  return fresh.get(entry) ?? broughtFrom(model, library, entry)?.item.id
}

function originOf({ library, language }: Step, entry: string): LibraryOrigin {
  return { library: library.id, entry, version: library.version, language }
}

/** The id, name and origin of the record that an entry becomes. */
function named(step: Step, { entry, name }: Pick<RoleEntry, 'entry' | 'name'>) {
  const term = name[step.language]
  // A blank name counts as none. With the term Developer, " Engineer " becomes Engineer and is
  // also kept in basedOn, while spaces alone give Developer and no name there.
  const chosen = step.choices.names.get(entry)?.trim() || term
  const basedOn: MadeFromLibrary = { ...originOf(step, entry), ...(chosen !== term && { name: chosen }) }
  return { id: step.fresh.get(entry)!, name: chosen, basedOn }
}

function addResponsibility(step: Step, item: ResponsibilityEntry): Command {
  return plainCommands('responsibilities').add({
    ...named(step, item),
    description: item.description[step.language],
    group: item.group[step.language],
  })
}

function addRole(step: Step, item: RoleEntry): Command {
  return plainCommands('roles').add({
    ...named(step, item),
    short: item.short,
    purpose: item.purpose[step.language],
    duties: item.duties.flatMap(({ responsibility, raci }) => {
      const id = step.idOf(responsibility)
      // A duty whose responsibility has no record after the step is left out, so no duty points at
      // nothing.
      return id === undefined ? [] : [{ responsibility: id, raci }]
    }),
    ...(item.manages && { manages: true }),
  })
}

function addUnitType(step: Step, item: UnitTypeEntry): Command {
  const { basedOn, ...record } = named(step, item)
  // The note on a different place belongs to basedOn, so it is split from the fields of the
  // record.
  const { placed, ...place } = sitsIn(step, item)
  return plainCommands('unitTypes').add({
    ...record,
    purpose: item.purpose[step.language],
    ...place,
    ...given({ spans: item.spans, limit: item.limit }),
    slots: item.slots.flatMap((slot) => {
      const role = step.idOf(slot.role)
      return role === undefined ? [] : [{ ...slot, role }]
    }),
    basedOn: { ...basedOn, ...given({ placed }) },
  })
}

/** Where a new unit type sits; `placed` says so once more where the library has it elsewhere. */
function sitsIn(
  { model, choices, idOf }: Step,
  { entry, top, within }: UnitTypeEntry,
): Pick<UnitType, 'top' | 'within'> & Pick<NonNullable<UnitType['basedOn']>, 'placed'> {
  const libraryIds = within.map(idOf)
  const inLibrary = { ...given({ top }), within: libraryIds.filter((id) => id !== undefined) }
  const chosen = choices.placements.get(entry)
  if (!chosen) return inLibrary

  const types = recordsById(model.unitTypes)
  const ids = chosen.within.map((at) => {
    // An entry may resolve to an own record, so two chosen parents can turn out to be the same;
    // the set below keeps one.
    if ('entry' in at) return idOf(at.entry)
    return types.has(at.type) ? at.type : undefined
  })
  const place = {
    ...(chosen.top && { top: true as const }),
    within: [...new Set(ids.filter((id) => id !== undefined))],
  }
  // Same place means the same top and the same parents in any order. If the library has parents A
  // and B but B has no record, choosing A alone counts as different.
  const isAsInLibrary =
    place.top === top &&
    libraryIds.every((id) => id !== undefined && place.within.includes(id)) &&
    place.within.every((id) => libraryIds.includes(id))
  return isAsInLibrary ? place : { ...place, placed: place }
}

/** What the organisation's own records, used in place of entries, learn of these. */
function matches(step: Step): Command[] {
  const reused = step.reached.flatMap((each) => (each.fate === 'reused' ? [each] : []))
  // One update per record: its patch holds whole lists built on the record as it was, so a second
  // one would not know the first one's additions.
  return [...new Set(reused.map(({ id }) => id))].flatMap((id) => {
    const record = itemOf(step.model, id)
    const entries = reused.filter((each) => each.id === id)
    return record ? match(step, record, entries) : []
  })
}

function match(step: Step, record: OperatingItem, entries: readonly ReachedEntry[]): Command[] {
  if (record.kind === 'responsibility') return []
  const { id, alsoBasedOn = [] } = record.item
  const origins = entries
    .map(({ entry }) => originOf(step, entry))
    .filter((origin) => standsFor(record, origin) === undefined)
  const isNew = origins.length > 0
  const patch = { ...(isNew && { alsoBasedOn: [...alsoBasedOn, ...origins] }) }
  if (record.kind === 'unitType') return isNew ? [plainCommands('unitTypes').update(id, patch)] : []

  // These parts lie in responsibilities made in this step, so they cannot double a duty that the
  // role has.
  const duties = lettersOnto(step, entries)
  if (!isNew && duties.length === 0) return []
  return [
    plainCommands('roles').update(id, {
      ...patch,
      ...(duties.length > 0 && { duties: [...record.item.duties, ...duties] }),
    }),
  ]
}

const STRONGEST_FIRST: readonly Raci[] = ['A', 'R', 'C', 'I']

/** The parts of library roles in new responsibilities, for the one role that is all of them: one part in each. */
function lettersOnto({ fresh }: Step, entries: readonly ReachedEntry[]): Duty[] {
  const duties = entries.flatMap((each) => (each.kind === 'role' ? each.item.duties : []))
  return [...new Set(duties.map(({ responsibility }) => responsibility))].flatMap((entry) => {
    const responsibility = fresh.get(entry)
    // Responsibilities that were there before are skipped, which leaves the letters the
    // organisation gave them.
    if (responsibility === undefined) return []
    const letters = duties.filter((duty) => duty.responsibility === entry).map(({ raci }) => raci)
    // One part for each responsibility: R and C give R, while A and R give A with alsoResponsible,
    // so the R is not lost.
    const raci = STRONGEST_FIRST.find((letter) => letters.includes(letter))!
    const isBoth = raci === 'A' && letters.includes('R')
    return [{ responsibility, raci, ...(isBoth && { alsoResponsible: true as const }) }]
  })
}
