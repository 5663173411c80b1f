import type { MessageBox } from '#desktop/runtime.ts'
import { recordOf } from '#shared/files/jsonRecord.ts'
import { PRODUCT_ADDRESSES } from '#shared/productAddresses.ts'

import { onPageRequest } from '../requests/onPageRequest.ts'
import type { Installation } from './installation.ts'
import { feedInstaller } from './installer.ts'
import { latestRelease } from './latestRelease.ts'
import { settledFeed } from './updateFeed.ts'
import { Updates } from './updates.ts'
import { KeptUpdateSettings } from './updateSettings.ts'

interface Application {
  readonly name: string
  readonly version: string
  readonly userData: string
  readonly installation: Installation
  readonly env: Environment
  message(box: MessageBox): Promise<number>
  openAddress(address: string): Promise<unknown>
  restart(): void
}

type Environment = Readonly<Record<string, string | undefined>>

export interface StartedUpdates {
  readonly updates: Updates
  /** Whether a person can ask for new builds: there is a place to ask, and nothing forbids it. */
  readonly isOffered: boolean
  /** Looks for new builds from now on, in installed copies only. To be called once there is a window to offer them in. */
  begin(): void
}

/** Lets pages read and change the person's choices, and looks for new builds once that is begun. */
export function startUpdates(application: Application): StartedUpdates {
  const { userData, installation, env } = application
  const { appImage } = installation
  const machine = { platform: installation.platform, arch: process.arch }
  const feed = settledFeed()
  const { releases } = PRODUCT_ADDRESSES
  const settings = new KeptUpdateSettings(userData)
  const updates = new Updates({
    ...application,
    settings,
    source: feed
      ? { feed, installer: feedInstaller(feed, { userData, machine, appImage, ask: fetch }) }
      : releases === undefined
        ? async () => undefined
        : latestRelease(releases, application, machine, fetch),
  })
  const hasSource = feed !== undefined || releases !== undefined
  const isOffered = hasSource && !env.TOLMAR_NO_UPDATE
  answerUpdateSettings(updates, settings, { isOffered, hasSource })
  return {
    updates,
    isOffered,
    begin() {
      if (isOffered && (installation.packaged || env.TOLMAR_UPDATE_CHECK)) void updates.start()
    },
  }
}

function answerUpdateSettings(
  updates: Updates,
  settings: KeptUpdateSettings,
  { isOffered, hasSource }: { readonly isOffered: boolean; readonly hasSource: boolean },
) {
  const read = async () => ({ ...(await settings.read()), ...(!isOffered && { checkAutomatically: false }) })

  onPageRequest('settings:readUpdates', async () => (hasSource ? read() : undefined))
  onPageRequest('settings:writeUpdates', (_, patch) => {
    if (!isOffered) return read()
    const { checkAutomatically, channel } = recordOf(patch)
    return updates.changeSettings({
      ...(typeof checkAutomatically === 'boolean' && { checkAutomatically }),
      ...((channel === 'beta' || channel === 'stable') && { channel }),
    })
  })
}
