/*
 * Turns every edit to a register of people into one change object, hands it to the apply of a
 * subclass and narrows the answer down to what the caller needs. Edits of a single person go
 * through #written, which picks that entry out of the answer; the others take their own fields
 * from it. A refusal is handed back as a value, except in bringIn, which throws. The class keeps
 * no state, so order and atomicity rest with apply.
 */
import { pairKey, type DistinctPair } from '#renderer/model/people/distinctPairs.ts'
import type { RegisterEntry } from '#renderer/model/people/registerEntry.ts'
import type { PeopleChange, PeopleChanged } from '#renderer/model/repositories/changePeople.ts'
import type {
  NewPerson,
  PeopleChanges,
  PeopleListing,
  PeopleRepository,
  PersonPatch,
  PersonWritten,
} from '#renderer/model/repositories/peopleRepository.ts'
import type { Refused } from '#renderer/model/repositories/repositories.ts'
import { isRefused } from '#renderer/model/repositories/scopeWork.ts'

export type PeopleApplied = PeopleChanged & { readonly revision: string }

/** A register of people wherever it is kept: each change is worked out over the whole of it, then written. */
export abstract class PeopleRegister implements PeopleRepository {
  abstract readonly id: string
  abstract list(): Promise<PeopleListing>
  abstract read(id: string): Promise<RegisterEntry | undefined>
  abstract since(revision: string): Promise<PeopleChanges | undefined>
  /**
   * The methods here look their results up in the answer, so it has to list the people, the
   * distinct pairs and the ids that changed as they stand after the change.
   */
  protected abstract apply(change: PeopleChange): Promise<PeopleApplied | Refused>

  add(person: NewPerson): Promise<PersonWritten | Refused> {
    return this.#written({ kind: 'add', person })
  }

  change(id: string, patch: PersonPatch): Promise<PersonWritten | Refused> {
    return this.#written({ kind: 'change', id, patch })
  }

  leave(id: string, on: string): Promise<PersonWritten | Refused> {
    return this.#written({ kind: 'leave', id, on })
  }

  takeBackLeaving(id: string): Promise<PersonWritten | Refused> {
    return this.#written({ kind: 'takeBackLeaving', id })
  }

  merge(from: string, into: string, leaving?: 'stillHere' | 'left'): Promise<PersonWritten | Refused> {
    // The entry merged into is named outright, because a merge concerns two entries and the first
    // that changed need not be the one that remains.
    return this.#written({ kind: 'merge', from, into, leaving }, into)
  }

  forget(id: string, on: string): Promise<PersonWritten | Refused> {
    return this.#written({ kind: 'forget', id, on })
  }

  async remove(id: string) {
    const answer = await this.apply({ kind: 'remove', id })
    return isRefused(answer) ? answer : { revision: answer.revision, removed: answer.removed }
  }

  async bringIn(
    people: readonly RegisterEntry[],
    removed: readonly string[] = [],
    distinct: readonly DistinctPair[] = [],
  ) {
    const answer = await this.apply({ kind: 'bringIn', people, removed, distinct })
    // Callers of bringIn get no refusal to check for, so a refused answer surfaces as a rejected
    // promise.
    if (isRefused(answer)) throw new Error(`bringing people in was refused: ${answer.refused}`)
    return { revision: answer.revision, changed: answer.changed }
  }

  async answerDistinct(one: string, other: string, on: string) {
    const answer = await this.apply({ kind: 'distinct', a: one, b: other, on })
    if (isRefused(answer)) return answer
    // The pair is looked up by its key and not by matching a with one and b with other. The lookup
    // relies on the answer listing the pair just recorded.
    const key = pairKey(one, other)
    return { revision: answer.revision, pair: answer.distinct.find(({ a, b }) => pairKey(a, b) === key)! }
  }

  async takeBackDistinct(one: string, other: string) {
    const answer = await this.apply({ kind: 'takeBack', a: one, b: other })
    if (isRefused(answer)) return answer
    return { revision: answer.revision, taken: answer.distinctChanged }
  }

  /** The entry as the change left it: the one asked for, else the first that changed. */
  async #written(change: PeopleChange, shown?: string): Promise<PersonWritten | Refused> {
    const answer = await this.apply(change)
    if (isRefused(answer)) return answer
    const id = shown ?? answer.changed[0]
    return { revision: answer.revision, person: answer.people.find((entry) => entry.id === id)! }
  }
}
