import type { HostedPerson } from '#shared/protocol/frames.ts'

/**
 * What is answered, by method and path: "GET /api/scope/:id" takes one part of a path there, and ":scope..." any
 * number of them.
 */
export type RouteTable = Readonly<Record<string, Route>>

/** Without an answer the connection ends, as when a network fails. */
export type Route = (asked: Asked) => Response | undefined | Promise<Response | undefined>

export interface Asked {
  readonly request: Request
  readonly query: URLSearchParams
  /** What the path holds in the places of the route, in their order. */
  readonly parts: readonly string[]
  readonly person: HostedPerson | undefined
}

/** A route that answers only those who are signed in. */
export function forPerson(
  answer: (asked: Asked & { readonly person: HostedPerson }) => ReturnType<Route>,
): Route {
  return (asked) =>
    asked.person ? answer({ ...asked, person: asked.person }) : new Response(null, { status: 401 })
}

export type FindRoute = (
  method: string,
  path: string,
) => { readonly route: Route; readonly parts: readonly string[] } | undefined

export function findRouteIn(table: RouteTable): FindRoute {
  const rows = Object.entries(table).map(([name, route]) => {
    const [method, path = ''] = name.split(' ')
    const pattern = path.replace(/:\w+(\.{3})?/g, (_, many) => (many ? '(.*)' : '([^/]*)'))
    return { method, pattern: new RegExp(`^${pattern}$`), route }
  })
  return (method, path) => {
    for (const row of rows) {
      const found = row.method === method && row.pattern.exec(path)
      if (found) return { route: row.route, parts: found.slice(1).map(decodeURIComponent) }
    }
    return undefined
  }
}
