import type { UpdateChannel } from '#bridge/channels/settings.ts'

import { bytesWithin } from '../files/bytesWithin.ts'
import { type Machine, readNewestRelease, readRelease, type Release } from './releaseFeed.ts'
import { updateLog } from './updateLog.ts'

const REQUEST_TIMEOUT_MS = 15_000
const MOST_BYTES = 16 * 1024 * 1024

/** Asks the release page for the newest build of a channel; nothing where it cannot be had. */
export const latestRelease =
  (
    page: string,
    { name, version }: { readonly name: string; readonly version: string },
    machine: Machine,
    ask: typeof fetch,
  ) =>
  async (channel: UpdateChannel): Promise<Release | undefined> => {
    const isBeta = channel === 'beta'
    try {
      const answer = await ask(page + (isBeta ? '?per_page=10' : '/latest'), {
        headers: { Accept: 'application/json', 'User-Agent': `${name}/${version}` },
        signal: AbortSignal.timeout(REQUEST_TIMEOUT_MS),
      })
      if (!answer.ok) {
        updateLog(`release check returned ${answer.status}`)
        return undefined
      }
      const said: unknown = JSON.parse((await bytesWithin(answer, MOST_BYTES)).toString())
      return isBeta ? readNewestRelease(said, machine) : readRelease(said, machine)
    } catch (cause) {
      updateLog(`release check failed: ${String(cause)}`)
      return undefined
    }
  }
