import type { PageLocation } from '#renderer/shell/sources/sourceProvider.ts'

import { rememberedServer } from '../connect/knownServers.ts'
import { servedEnvironment } from '../connect/servedPage.ts'
import type { ServerToOpen } from './openOverServer.ts'

export type HostedOpening = ServerToOpen | { readonly bus: string }

const DEFAULT_BUS = 'local-bus'

/**
 * What a page opens by itself: the server that it came from, or the one that the person chose before. One that only a
 * link names is proposed to them and no more.
 */
export function openingFrom({ search }: PageLocation): HostedOpening | undefined {
  const server = servedEnvironment() ?? rememberedServer()
  if (server !== undefined) return { server }
  const bus = new URLSearchParams(search).get('bus')
  return bus === null ? undefined : { bus: bus || DEFAULT_BUS }
}
