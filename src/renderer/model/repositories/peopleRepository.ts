import type { DistinctPair } from '../people/distinctPairs.ts'
import type { RegisterEntry } from '../people/registerEntry.ts'
import type { Refused } from './repositories.ts'

/** The organisation's one list of people, to whom records of every scope refer. */
export interface PeopleRepository {
  readonly id: string
  /** The source itself ends the assignments of somebody who leaves. */
  readonly endsAssignments?: true
  list(): Promise<PeopleListing>
  read(id: string): Promise<RegisterEntry | undefined>
  add(person: NewPerson): Promise<PersonWritten | Refused>
  change(id: string, patch: PersonPatch): Promise<PersonWritten | Refused>
  leave(id: string, on: string): Promise<PersonWritten | Refused>
  takeBackLeaving(id: string): Promise<PersonWritten | Refused>
  /** `leaving` says whether the one person is still here, where the two entries disagree. */
  merge(from: string, into: string, leaving?: 'stillHere' | 'left'): Promise<PersonWritten | Refused>
  forget(id: string, on: string): Promise<PersonWritten | Refused>
  remove(id: string): Promise<{ readonly revision: string; readonly removed: readonly string[] } | Refused>
  bringIn(
    people: readonly RegisterEntry[],
    removed?: readonly string[],
    distinct?: readonly DistinctPair[],
  ): Promise<{ readonly revision: string; readonly changed: readonly string[] }>
  answerDistinct(
    one: string,
    other: string,
    on: string,
  ): Promise<{ readonly revision: string; readonly pair: DistinctPair } | Refused>
  takeBackDistinct(
    one: string,
    other: string,
  ): Promise<{ readonly revision: string; readonly taken: boolean } | Refused>
  /** What changed since a revision; nothing where that can no longer be told. */
  since(revision: string): Promise<PeopleChanges | undefined>
  /** What the register last said of an account that a record names. */
  recorder?(account: string): { readonly person?: string; readonly name?: string } | undefined
}

export interface NewPerson {
  readonly name: string
  readonly email?: string
  readonly kind?: RegisterEntry['kind']
}

export interface PersonPatch {
  readonly name?: string
  readonly email?: string | null
  readonly kind?: RegisterEntry['kind']
}

export interface PersonWritten {
  readonly revision: string
  readonly person: RegisterEntry
  /** How many assignments the source itself ended or gave back with it. */
  readonly ended?: number
  readonly restored?: number
}

export interface PeopleListing {
  readonly revision: string
  readonly people: readonly RegisterEntry[]
  readonly removed: readonly string[]
  readonly distinct: readonly DistinctPair[]
}

export interface PeopleChanges {
  readonly revision: string
  readonly changed: readonly RegisterEntry[]
  readonly removed: readonly string[]
  /** Every pair, where any changed. */
  readonly distinct?: readonly DistinctPair[]
}
