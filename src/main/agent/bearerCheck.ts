import { timingSafeEqual } from 'node:crypto'

/** Whether an Authorization header carries the token. How long that takes tells nothing about the token. */
export function authorised(header: string | undefined, token: string): boolean {
  const offered = /^bearer\s+(.+)$/is.exec(header?.trim() ?? '')?.[1]
  if (offered === undefined) return false
  const [given, expected] = [Buffer.from(offered), Buffer.from(token)]
  return given.length === expected.length && timingSafeEqual(given, expected)
}
