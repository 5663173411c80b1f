import { countWrite } from '#renderer/model/repositories/countWrite.ts'
import {
  forgetPerson,
  leavePerson,
  mergePerson,
  takeBackLeaving,
} from '#renderer/model/repositories/leavePerson.ts'
import { type NamesPolicy, policyPatch } from '#renderer/model/repositories/namesPolicy.ts'
import type { NewPerson, PersonPatch, PersonWritten } from '#renderer/model/repositories/peopleRepository.ts'
import type { Refused, Repositories } from '#renderer/model/repositories/repositories.ts'
import { isRefused } from '#renderer/model/repositories/scopeWork.ts'
import { type EachScope, endsRoles, givesRolesBack } from '#renderer/model/repositories/stepsForEachScope.ts'
import { repositoryBeneath } from '#renderer/model/repositories/watchRepositories.ts'

import { whoIAm } from './registerReader.ts'

/** How adding one person of many went; `failed` is there where the source did not answer. */
export type Added = PersonWritten | Refused | { readonly failed: unknown }

interface Adding {
  readonly person: NewPerson
  /** Whom they might be taken for, asked once those before them in the list were added. */
  others(): readonly string[]
}

interface Reached extends Omit<EachScope, 'origin'> {
  readonly repositories: Repositories
}

/** The changes to the register. Each is answered once the register was read again, so that its answer is known. */
export function registerOperations(
  reached: () => Reached,
  {
    refresh,
    readAfter,
    today,
  }: {
    refresh(): Promise<void>
    readAfter(work: () => Promise<void>): Promise<void>
    today(): string
  },
) {
  const register = () => reached().repositories.people
  const settings = () => reached().repositories.settings
  async function thenRead<Answer>(change: Promise<Answer>): Promise<Answer> {
    try {
      return await change
    } finally {
      await refresh()
    }
  }

  const leavesAs = (origin?: 'agent') => (id: string, on: string) =>
    thenRead(leavePerson(register(), [endsRoles({ ...reached(), origin })], id, on))
  const returnsAs = (origin?: 'agent') => (id: string) =>
    thenRead(takeBackLeaving(register(), [givesRolesBack({ ...reached(), origin })], id))

  /** Whoever is added although others were shown is none of them, and need not be compared with them again. */
  async function apartFrom(others: () => readonly string[], adding: Promise<PersonWritten | Refused>) {
    const added = await adding
    if (isRefused(added)) return added
    // An answer that is not taken is not worth another try: somebody is asked about them once more.
    const beneath = repositoryBeneath(register())
    for (const other of others()) {
      await beneath.answerDistinct(added.person.id, other, today()).catch(() => {})
    }
    return added
  }

  return {
    /** `others` are those whom the person might be taken for, and is not. */
    add: (person: NewPerson, others: readonly string[] = []) =>
      thenRead(apartFrom(() => others, register().add(person))),
    /**
     * Tells of each by its place in the list, and reads the register once at the end. Who is not added stays in the list
     * of the person, to be added from there: kept for another try besides, they could be added twice.
     */
    addAll: (people: readonly Adding[], told: (at: number, added: Added) => void) =>
      readAfter(async () => {
        const { people: kept, scopes } = reached().repositories
        for (const [at, { person, others }] of people.entries()) {
          const added = countWrite(scopes, apartFrom(others, repositoryBeneath(kept).add(person)))
          told(at, await added.catch((failed: unknown) => ({ failed })))
        }
      }),
    change: (id: string, patch: PersonPatch) => thenRead(register().change(id, patch)),
    leave: leavesAs(),
    takeBackLeaving: returnsAs(),
    forget: (id: string, on: string) => thenRead(forgetPerson(register(), [endsRoles(reached())], id, on)),
    remove: (id: string) => thenRead(register().remove(id)),
    merge: (from: string, into: string, leaving?: 'left' | 'stillHere') =>
      thenRead(mergePerson(register(), [endsRoles(reached())], from, into, leaving)),
    answerDistinct: (one: string, other: string) => thenRead(register().answerDistinct(one, other, today())),
    takeBackDistinct: (one: string, other: string) => thenRead(register().takeBackDistinct(one, other)),
    setPolicy: (change: Partial<NamesPolicy>) =>
      thenRead(settings().write({ of: 'organisation' }, policyPatch(change))),
    /** Nobody where no id is given. */
    setMe: (id?: string) => thenRead(settings().write({ of: 'person' }, whoIAm(id))),
    byAgent: { leave: leavesAs('agent'), takeBackLeaving: returnsAs('agent') },
  }
}
