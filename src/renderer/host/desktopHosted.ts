import type { HostedRequests } from '#bridge/channels/hosted.ts'

import { bridge } from './bridge.ts'

/** What the host does for a page that works with a hosted server. */
export type DesktopHosted = HostedRequests

/** Nothing in a browser tab. */
export function desktopHosted(): DesktopHosted | undefined {
  const invoke = bridge()?.invokeHook
  if (!invoke) return undefined
  const asking = <Request extends keyof HostedRequests>(channel: `hook:hosted:${Request}`) =>
    ((...args: readonly unknown[]) => invoke(channel, ...args)) as HostedRequests[Request]
  return {
    hello: asking('hook:hosted:hello'),
    openPage: asking('hook:hosted:openPage'),
    queue: asking('hook:hosted:queue'),
    server: asking('hook:hosted:server'),
    signIn: asking('hook:hosted:signIn'),
    signOut: asking('hook:hosted:signOut'),
  }
}
