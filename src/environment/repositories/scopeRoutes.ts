import { commandFromWire } from '#renderer/model/allCommands/wireCommand.ts'
import { ancestorScopes } from '#renderer/model/kinds/scopePaths.ts'
import { nodesOf } from '#renderer/model/repositories/readScopes.ts'
import type { ScopeRepository, ScopeState } from '#renderer/model/repositories/repositories.ts'
import type { NewScope, ScopeWork } from '#renderer/model/repositories/scopeWork.ts'

import type { RouteTable } from '../requests/routeTable.ts'
import { conditional, found, type RouteMaker, said } from './repositoryRoute.ts'

/** The tree, and scopes as they are read and written. */
export function scopeRoutes({ reads, writes }: RouteMaker): RouteTable {
  const land = writes(async ({ scopes }, { request }) => {
    const { work } = await said<{ readonly work: readonly ScopeWork[] }>(request)
    return Response.json(await scopes.apply(commandFromWire(work)))
  })

  return {
    'GET /api/tree': reads(async ({ scopes }, { request }) => {
      const tree = await scopes.tree()
      return conditional(request, tree.revision, tree)
    }),

    'GET /api/scope/:id': reads(async ({ scopes }, { parts: [id = ''], query }) => {
      const state = await scopes.state(id)
      if (!state) return found(undefined)
      const related = await statesAt(scopes, ancestorScopes(state.address))
      const [own] = unheld([state], query)
      return Response.json({ revision: state.revision, state: own, related: unheld(related, query) })
    }),

    'GET /api/scope/:id/owners': reads(async ({ scopes }, { parts: [id = ''], query }) => {
      const state = await scopes.state(id)
      const owners = new Set(state?.model.elements.flatMap(({ ref }) => ref ?? []))
      return Response.json({ owners: unheld(await statesAt(scopes, [...owners]), query) })
    }),

    'POST /api/apply': land,
    'POST /api/landing': land,

    'POST /api/scope': writes(async ({ scopes }, { request }) => {
      const { at, scope } = await said<{ readonly at: string; readonly scope: NewScope }>(request)
      return Response.json(await scopes.create(at, scope))
    }),

    'POST /api/scope/:id/move': writes(async ({ scopes }, { request, parts: [id = ''] }) => {
      const { to, expects } = await said<{ readonly to: string; readonly expects?: string }>(request)
      return found(await scopes.move(id, to, expects))
    }),

    'DELETE /api/scope/:id': writes(async ({ scopes }, { parts: [id = ''], query }) => {
      const leafOnly = query.get('leafOnly') === '1'
      return Response.json(await scopes.remove(id, query.get('expects') ?? undefined, { leafOnly }))
    }),
  }
}

async function statesAt(
  scopes: ScopeRepository,
  addresses: readonly string[],
): Promise<readonly ScopeState[]> {
  const nodes = nodesOf((await scopes.tree()).root).filter(({ address }) => addresses.includes(address))
  const states = await Promise.all(nodes.map(({ id }) => scopes.state(id)))
  return states.filter((state) => state !== undefined)
}

/** Those that the client does not name among what it holds. */
function unheld(states: readonly ScopeState[], query: URLSearchParams): readonly ScopeState[] {
  const held = query.get('held')?.split(',') ?? []
  return states.filter(({ id, revision }) => !held.includes(`${id}.${revision}`))
}
