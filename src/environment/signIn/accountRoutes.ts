import { forPerson, type Route, type RouteTable } from '../requests/routeTable.ts'
import { escaped, serverPage } from './serverPage.ts'
import type { Sessions } from './sessions.ts'

/** The server's own pages about people, as far as development needs them: they only show. */
export function accountRoutes({ people }: Pick<Sessions, 'people'>): RouteTable {
  const everybody: Route = forPerson(() => serverPage(people.map(lineOf).join('')))
  return {
    'GET /me': forPerson(({ person }) => serverPage(lineOf(person))),
    'GET /admin': everybody,
    'GET /admin/grants': everybody,
  }
}

function lineOf({ name, role, grants = [] }: Sessions['people'][number]): string {
  const rights = grants.map((grant) => `${grant.role} of ${grant.scope || 'the organisation'}`)
  return `<p>${escaped([name, ...(rights.length > 0 ? rights : [role])].join(', '))}</p>`
}
