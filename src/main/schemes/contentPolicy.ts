import type { Log } from '../log/hostLog.ts'
import { type NamedOrigin, type PageOrigins, pageOrigins } from './pageOrigin.ts'

/** The draw.io editor may do what its own files need, and nothing with the page around it. */
export const DRAWING_POLICY = [
  "default-src 'self'",
  "script-src 'self'",
  "style-src 'self' 'unsafe-inline'",
  "img-src 'self' data: blob:",
  "font-src 'self' data:",
  "connect-src 'self'",
  "worker-src 'self' blob:",
  "object-src 'none'",
  "base-uri 'none'",
  "form-action 'none'",
  'frame-ancestors app://local',
].join('; ')

/**
 * Made anew for every answer: a page that is loaded again reaches an origin named in the meantime. A page asks for more
 * than a hundred files, so the log hears of the origins only when they have changed.
 */
export function policyForDocument(log: Log): (named: readonly NamedOrigin[]) => string {
  let logged = ''
  return (named) => {
    const origins = pageOrigins(named)
    const now = JSON.stringify(named)
    if (now !== logged && named.length > 0) {
      log('main', `csp: ${origins.data.length} origins, ${origins.pictures.length} for pictures`)
      for (const origin of origins.refused) log('main', `csp: refused origin ${origin}`)
    }
    logged = now
    return contentSecurityPolicy(origins)
  }
}

function contentSecurityPolicy({ data, pictures }: PageOrigins): string {
  return [
    "default-src 'self'",
    "script-src 'self' 'wasm-unsafe-eval'",
    "style-src 'self' 'unsafe-inline'",
    ["img-src 'self' data: blob:", ...pictures].join(' '),
    "font-src 'self' data:",
    ["connect-src 'self' data: blob:", ...data].join(' '),
    "worker-src 'self' blob:",
    'frame-src drawing://local',
    "object-src 'none'",
    "base-uri 'none'",
    "form-action 'none'",
  ].join('; ')
}
