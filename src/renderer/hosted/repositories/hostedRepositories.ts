import type { Repositories } from '#renderer/model/repositories/repositories.ts'

import { type KeptCopy, keptCopy } from '../copy/keptCopy.ts'
import { hostedHistory } from './hostedHistory.ts'
import { hostedImages } from './hostedImages.ts'
import { hostedIndex } from './hostedIndex.ts'
import { type HostedPeople, hostedPeople } from './hostedPeople.ts'
import { type HostedScopes, hostedScopes, type HostedScopesSettings } from './hostedScopes.ts'
import { hostedSettings } from './hostedSettings.ts'

export interface HostedRepositoriesSettings extends Omit<HostedScopesSettings, 'kept'> {
  /** Shared by all openings of the server; without it the reads of this one are kept. */
  readonly kept?: KeptCopy
  /** The word for an address that a person may not know. */
  elsewhere(): string
}

export interface HostedRepositories extends Repositories {
  readonly scopes: HostedScopes
  readonly people: HostedPeople
  /** Asks whether what is held still stands. It never fails. */
  recheckAfterWelcome(): Promise<void>
}

/** The work on a server, read from what the page holds of it wherever the live connection vouches for that. */
export function hostedRepositories({
  kept = keptCopy(),
  elsewhere,
  ...settings
}: HostedRepositoriesSettings): HostedRepositories {
  const { connection } = settings
  const scopes = hostedScopes({ ...settings, kept })
  const index = hostedIndex({ connection, kept })
  return {
    scopes,
    index,
    history: hostedHistory(connection, elsewhere),
    images: hostedImages(connection, scopes),
    settings: hostedSettings(connection),
    people: hostedPeople(connection),
    async recheckAfterWelcome() {
      await Promise.all([scopes.recheckTree(), index.recheck()])
    },
  }
}
