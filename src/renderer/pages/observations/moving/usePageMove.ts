import { useState } from 'react'

import type { RecordAddress, ScopeAnalysis } from '#renderer/model/analysis/analysisWork.ts'
import { formatObservationNumber } from '#renderer/model/analysis/labels.ts'
import { type MovePlan, planMove, scopesForMove } from '#renderer/model/analysis/planMove.ts'
import { isAbout } from '#renderer/model/comments/commentable.ts'
import { scopeTrail } from '#renderer/model/scopes/scopeTrail.ts'
import type { IndexEntry } from '#renderer/model/treeIndex/indexEntry.ts'
import { useLanding } from '#renderer/shell/notKept/useLanding.ts'
import { useParts } from '#renderer/shell/parts/useParts.ts'

import { useEveryAnalysis } from '../merging/useEveryAnalysis.ts'
import { useLandPlan } from '../merging/useLandPlan.ts'
import { useReader } from '../readers/readerContext.ts'
import { MOVE_REFUSAL, moveBlocked } from './moveBlocked.ts'

export type Moving = ReturnType<typeof usePageMove>

/** Takes an observation of the open scope to another one. `arrived` hears where it is then. */
export function usePageMove(id: string, arrived: (at: RecordAddress) => void) {
  const { here, readOnly, nameOfScope, today, t } = useReader()
  const { writable, tree } = useParts()
  const scopes = useEveryAnalysis()
  const landPlan = useLandPlan()
  const { working, land } = useLanding()
  const [target, pick] = useState<string>()
  /** What was asked for, while it lands: by then the observation has left. */
  const [pressed, press] = useState<MovePlan>()

  const from = { scope: here, id }
  const planOver = (read: readonly ScopeAnalysis[], to: string, date: string) =>
    planMove({ from, to, date, scopes: read, holds: (element) => isKnownIn(to, tree.index.lookup(element)) })
  const pathsTo = (to: string) => {
    const paths = scopesForMove(from, to, scopes)
    return scopes.map(({ scope }) => scope).filter((path) => paths.includes(path))
  }
  const planned = (to: string) => {
    const paths = pathsTo(to)
    return planOver(
      scopes.filter(({ scope }) => paths.includes(scope)),
      to,
      '',
    )
  }
  const plan = (working ? pressed : undefined) ?? (target === undefined ? undefined : planned(target))
  const scopeName = (path: string) => scopeTrail(path, nameOfScope) || nameOfScope(path)

  return {
    observation: scopes[0]?.observations.find((each) => each.id === id),
    comments: scopes[0]?.comments?.filter((each) => isAbout(each, { kind: 'observation', id })).length ?? 0,
    /** The scopes that it may go to, the nearest first. */
    targets: scopes.slice(1).map(({ scope }) => scope),
    target,
    pick,
    plan,
    /** What explains it now, wherever it goes. */
    cut: (plan ?? planned(here)).cut,
    scopeName,
    working,
    blocked: moveBlocked({
      plan,
      scopes: target === undefined ? [] : [here, target],
      readOnly,
      writable,
      scopeName,
      t,
    }),
    run() {
      if (target === undefined || !plan?.ok) return
      press(plan)
      const label = formatObservationNumber(plan.number)
      land(
        () =>
          landPlan({
            paths: pathsTo(target),
            plan: (read) => planOver(read, target, today),
            refusals: MOVE_REFUSAL,
            landed: () => t('observation.movedNote', { label, scope: scopeName(target) }),
          }),
        () => arrived({ scope: target, id }),
      )
    },
  }
}

function isKnownIn(scope: string, entry: IndexEntry | undefined): boolean {
  return entry !== undefined && [entry.master, ...entry.declarations, ...entry.drawnIn].includes(scope)
}
