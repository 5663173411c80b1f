import { isSecure } from './releaseFeed.ts'

/** Where a release build gets its successors. */
export interface Feed {
  readonly url: string
  /** Where a person finds the builds. */
  readonly page: string
  /** The publisher's public key (PEM), which every announcement is signed with. */
  readonly key: string
}

let registered: Feed | undefined
let isClosed = false

/** Called by a build as the host's script loads. A mistake in it fails there and then. */
export function registerUpdateFeed(feed: Feed): void {
  if (registered) throw new Error('An update feed is registered already.')
  if (isClosed) throw new Error('Updates have started already.')
  for (const address of [feed.url, feed.page]) {
    if (!isSecure(address)) throw new Error(`An update feed needs a secure address: ${address}`)
  }
  registered = feed
}

/** The build's feed, if it has one; none can be registered after this. */
export function settledFeed(): Feed | undefined {
  isClosed = true
  return registered
}
