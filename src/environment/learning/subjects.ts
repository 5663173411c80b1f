import { nodesOf, readScopes, type ScopeSnapshot } from '#renderer/model/repositories/readScopes.ts'
import type { ScopeRepository } from '#renderer/model/repositories/repositories.ts'
import { recordOf } from '#shared/files/jsonRecord.ts'
import type { HostedPerson } from '#shared/protocol/frames.ts'
import { mayWriteAt } from '#shared/protocol/grants.ts'
import type { Subject } from '#shared/protocol/progressAnswer.ts'
import { listIn, textIn } from '#shared/protocol/readFields.ts'

type Found = Record<string, Subject>

/** What the openings of the learning paths name for this person: the first of each kind, their own scopes first. */
export async function subjectsOf(scopes: ScopeRepository, person: HostedPerson): Promise<Found> {
  const { root } = await scopes.tree()
  const below = nodesOf(root).filter(({ address }) => address !== '')
  const own = below.filter(({ address }) => mayWriteAt(person, address))
  const others = below.filter((node) => !own.includes(node))
  const read = await readScopes(
    scopes,
    [...own, ...others].map(({ address }) => address),
  )
  const found: Found = {}
  for (const scope of read) if (scope) Object.assign(found, { ...subjectsIn(scope, person), ...found })
  return found
}

function subjectsIn({ path: scope, model }: ScopeSnapshot, person: HostedPerson): Found {
  const { diagrams, elements } = model
  const board = diagrams.find(({ kind }) => kind === 'layer7')
  const technology = diagrams.find(({ kind }) => kind === 'technology')
  const application = elements.find(({ kind }) => kind === 'application')
  const drawn = listIn(recordOf(board).nodes, (node) => textIn(recordOf(node).elementId))
  const isDrawn = application !== undefined && drawn.includes(application.id)
  const mine = mayWriteAt(person, scope)
  return {
    ...(mine && { yours: { scope } }),
    ...(board && { landscape: { scope, view: board.id } }),
    ...(board && mine && { board: { scope, view: board.id } }),
    ...(technology && { technologyLandscape: { scope, view: technology.id } }),
    ...(application && mine && { ownApplication: { scope, id: application.id } }),
    ...(application &&
      isDrawn &&
      mine && { drawnApplication: { scope, view: board!.id, id: application.id } }),
  }
}
