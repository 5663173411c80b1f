/** Names the conversation that a request belongs to, where each of its frames is a request of its own. */
export const CONNECTION_HEADER = 'x-tolmar-connection'
/** The generation that a client speaks, in decimal. */
export const GENERATION_HEADER = 'x-tolmar-generation'

/** The sign-in of a browser, which keeps it from the page. */
export const SESSION_COOKIE = 'tolmar_session'
/** The same sign-in where the desktop sends it along. */
export const SESSION_HEADER = 'x-tolmar-session'

export const ROUTES = {
  events: '/api/events',
  hello: '/api/hello',
  ping: '/api/ping',
  stats: '/api/stats',
  stream: '/api/stream',
  subscribe: '/api/subscribe',
} as const

export const AUTH_ROUTES = {
  desktopComplete: '/auth/desktop-complete',
  login: '/auth/login',
  logout: '/auth/logout',
  me: '/auth/me',
} as const

export const stepsRoute = (scope: string): string => `/api/scopes/${inAddress(scope)}/steps`

export const presenceRoute = (scope: string): string => `/api/scopes/${inAddress(scope)}/presence`

/** Where a browser signs in; the server then leads it back to a place on its own origin. */
export const signInRoute = (returnTo: string): string =>
  `${AUTH_ROUTES.login}?returnTo=${encodeURIComponent(returnTo)}`

/** A scope's path keeps its slashes; that of the organisation is empty. */
const inAddress = (scope: string) => scope.split('/').map(encodeURIComponent).join('/')
