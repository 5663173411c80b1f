import { ROOT_SCOPE } from '#renderer/model/kinds/scopePaths.ts'
import type { Repositories } from '#renderer/model/repositories/repositories.ts'
import type { HostedPerson } from '#shared/protocol/frames.ts'
import { mayWriteAt } from '#shared/protocol/grants.ts'

import { mayChangeShared, sees } from '../organisation/practiceScopes.ts'
import { type Asked, forPerson, type Route } from '../requests/routeTable.ts'

type Answering = (repositories: Repositories, asked: Asked) => Promise<Response>

/** Makes routes that work as whoever asks. */
export interface RouteMaker {
  reads(answer: Answering): Route
  /** Refuses those who may only read. */
  writes(answer: Answering, refusal?: () => Response): Route
}

/** Where a route names a scope, the rights there count. */
export function routesOver(
  repositoriesFor: (person: HostedPerson) => Repositories,
  addressOf: (scope: string) => string | undefined,
): RouteMaker {
  const mayWrite = ({ parts: [scope = ''], query, person }: Asked) => {
    if (!person) return false
    if (query.get('of') === 'organisation') return mayWriteAt(person, ROOT_SCOPE)
    const address = addressOf(query.get('scope') ?? scope)
    return address === undefined ? mayChangeShared(person) : mayWriteAt(person, address)
  }
  const reads = (answer: Answering) =>
    forPerson(async (asked) => {
      const scope = asked.parts[0] ?? asked.query.get('scope') ?? ''
      const isHidden = !sees(asked.person, addressOf(scope) ?? '')
      return isHidden ? found(undefined) : answer(repositoriesFor(asked.person), asked)
    })
  return {
    reads,
    writes: (answer, refusal = () => Response.json({ refused: 'shell.scopeReadOnly' })) =>
      reads((repositories, asked) =>
        mayWrite(asked) ? answer(repositories, asked) : Promise.resolve(refusal()),
      ),
  }
}

/** What a client says in JSON. The repositories refuse what cannot be, and this server answers its own machine only. */
export const said = async <Said>(request: Request): Promise<Said> => (await request.json()) as Said

const GONE: readonly unknown[] = ['people.unknown', 'shell.scopeGone']

/** Says by the status that there is nothing of the kind. */
export function found(answer: object | undefined): Response {
  const isThere = answer !== undefined && !('refused' in answer && GONE.includes(answer.refused))
  return isThere ? Response.json(answer) : new Response(null, { status: 404 })
}

/** Sends an answer only to those who do not hold it at this revision. */
export function conditional(request: Request, revision: string, answer: object): Response {
  const etag = JSON.stringify(revision)
  const isHeld = request.headers.get('if-none-match') === etag
  return isHeld
    ? new Response(null, { status: 304, headers: { etag } })
    : Response.json(answer, { headers: { etag } })
}

/** What changed since a revision, or that this can no longer be told. */
export function changes(answer: object | undefined, refused: string): Response {
  return answer ? Response.json(answer) : Response.json({ refused }, { status: 410 })
}
