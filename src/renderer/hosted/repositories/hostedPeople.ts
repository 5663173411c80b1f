import { distinctFrom } from '#renderer/model/people/distinctPairs.ts'
import { personFrom } from '#renderer/model/people/registerEntry.ts'
import type {
  PeopleChanges,
  PeopleListing,
  PeopleRepository,
  PersonWritten,
} from '#renderer/model/repositories/peopleRepository.ts'
import type { Refused } from '#renderer/model/repositories/repositories.ts'
import { type JsonRecord, recordOf } from '#shared/files/jsonRecord.ts'
import { given } from '#shared/given.ts'
import { countIn, listIn, textIn } from '#shared/protocol/readFields.ts'
import { ShellError } from '#shared/words/shellError.ts'

import { type AskedServer, ask, type Question } from '../copy/ask.ts'
import { readable, refusalIn } from './answersRead.ts'
import { HOSTED_REPOSITORY } from './hostedScopes.ts'

export interface HostedPeople extends Required<PeopleRepository> {
  /** What the register last said to this person beside its entries. */
  here(): JsonRecord | undefined
}

type Recorder = ReturnType<HostedPeople['recorder']>

/** The server keeps the register's rules, and itself ends what somebody holds who leaves. */
export function hostedPeople(connection: AskedServer): HostedPeople {
  let said: JsonRecord | undefined
  let recorders: ReadonlyMap<string, Recorder> = new Map()

  async function asked(
    method: 'DELETE' | 'GET' | 'PATCH' | 'POST' | 'PUT',
    route: string,
    how: Question = {},
  ) {
    const question = { ...how, accept: [403, ...(how.accept ?? [])] }
    const answer = await ask(connection, method, `/api/people${route}`, question)
    if (answer.status === 403) throw new ShellError('people.readOnly')
    return answer
  }

  const of = (id: string) => `/${encodeURIComponent(id)}`
  const pair = (one: string, other: string) => `${of(one)}/distinct${of(other)}`

  /** A change of somebody whom the register may no longer hold. */
  async function change(
    method: 'DELETE' | 'PATCH' | 'POST' | 'PUT',
    route: string,
    json?: object,
  ): Promise<JsonRecord | Refused> {
    const { status, body } = await asked(method, route, given({ json, accept: [404] }))
    return status === 404 ? { refused: 'people.unknown' } : (refusalIn(body) ?? recordOf(body))
  }

  async function written(changing: Promise<JsonRecord | Refused>): Promise<PersonWritten | Refused> {
    const answer = await changing
    const refused = refusalIn(answer)
    if (refused) return refused
    const { revision, person, ended, restored } = recordOf(answer)
    return given({
      revision: readable(textIn(revision), 'revision'),
      person: readable(personFrom(person), 'person'),
      ended: countIn(ended),
      restored: countIn(restored),
    })
  }

  return {
    id: HOSTED_REPOSITORY,
    endsAssignments: true,
    async list() {
      const { here, ...listing } = recordOf((await asked('GET', '')).body)
      said = recordOf(here)
      recorders = new Map(listIn(said.recorders, recorderIn))
      return readable(listingIn(listing), 'register')
    },
    async read(id) {
      const { status, body } = await asked('GET', of(id), { accept: [404] })
      return status === 404 ? undefined : readable(personFrom(body), 'person')
    },
    add: (person) => written(asked('POST', '', { json: person }).then(({ body }) => recordOf(body))),
    change: (id, patch) => written(change('PATCH', of(id), patch)),
    leave: (id, on) => written(change('POST', `${of(id)}/leave`, { on })),
    takeBackLeaving: (id) => written(change('POST', `${of(id)}/takeBackLeaving`, {})),
    merge: (from, into, leaving) => written(change('POST', `${of(from)}/merge`, given({ into, leaving }))),
    forget: (id, on) => written(change('POST', `${of(id)}/forget`, { on })),
    async remove(id) {
      const answer = await change('DELETE', of(id))
      const { revision, removed } = recordOf(answer)
      return (
        refusalIn(answer) ?? {
          revision: readable(textIn(revision), 'revision'),
          removed: listIn(removed, textIn),
        }
      )
    },
    async bringIn(people, removed = [], distinct = []) {
      const json = {
        people,
        ...(removed.length > 0 && { removed }),
        ...(distinct.length > 0 && { distinct }),
      }
      const { revision, changed } = recordOf((await asked('POST', '-brought', { json })).body)
      return { revision: readable(textIn(revision), 'revision'), changed: listIn(changed, textIn) }
    },
    async answerDistinct(one, other, on) {
      const answer = await change('PUT', pair(one, other), { on })
      const { revision, pair: answered } = recordOf(answer)
      return (
        refusalIn(answer) ?? {
          revision: readable(textIn(revision), 'revision'),
          pair: readable(distinctFrom(answered), 'pair'),
        }
      )
    },
    async takeBackDistinct(one, other) {
      const answer = await change('DELETE', pair(one, other))
      const { revision, taken } = recordOf(answer)
      return refusalIn(answer) ?? { revision: readable(textIn(revision), 'revision'), taken: taken === true }
    },
    async since(revision) {
      const { status, body } = await asked('GET', `?since=${encodeURIComponent(revision)}`, {
        accept: [404, 410],
      })
      return status === 200 ? readable(changesIn(body), 'changes') : undefined
    },
    recorder: (account) => recorders.get(account),
    here: () => said,
  }
}

function recorderIn(value: unknown): readonly [string, Recorder] | undefined {
  const { account, person, name } = recordOf(value)
  return typeof account === 'string'
    ? [account, given({ person: textIn(person), name: textIn(name) })]
    : undefined
}

function listingIn({ revision, people, removed, distinct }: JsonRecord): PeopleListing | undefined {
  if (typeof revision !== 'string' || !Array.isArray(people)) return undefined
  return {
    revision,
    people: listIn(people, personFrom),
    removed: listIn(removed, textIn),
    distinct: listIn(distinct, distinctFrom),
  }
}

function changesIn(body: unknown): PeopleChanges | undefined {
  const { revision, changed, removed, distinct } = recordOf(body)
  const read = listingIn({ revision, people: changed, removed, distinct })
  return (
    read && {
      revision: read.revision,
      changed: read.people,
      removed: read.removed,
      ...(distinct !== undefined && { distinct: read.distinct }),
    }
  )
}
