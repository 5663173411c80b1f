import { useMemo } from 'react'

import type { HomeActs } from '#renderer/shell/parts/shellParts.ts'
import { useLatest } from '#renderer/shell/places/useLatest.ts'

import { type HomeDialogs, useHomeDialogs } from '../dialogs/useHomeDialogs.ts'
import { applySettings, type SettingsGiven } from './applySettings.ts'
import { type HomeSteps, useHomeSteps } from './useHomeSteps.ts'
import { type HomeViews, useHomeViews } from './useHomeViews.ts'

type Given = Omit<SettingsGiven, 'keep'> &
  Parameters<typeof useHomeDialogs>[0] &
  Omit<Parameters<typeof useHomeViews>[0], 'scopes'>

/** What the home of the organisation or of a scope asks and does, for as long as the source is open. */
export interface OrganisationHome {
  readonly dialogs: HomeDialogs
  readonly views: HomeViews
  readonly undo?: HomeSteps['undo']
  readonly applySettings: NonNullable<HomeActs['applySettings']>
  readonly keepStep: HomeSteps['keep']
}

export function useOrganisation(given: Given): OrganisationHome {
  const all = { ...given, scopes: given.repositories.scopes }
  const steps = useHomeSteps(all)
  const { keep, undo } = steps
  const latest = useLatest({ ...given, keep })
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
    dialogs: useHomeDialogs(all),
    views: useHomeViews(all, steps),
    applySettings: apply,
    keepStep: keep,
    ...(undo && { undo }),
  }
}
