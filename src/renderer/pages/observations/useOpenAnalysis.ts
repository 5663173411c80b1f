import { useCallback, useMemo } from 'react'

import { useStrings } from '#renderer/kit/language/useStrings.ts'
import type { IndexedAnalysis } from '#renderer/model/repositories/analysisIndex.ts'
import { useScopeNames } from '#renderer/records/scopeFields/useScopeNames.ts'
import { useWritesAcross } from '#renderer/session/acrossScopes/writesAcross.ts'
import { useScopeSession } from '#renderer/session/useScopeSession.ts'
import { usePlace } from '#renderer/shell/frame/usePlace.ts'
import { useParts } from '#renderer/shell/parts/useParts.ts'

import { type ChangeWork, commitBelow, commitWork } from './commitWork.ts'
import { tellingBelow } from './forms/changeBelow.ts'
import { recordNames } from './readers/recordNames.ts'

/** The analysis of the open scope with those of all others: what its records are called, and how they change. */
export function useOpenAnalysis() {
  const { t } = useStrings()
  const { scope: here } = usePlace()
  const { model, dispatch, indexed, mayChange, readOnly } = useScopeSession()
  const { writeIn } = useWritesAcross()
  const nameOfScope = useScopeNames()
  const { services, tree } = useParts()
  const { notify } = services.toasts
  const { index } = tree

  const work = useMemo((): IndexedAnalysis => {
    const { observations = [], causes = [], solutions = [], experiments = [] } = model
    return { scope: here, observations, causes, solutions, experiments }
  }, [model, here])
  const below = useMemo(() => index.analysisBelow(here), [index, here])

  const commit = useCallback(
    (change: ChangeWork) =>
      commitWork({ dispatch, indexed, mayChange }, change, (key) => notify(t(key), 'error')),
    [dispatch, indexed, mayChange, notify, t],
  )
  const changeBelow = useMemo(
    () => (readOnly ? undefined : tellingBelow(commitBelow(writeIn), { notify, nameOfScope, t })),
    [readOnly, writeIn, notify, nameOfScope, t],
  )
  const analyses = useMemo(
    () => [work, ...index.analyses().filter(({ scope }) => scope !== here)],
    [work, index, here],
  )
  const nameOf = useMemo(() => {
    const { decisions = [], transitions: plans = [] } = model
    return recordNames({ here, analyses, decisions, plans, nameOfScope })
  }, [model, analyses, here, nameOfScope])

  return { work, below, analyses, nameOf, commit, changeBelow }
}
