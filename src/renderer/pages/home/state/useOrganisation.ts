import { useMemo } from 'react'

import type { HomeActs } from '#renderer/shell/parts/shellParts.ts'
import { useLatest } from '#renderer/shell/places/useLatest.ts'

import { type HomeDialogs, useHomeDialogs } from '../dialogs/useHomeDialogs.ts'
import { applySettings, type SettingsGiven } from './applySettings.ts'
import { type HomeViews, useHomeViews } from './useHomeViews.ts'

type Given = SettingsGiven &
  Omit<Parameters<typeof useHomeDialogs>[0], 'scopes'> &
  Omit<Parameters<typeof useHomeViews>[0], 'scopes'>

/** What the home of the organisation or of a scope asks and does, for as long as the source is open. */
export interface OrganisationHome {
  readonly dialogs: HomeDialogs
  readonly views: HomeViews
  readonly applySettings: NonNullable<HomeActs['applySettings']>
}

export function useOrganisation(given: Given): OrganisationHome {
  const { scopes } = given.repositories
  const latest = useLatest(given)
  const apply = useMemo(() => {
    let before: Promise<unknown> = Promise.resolve()
    // In turn, so that a field sent just before a move still finds the scope.
    return (...asked: Parameters<OrganisationHome['applySettings']>) => {
      const now = before.then(() => applySettings(latest.current, ...asked))
      before = now
      return now
    }
  }, [latest])
  return {
    dialogs: useHomeDialogs({ ...given, scopes }),
    views: useHomeViews({ ...given, scopes }),
    applySettings: apply,
  }
}
