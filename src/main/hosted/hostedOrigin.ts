import { isPageOrigin } from '../schemes/pageOrigin.ts'

/** Keeps what its windows of hosted servers store apart from the pages, and across runs. */
export const PARTITION = 'persist:tolmar-hosted-auth'
export const SESSION_COOKIE = 'tolmar_session'
export const SESSION_HEADER = 'X-Tolmar-Session'

/** The origin of a web address that pages could be allowed to reach. */
export function anOrigin(address: unknown): string | undefined {
  if (typeof address !== 'string' || !isWebAddress(address)) return undefined
  const { origin } = new URL(address)
  return isPageOrigin(origin) ? origin : undefined
}

export const isWebAddress = (address: string): boolean =>
  URL.canParse(address) && /^https?:$/.test(new URL(address).protocol)
