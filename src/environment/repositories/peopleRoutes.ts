import { ROOT_SCOPE } from '#renderer/model/kinds/scopePaths.ts'
import type { DistinctPair } from '#renderer/model/people/distinctPairs.ts'
import type { PeopleAction } from '#renderer/model/people/peopleAction.ts'
import type { RegisterEntry } from '#renderer/model/people/registerEntry.ts'
import {
  forgetPerson,
  leavePerson,
  mergePerson,
  takeBackLeaving,
} from '#renderer/model/repositories/leavePerson.ts'
import type { NewPerson, PersonPatch } from '#renderer/model/repositories/peopleRepository.ts'
import type { Repositories } from '#renderer/model/repositories/repositories.ts'
import { endsRoles, givesRolesBack } from '#renderer/model/repositories/stepsForEachScope.ts'
import type { HostedPerson } from '#shared/protocol/frames.ts'
import { mayWriteAt } from '#shared/protocol/grants.ts'

import { mayChangeShared } from '../organisation/practiceScopes.ts'
import type { Asked, RouteTable } from '../requests/routeTable.ts'
import { changes, found, type RouteMaker, said } from './repositoryRoute.ts'

interface Pairs {
  readonly people: readonly RegisterEntry[]
  readonly removed?: readonly string[]
  readonly distinct?: readonly DistinctPair[]
}

/** The register of people. The server itself ends what somebody holds who leaves. */
export function peopleRoutes({ reads, writes: writesOr }: RouteMaker, changed: () => void): RouteTable {
  const writes = (answer: (repositories: Repositories, asked: Asked) => Promise<object>) =>
    writesOr(
      async (repositories, asked) => {
        const said = found(await answer(repositories, asked))
        changed()
        return said
      },
      () => new Response(null, { status: 403 }),
    )
  return {
    'GET /api/people': reads(async ({ people }, { query, person }) => {
      const since = query.get('since')
      if (since !== null) return changes(await people.since(since), 'people.since')
      return Response.json({ ...(await people.list()), here: { may: person ? actionsOf(person) : [] } })
    }),
    'GET /api/people/:person': reads(async ({ people }, { parts: [id = ''] }) =>
      found(await people.read(id)),
    ),
    'POST /api/people': writes(async ({ people }, { request }) => people.add(await said<NewPerson>(request))),
    'PATCH /api/people/:person': writes(async ({ people }, { request, parts: [id = ''] }) =>
      people.change(id, await said<PersonPatch>(request)),
    ),
    'POST /api/people/:person/leave': writes(async (repositories, { request, parts: [id = ''] }) => {
      const { on } = await said<{ readonly on: string }>(request)
      return numbered(repositories, leavePerson(repositories.people, [endsRoles({ repositories })], id, on))
    }),
    'POST /api/people/:person/takeBackLeaving': writes(async (repositories, { parts: [id = ''] }) =>
      numbered(repositories, takeBackLeaving(repositories.people, [givesRolesBack({ repositories })], id)),
    ),
    'POST /api/people/:person/merge': writes(async (repositories, { request, parts: [id = ''] }) => {
      const { into, leaving } = await said<{ readonly into: string; readonly leaving?: 'left' }>(request)
      const merging = mergePerson(repositories.people, [endsRoles({ repositories })], id, into, leaving)
      return numbered(repositories, merging)
    }),
    'POST /api/people/:person/forget': writes(async (repositories, { request, parts: [id = ''] }) => {
      const { on } = await said<{ readonly on: string }>(request)
      return numbered(repositories, forgetPerson(repositories.people, [endsRoles({ repositories })], id, on))
    }),
    'DELETE /api/people/:person': writes(async ({ people }, { parts: [id = ''] }) => people.remove(id)),
    'POST /api/people-brought': writes(async ({ people }, { request }) => {
      const { people: brought, removed, distinct } = await said<Pairs>(request)
      return people.bringIn(brought, removed, distinct)
    }),
    'PUT /api/people/:person/distinct/:other': writes(
      async ({ people }, { request, parts: [one = '', other = ''] }) =>
        people.answerDistinct(one, other, (await said<{ readonly on: string }>(request)).on),
    ),
    'DELETE /api/people/:person/distinct/:other': writes(
      async ({ people }, { parts: [one = '', other = ''] }) => people.takeBackDistinct(one, other),
    ),
  }
}

/** What somebody may do with the register, so that they are offered nothing else. */
function actionsOf(person: HostedPerson): readonly PeopleAction[] {
  if (!mayChangeShared(person)) return []
  const withPeople = ['add', 'change', 'forget', 'leave', 'merge', 'remove'] as const
  return mayWriteAt(person, ROOT_SCOPE) ? [...withPeople, 'policy'] : withPeople
}

/** The answer with the revision that the register now has. */
async function numbered({ people }: Repositories, change: Promise<object>): Promise<object> {
  const answer = await change
  return { revision: (await people.list()).revision, ...answer }
}
