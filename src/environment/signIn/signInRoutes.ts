import { AUTH_ROUTES, SESSION_COOKIE } from '#shared/protocol/routes.ts'

import { forPerson, type RouteTable } from '../requests/routeTable.ts'
import { escaped, serverPage } from './serverPage.ts'
import type { Sessions } from './sessions.ts'

/** Signs people in without a password: whoever reaches a server under development may be anybody on it. */
export function signInRoutes(sessions: Sessions): RouteTable {
  return {
    [`GET ${AUTH_ROUTES.login}`]: () =>
      serverPage(`<form method="post">${sessions.people.map(buttonOf).join('')}</form>`),

    [`POST ${AUTH_ROUTES.login}`]: async ({ request, query }) => {
      const name = new URLSearchParams(await request.text()).get('as') ?? ''
      const secret = sessions.signIn(name)
      if (secret === undefined) return new Response('nobody of that name', { status: 400 })
      return leadingTo(wayBack(query.get('returnTo'), request.headers.get('host')), secret)
    },

    [`POST ${AUTH_ROUTES.logout}`]: ({ request }) => {
      sessions.signOut(Object.fromEntries(request.headers))
      return new Response(null, { headers: { 'set-cookie': `${SESSION_COOKIE}=; Path=/; Max-Age=0` } })
    },

    [`GET ${AUTH_ROUTES.me}`]: forPerson(({ person }) =>
      Response.json({ ...person, readOnly: person.role === 'viewer' }),
    ),

    [`GET ${AUTH_ROUTES.desktopComplete}`]: () => serverPage('<p>You are signed in.</p>'),
  }
}

const leadingTo = (location: string, secret: string) =>
  new Response(null, {
    status: 303,
    headers: { location, 'set-cookie': `${SESSION_COOKIE}=${secret}; Path=/; HttpOnly; SameSite=Lax` },
  })

/** A place on this very server, whatever the address asks for. */
function wayBack(to: string | null, host: string | null): string {
  const here = `http://${host ?? 'server'}`
  if (to === null || !URL.canParse(to, here)) return '/'
  const url = new URL(to, here)
  return url.host === new URL(here).host ? `${here}${url.pathname}${url.search}` : '/'
}

const buttonOf = ({ name, role }: Sessions['people'][number]) =>
  `<p><button name="as" value="${escaped(name)}">${escaped(name)} (${role})</button></p>`
