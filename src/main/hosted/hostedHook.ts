import { join } from 'node:path'

import type { RememberedServers as ServersAnswer } from '#bridge/channels/hosted.ts'
import type { Runtime } from '#desktop/runtime.ts'
import { recordOf } from '#shared/files/jsonRecord.ts'

import type { NamedOrigin } from '../schemes/pageOrigin.ts'
import type { DesktopHook, HookOffer } from '../start/desktopHooks.ts'
import { accountPage, AccountWindow } from './accountWindow.ts'
import { greet, offeredHeaders } from './greeting.ts'
import { HostedIdentity } from './hostedIdentity.ts'
import { anOrigin } from './hostedOrigin.ts'
import { RememberedServers, type Servers } from './rememberedServers.ts'
import { secretStore } from './secretStore.ts'
import { signInAt } from './signInWindow.ts'
import { StepQueues } from './stepQueues.ts'

export interface HostedHost {
  readonly runtime: Pick<Runtime, 'offerHeaders' | 'open' | 'partition'>
  readonly userData: string
  readonly development: boolean
  readonly ground: () => string
  readonly openAddress: (address: string) => unknown
  readonly now?: () => number
}

/** Lets pages work with a server that a team shares, without ever holding the person's session themselves. */
export function hostedHook(host: HostedHost): DesktopHook {
  let identity: HostedIdentity | undefined
  let inPolicy: readonly NamedOrigin[] = []
  return {
    id: 'hosted',
    origins() {
      const origin = identity?.connected
      // Asked whenever a page is served: this is what the page may reach from then on.
      inPolicy = origin === undefined ? [] : [{ origin }, { origin: origin.replace(/^http/, 'ws') }]
      return inPolicy
    },
    registerChannels(offer) {
      const secrets = secretStore(host.userData, offer.secrets)
      identity = new HostedIdentity({ runtime: host.runtime, secrets, now: host.now ?? Date.now })
      answerPages(host, offer, identity, (origin) => inPolicy.some((each) => each.origin === origin))
    },
  }
}

function answerPages(
  host: HostedHost,
  { onPageRequest }: HookOffer,
  identity: HostedIdentity,
  isReachable: (origin: string) => boolean,
) {
  const folder = join(host.userData, 'hosted')
  const [servers, queues, account] = [
    new RememberedServers(folder),
    new StepQueues(folder),
    new AccountWindow(host),
  ]

  onPageRequest('hook:hosted:signIn', async (_, address, options) => {
    const origin = anOrigin(address)
    if (origin === undefined) return false
    const session = await signInAt(host, origin, recordOf(options).fresh === true)
    if (session !== undefined) await identity.signedIn(origin, session)
    return session !== undefined
  })
  onPageRequest('hook:hosted:signOut', async (_, address, options) => {
    const origin = anOrigin(address)
    if (origin !== undefined)
      await (recordOf(options).refused === true ? identity.refused(origin) : identity.signOut(origin))
    return true as const
  })
  onPageRequest('hook:hosted:hello', async (_, to) => {
    const { origin: address, headers } = recordOf(to)
    const origin = anOrigin(address)
    if (origin === undefined) return { refused: 'notAnAddress' }
    return greet(origin, offeredHeaders(headers, host.development), await identity.sessionAt(origin))
  })
  onPageRequest('hook:hosted:openPage', async (from, page) => {
    const origin = identity.connected
    const address = accountPage(recordOf(page).url, origin)
    if (origin === undefined || address === undefined) return false
    const session = await identity.sessionAt(origin)
    if (session === undefined) return false
    await account.open({ address, origin, session, from })
    return true
  })
  onPageRequest('hook:hosted:server', async (_, change) => {
    const { origin: address, drop, forget } = recordOf(change)
    if (forget === true) return stateOf(await servers.forget())
    if (typeof drop === 'string') {
      const known = await servers.read()
      if (known.origin === drop || known.recent.includes(drop)) await identity.signOut(drop)
      return stateOf(await servers.drop(drop))
    }
    const origin = anOrigin(address)
    if (origin === undefined) return stateOf(await servers.read())
    const remembered = await servers.remember(origin)
    const state = stateOf(remembered)
    await identity.connectTo(origin)
    return state
  })
  onPageRequest('hook:hosted:queue', async (_, of) => {
    const { key, steps } = recordOf(of)
    if (steps === undefined) return { steps: await queues.read(key) }
    await queues.write(key, steps)
    return { steps }
  })

  const remembered = anOrigin(servers.atStart().origin)
  if (remembered !== undefined) identity.connectTo(remembered).catch(() => {})

  function stateOf(now: Servers): ServersAnswer {
    return { ...now, reachable: now.origin !== undefined && isReachable(now.origin) }
  }
}
