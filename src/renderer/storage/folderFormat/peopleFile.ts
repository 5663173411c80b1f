import { isPlainRecord } from '#renderer/model/lists/plainData.ts'
import { distinctFrom, tidyDistinct, type DistinctPair } from '#renderer/model/people/distinctPairs.ts'
import { isRedirect, personFrom, type RegisterEntry } from '#renderer/model/people/registerEntry.ts'
import { stableJson } from '#shared/files/stableJson.ts'
import { byId } from '#shared/order.ts'

import { jsonRecordIn } from './jsonIn.ts'

const PEOPLE_FILE_VERSION = 1

/** The register of an organisation as its file holds it; a list that is empty is left out. */
export interface PeopleRead {
  readonly people: readonly RegisterEntry[]
  readonly removed?: readonly string[]
  readonly distinct?: readonly DistinctPair[]
}

/** A register that is "unwritable" may be read as far as it goes, and must not be written over. */
export type PeopleFile =
  | { readonly kind: 'absent' }
  | ({ readonly kind: 'read' } & PeopleRead)
  | ({ readonly kind: 'unwritable'; readonly why: 'later' | 'unreadable' } & PeopleRead)

export function readPeopleFile(text: string | undefined): PeopleFile {
  // A browser makes a file before it writes into it, so that a stop may leave an empty one.
  if (!text) return { kind: 'absent' }

  const { version, people: rows, removed, distinct } = jsonRecordIn(text) ?? {}
  if (!Array.isArray(rows)) return { kind: 'unwritable', why: 'unreadable', people: [] }

  const people = rows.flatMap((row) => personFrom(row) ?? [])
  const gone = new Set(listIn(removed).filter((id): id is string => typeof id === 'string' && id !== ''))
  const pairs = tidyDistinct(
    listIn(distinct).flatMap((pair) => distinctFrom(pair) ?? []),
    people,
  )
  const register = {
    people,
    ...(gone.size > 0 && { removed: [...gone] }),
    ...(pairs.length > 0 && { distinct: pairs }),
  }
  const isLater = typeof version === 'number' && version > PEOPLE_FILE_VERSION
  if (isLater) return { kind: 'unwritable', why: 'later', ...register }
  // Written anew, the file would lose whoever did not read.
  if (people.length < rows.length) return { kind: 'unwritable', why: 'unreadable', ...register }
  return { kind: 'read', ...register }
}

/** The text of a register. Written over a `before`, it keeps the fields there that only other versions know. */
export function peopleFileText(
  people: readonly RegisterEntry[],
  removed: readonly string[] = [],
  distinct: readonly DistinctPair[] = [],
  before?: string,
): string {
  const pairs = tidyDistinct(distinct, people)
  const { people: rows, removed: _removed, distinct: _distinct, ...others } = jsonRecordIn(before) ?? {}
  const strange = new Map(
    listIn(rows)
      .filter(isPlainRecord)
      .map((row) => [row.id, strangeFieldsOf(row)]),
  )
  return stableJson({
    ...others,
    version: PEOPLE_FILE_VERSION,
    people: people
      .toSorted((one, other) => byId(one.id, other.id))
      .map((entry) => (saysWho(entry) ? { ...strange.get(entry.id), ...entry } : entry)),
    ...(removed.length > 0 && { removed: [...new Set(removed)].toSorted(byId) }),
    ...(pairs.length > 0 && { distinct: pairs }),
  })
}

/** Of somebody who is forgotten, a field that we do not know could still tell who they were. */
function saysWho(entry: RegisterEntry): boolean {
  return entry.state !== 'forgotten' && !isRedirect(entry)
}

const OWN_FIELDS: { readonly [field in keyof Required<RegisterEntry>]: true } = {
  id: true,
  pseudonym: true,
  kind: true,
  state: true,
  name: true,
  email: true,
  leftOn: true,
  forgottenOn: true,
  mergedInto: true,
}

function strangeFieldsOf(row: { readonly [field: string]: unknown }) {
  return Object.fromEntries(Object.entries(row).filter(([field]) => !Object.hasOwn(OWN_FIELDS, field)))
}

const listIn = (value: unknown): readonly unknown[] => (Array.isArray(value) ? value : [])
