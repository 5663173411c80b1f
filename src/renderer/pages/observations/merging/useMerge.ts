import { useMemo, useState } from 'react'

import { type RecordAddress, sameAddress, type ScopeAnalysis } from '#renderer/model/analysis/analysisWork.ts'
import type { MergeChoices } from '#renderer/model/analysis/mergeLinks.ts'
import { type MergePlan, planMerge, scopesForMerge } from '#renderer/model/analysis/planMerge.ts'
import { useLanding } from '#renderer/shell/notKept/useLanding.ts'
import { useParts } from '#renderer/shell/parts/useParts.ts'

import { useReader } from '../readers/readerContext.ts'
import { mergeBlocked } from './mergeBlocked.ts'
import { type MergeKind, mergeRecord, type MergeRecord } from './mergeCandidates.ts'
import { MERGE_REFUSAL } from './mergeWords.ts'
import { useEveryAnalysis } from './useEveryAnalysis.ts'
import { useLandPlan } from './useLandPlan.ts'
import { useMergedValues } from './useMergedValues.ts'

export type Merging = ReturnType<typeof useMerge>

/** What a person settles while several records become one. `merged` hears where the record is that stays. */
export function useMerge(
  kind: MergeKind,
  records: readonly RecordAddress[],
  merged: (survivor: RecordAddress) => void,
) {
  const { here, readOnly, nameOfScope, today, t, commit } = useReader()
  const { writable } = useParts()
  const scopes = useEveryAnalysis()
  const landPlan = useLandPlan()
  const { working, land } = useLanding()

  const [addresses, pickOnly] = useState(records)
  const [stays, keep] = useState(records[0])
  const [choices, choose] = useState<MergeChoices>({})

  // What somebody else has removed meanwhile drops out, and the rest can still be merged.
  const picked = addresses.flatMap((at) => mergeRecord(kind, scopes, at) ?? [])
  const survivor = picked.find(({ at }) => stays && sameAddress(at, stays)) ?? picked[0]
  const absorbed = picked.filter((each) => each !== survivor)
  const { isWorded, ...words } = useMergedValues(survivor, absorbed)

  const paths = useMemo(() => {
    const known = new Set(scopes.map(({ scope }) => scope))
    return scopesForMerge(kind, addresses, scopes).filter((path) => known.has(path))
  }, [kind, addresses, scopes])
  const planOver = (read: readonly ScopeAnalysis[], date: string): MergePlan =>
    planMerge({
      kind,
      survivor: survivor?.at ?? { scope: here, id: '' },
      absorbed: absorbed.map(({ at }) => at),
      scopes: read.filter(({ scope }) => paths.includes(scope)),
      choices,
      values: words.values,
      date,
    })
  const plan = planOver(scopes, '')

  /** The open scope alone changes in one step that undo takes back; with others it lands through their store. */
  function merge(): boolean | Promise<boolean> {
    if (plan.ok && plan.writes.every(({ scope }) => scope === here)) {
      return commit((now) => {
        const read = scopes.map((each) => (each.scope === here ? { scope: here, ...now } : each))
        const next = planOver(read, today)
        if (!next.ok) return { refused: MERGE_REFUSAL.get(next.refusal) ?? 'observation.changedMeanwhile' }
        const [own, ...more] = next.writes
        if (!own || more.length > 0) return { refused: 'observation.changedMeanwhile' }
        const { scope: _scope, ...lists } = own
        return lists
      })
    }
    return landPlan({
      paths,
      plan: (read) => planOver(read, today),
      refusals: MERGE_REFUSAL,
      landed: (changed) => t('observation.mergedAcross', { scopes: changed }),
    })
  }

  return {
    kind,
    scopes,
    picked,
    survivor,
    absorbed,
    ...words,
    plan,
    choices,
    working,
    isChanged: addresses !== records || isWorded || Object.keys(choices).length > 0,
    blocked: mergeBlocked({
      kind,
      plan,
      picked: picked.map(({ at }) => at),
      title: words.values.title ?? '',
      readOnly,
      writable,
      nameOfScope,
      t,
    }),
    /** Two scopes may have given the same number. */
    codeOf: ({ at: { scope }, code }: MergeRecord) =>
      scope === here ? code : `${code} (${nameOfScope(scope)})`,
    toggle(at: RecordAddress) {
      const held = picked.map((each) => each.at)
      const without = held.filter((each) => !sameAddress(each, at))
      if (without.length === held.length) pickOnly([...held, at])
      else if (without.length > 0) {
        pickOnly(without)
        // Picked once more, it does not take its place back.
        if (survivor && sameAddress(survivor.at, at)) keep(without[0])
      }
    },
    /** Lets another of the records stay. */
    keep,
    settle: (link: string, choice: MergeChoices[string]) =>
      choose({ ...choices, [link]: { ...choices[link], ...choice } }),
    run: () => survivor && land(merge, () => merged(survivor.at)),
  }
}
