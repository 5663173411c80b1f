import { browserStorage } from '#renderer/host/browserStorage.ts'
import type { DesktopHosted } from '#renderer/host/desktopHosted.ts'

import { typedAddress } from './typedAddress.ts'

const REMEMBERED = 'tolmar.hosted.server'

/** The server that this page opens by itself at its next start. */
export function rememberedServer(): string | undefined {
  const kept = attempt(() => browserStorage()?.getItem(REMEMBERED))
  return kept ? typedAddress(kept) : undefined
}

/** Not to remember it costs one more press at the next start, and nothing else. */
export function rememberServer(origin: string): void {
  attempt(() => browserStorage()?.setItem(REMEMBERED, origin))
}

/** The host keeps its sign-in, and lists it still. */
export function forgetServer(host: Pick<DesktopHosted, 'server'> | undefined): void {
  attempt(() => browserStorage()?.removeItem(REMEMBERED))
  host?.server({ forget: true }).catch(() => {})
}

/** The servers used on this computer, the newest first; none in a browser tab. */
export async function recentServers(
  host: Pick<DesktopHosted, 'server'> | undefined,
): Promise<{ readonly remembered?: string | undefined; readonly recent: readonly string[] }> {
  const known = await host?.server().catch(() => undefined)
  return { remembered: known?.origin, recent: known?.recent ?? [] }
}

/** Takes a server off the list and signs out of it on this computer. Answers those that are left; nothing if it failed. */
export async function dropServer(
  origin: string,
  host: Pick<DesktopHosted, 'server'>,
): Promise<readonly string[] | undefined> {
  const known = await host.server({ drop: origin }).catch(() => undefined)
  if (known && rememberedServer() === origin) attempt(() => browserStorage()?.removeItem(REMEMBERED))
  return known?.recent
}

/** The host remembers the server. False where this page may reach it only once it is loaded again. */
export async function reachesFromHere(origin: string, host: Pick<DesktopHosted, 'server'>): Promise<boolean> {
  const known = await host.server({ origin }).catch(() => undefined)
  return known?.reachable === true
}

function attempt<Answer>(work: () => Answer): Answer | undefined {
  try {
    return work()
  } catch {
    return undefined
  }
}
