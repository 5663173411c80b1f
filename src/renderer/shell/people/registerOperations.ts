import { holdWrite } from '#renderer/model/repositories/holdWrite.ts'
import {
  forgetPerson,
  leavePerson,
  mergePerson,
  takeBackLeaving,
} from '#renderer/model/repositories/leavePerson.ts'
import { type NamesPolicy, policyPatch } from '#renderer/model/repositories/namesPolicy.ts'
import type { NewPerson, PersonPatch, PersonWritten } from '#renderer/model/repositories/peopleRepository.ts'
import type { Refused, Repositories } from '#renderer/model/repositories/repositories.ts'
import { type EachScope, endsRoles, givesRolesBack } from '#renderer/model/repositories/stepsForEachScope.ts'
import { repositoryBeneath } from '#renderer/model/repositories/watchRepositories.ts'

import { ME } from './registerReader.ts'

/** How adding one person of many went; `failed` is there where the source did not answer. */
export type Added = PersonWritten | Refused | { readonly failed: unknown }

interface Reached extends Omit<EachScope, 'origin'> {
  readonly repositories: Repositories
}

/** The changes to the register. Each is answered once the register was read again, so that its answer is known. */
export function registerOperations(
  reached: () => Reached,
  { refresh, today }: { refresh(): Promise<void>; today(): string },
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

  return {
    add: (person: NewPerson) => thenRead(register().add(person)),
    /**
     * Tells of each by its place in the list, and reads the register once at the end. Who is not added stays in the list
     * of the person, to be added from there: held for another try besides, they could be added twice.
     */
    async addAll(people: readonly NewPerson[], told: (at: number, added: Added) => void): Promise<void> {
      const { people: kept, scopes } = reached().repositories
      for (const [at, person] of people.entries()) {
        const added = holdWrite(scopes, repositoryBeneath(kept).add(person))
        told(at, await added.catch((failed: unknown) => ({ failed })))
      }
      await refresh()
    },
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
    setMe: (id?: string) => thenRead(settings().write({ of: 'person' }, { [ME]: id ?? null })),
    byAgent: { leave: leavesAs('agent'), takeBackLeaving: returnsAs('agent') },
  }
}
