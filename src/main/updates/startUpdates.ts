import type { MessageBox } from '#desktop/runtime.ts'
import { recordOf } from '#shared/files/jsonRecord.ts'

import { onPageRequest } from '../requests/onPageRequest.ts'
import type { Installation } from './installation.ts'
import { feedInstaller } from './installer.ts'
import { hasReleasePage, latestRelease } from './latestRelease.ts'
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
  quit(): void
}

type Environment = Readonly<Record<string, string | undefined>>

/** Whether this copy may look for updates at all. */
export const offersUpdateCheck = ({ TOLMAR_NO_UPDATE }: Environment): boolean => !TOLMAR_NO_UPDATE

/** Begins to look for new builds, in installed copies only, and lets pages read and change the person's choices. */
export function startUpdates(application: Application): Updates {
  const { userData, installation, env } = application
  const { appImage } = installation
  const machine = { platform: installation.platform, arch: process.arch }
  const feed = settledFeed()
  const settings = new KeptUpdateSettings(userData)
  const updates = new Updates({
    ...application,
    settings,
    source: feed
      ? { feed, installer: feedInstaller(feed, { userData, machine, appImage, ask: fetch }) }
      : latestRelease(application, machine, fetch),
  })
  const isOffered = offersUpdateCheck(env)
  answerUpdateSettings(updates, settings, { isOffered, hasSource: hasReleasePage || feed !== undefined })
  if (isOffered && (installation.packaged || env.TOLMAR_UPDATE_CHECK)) void updates.start()
  return updates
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
