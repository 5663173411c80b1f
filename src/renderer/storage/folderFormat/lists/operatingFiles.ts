/*
 * Describes the files of unit types, roles, responsibilities and rules. Small readers for lines,
 * slots, duties and origins are built first and then put together into the four lists, so they
 * have to stand above them: the lists use them while the module loads. A part that cannot be read
 * is dropped or gets a default where possible, and only a missing required field costs the whole
 * row.
 */
import type { LibraryOrigin, MadeFromLibrary } from '#renderer/model/kinds/libraryOrigin.ts'
import type { OperatingRule } from '#renderer/model/kinds/operatingRule.ts'
import type { SaidLine, Slot } from '#renderer/model/kinds/reportingLine.ts'
import type { Responsibility } from '#renderer/model/kinds/responsibility.ts'
import type { Duty, Role } from '#renderer/model/kinds/role.ts'
import type { UnitType, UnitTypePlace } from '#renderer/model/kinds/unitType.ts'
import { isPlainRecord } from '#renderer/model/lists/plainData.ts'
import { settledDuty } from '#renderer/model/organisation/duties.ts'
import { CERTAINTIES, LINE_KINDS, OPERATING_RULE_KINDS, RACI_LETTERS } from '#shared/vocabulary.ts'

import { RESPONSIBILITIES_FILE, ROLES_FILE, RULES_FILE, UNIT_TYPES_FILE } from '../layout.ts'
import { type ListForm, ownId } from './listForm.ts'
import {
  type Reader,
  count,
  filledListOf,
  filledText,
  listOf,
  number,
  oneOf,
  or,
  rowOf,
  saidText,
  text,
  yes,
} from './readers.ts'

/**
 * Only the kind is required, so a line that names no role is still a line.
 */
const lineOf = rowOf<SaidLine>(
  { role: filledText, kind: oneOf(LINE_KINDS), within: yes, from: filledText, until: filledText },
  ['kind'],
)

/** Of each kind the first line counts. An older file may hold one line in place of the list. */
const reportsToOf: Reader<readonly SaidLine[]> = (value) => {
  // A single line { kind: 'solid', role: 'boss' } is wrapped into a list of one, so that both
  // shapes take the same way from here.
  const lines = filledListOf(lineOf)(isPlainRecord(value) ? [value] : value)
  // A line stays if it is the first of its kind. With solid lines to boss at 0 and to late at 1,
  // the search for the second finds 0, not 1, and drops it.
  return lines?.filter(({ kind }, at) => lines.findIndex((line) => line.kind === kind) === at)
}

/**
 * A missing min becomes 0, but a missing max stays missing, since a number there would be a limit
 * that nobody set.
 */
export const slotOf = rowOf<Slot>(
  { role: filledText, min: or(count, 0), max: count, reportsTo: reportsToOf },
  ['role'],
)

/**
 * The letter has no default: a duty without one is dropped, and the role keeps its other duties.
 */
const dutyRow = rowOf<Duty>(
  {
    responsibility: filledText,
    raci: oneOf(RACI_LETTERS),
    alsoResponsible: yes,
    certainty: oneOf(CERTAINTIES),
    source: text,
  },
  ['responsibility', 'raci'],
)

/**
 * Settling comes after reading, because alsoResponsible only makes sense beside the letter A;
 * beside an R it is taken away.
 */
const dutyOf: Reader<Duty> = (value) => {
  const duty = dutyRow(value)
  return duty && settledDuty(duty)
}

/**
 * A plain set of fields and not yet a reader, so that others can spread it and add their own.
 * Without library and entry there is no origin, while version and language have defaults.
 */
const ORIGIN = { library: text, entry: text, version: or(text, ''), language: or(text, 'en') }
const originOf = rowOf<LibraryOrigin>(ORIGIN, ['library', 'entry'])
const basedOn = rowOf<MadeFromLibrary>({ ...ORIGIN, name: text }, ['library', 'entry'])
/**
 * Nothing is required, so {} is read as a place with an empty within.
 */
const placeOf = rowOf<UnitTypePlace>({ top: yes, within: or(listOf(text), []) }, [])

/**
 * Shared by unit types and roles; responsibilities and rules have no such days.
 */
const DATED = { from: filledText, until: filledText, successors: filledListOf(text) }

/**
 * An id alone is enough: { id: 'team' } gets an empty name and empty lists for within and slots. A
 * slot without a role is dropped and the type stays.
 */
export const UNIT_TYPE_LIST: ListForm<UnitType> = {
  path: UNIT_TYPES_FILE,
  idOf: ownId,
  read: rowOf<UnitType>(
    {
      id: filledText,
      name: or(text, ''),
      purpose: text,
      top: yes,
      within: or(listOf(text), []),
      spans: yes,
      slots: or(listOf(slotOf), []),
      limit: count,
      order: number,
      ...DATED,
      basedOn: rowOf<NonNullable<UnitType['basedOn']>>({ ...ORIGIN, name: text, placed: placeOf }, [
        'library',
        'entry',
      ]),
      alsoBasedOn: filledListOf(originOf),
    },
    ['id'],
  ),
}

/**
 * Duties default to an empty list, but reportsTo stays missing where the file says nothing. A
 * description of blanks only is left out.
 */
export const ROLE_LIST: ListForm<Role> = {
  path: ROLES_FILE,
  idOf: ownId,
  read: rowOf<Role>(
    {
      id: filledText,
      name: or(text, ''),
      short: text,
      purpose: text,
      description: saidText,
      manages: yes,
      duties: or(listOf(dutyOf), []),
      reportsTo: reportsToOf,
      order: number,
      ...DATED,
      basedOn,
      alsoBasedOn: filledListOf(originOf),
    },
    ['id'],
  ),
}

export const RESPONSIBILITY_LIST: ListForm<Responsibility> = {
  path: RESPONSIBILITIES_FILE,
  idOf: ownId,
  read: rowOf<Responsibility>(
    { id: filledText, name: or(text, ''), description: text, group: text, order: number, basedOn },
    ['id'],
  ),
}

/**
 * The id is the kind of rule, so ownId leaves one rule of each kind: of two for domainOwner the
 * first counts. An id outside OPERATING_RULE_KINDS costs the row.
 */
export const RULE_LIST: ListForm<OperatingRule> = {
  path: RULES_FILE,
  read: rowOf<OperatingRule>({ id: oneOf(OPERATING_RULE_KINDS), role: filledText }, ['id', 'role']),
  idOf: ownId,
}
