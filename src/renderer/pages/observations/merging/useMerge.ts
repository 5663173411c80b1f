import { useMemo, useState } from 'react'

import { type RecordAddress, sameAddress, type ScopeAnalysis } from '#renderer/model/analysis/analysisWork.ts'
import {
  causeDefaults,
  observationDefaults,
  withMergedDescriptions,
} from '#renderer/model/analysis/mergedDefaults.ts'
import type { MergeChoices } from '#renderer/model/analysis/mergeLinks.ts'
import { type MergePlan, planMerge, scopesForMerge } from '#renderer/model/analysis/planMerge.ts'
import { useLanding } from '#renderer/shell/notKept/useLanding.ts'
import { useParts } from '#renderer/shell/parts/useParts.ts'

import { useReader } from '../readers/readerContext.ts'
import { mergeBlocked } from './mergeBlocked.ts'
import { type MergeKind, mergeRecord, type MergeRecord } from './mergeCandidates.ts'
import type { MergeValues } from './mergeFields.ts'
import { MERGE_REFUSAL } from './mergeWords.ts'
import { useEveryAnalysis } from './useEveryAnalysis.ts'
import { useLandPlan } from './useLandPlan.ts'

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
  const [chosen, say] = useState<MergeValues>({})
  const [choices, choose] = useState<MergeChoices>({})
  const [added, setAdded] = useState<readonly RecordAddress[]>([])

  // What somebody else has removed meanwhile drops out, and the rest can still be merged.
  const picked = addresses.flatMap((at) => mergeRecord(kind, scopes, at) ?? [])
  const survivor = picked.find(({ at }) => stays && sameAddress(at, stays)) ?? picked[0]
  const absorbed = picked.filter((each) => each !== survivor)
  const isIn = ({ at }: MergeRecord) => added.some((each) => sameAddress(each, at))
  const isMissing = (record: MergeRecord) => record.held.record.body.trim() !== '' && !isIn(record)
  const describing = (text: string, records: readonly MergeRecord[]) =>
    withMergedDescriptions(
      text,
      records.map(({ at, held, code }) => ({
        label: code,
        scope: at.scope === survivor?.at.scope ? undefined : nameOfScope(at.scope),
        body: held.record.body,
      })),
      t,
    )
  const values = { ...(survivor && defaultsOf(survivor, absorbed)), ...chosen }
  // A text that was written while another record was to stay does not push out what this one says.
  if (survivor && chosen.body !== undefined && isMissing(survivor)) {
    values.body = describing(chosen.body, [survivor])
  }
  const { body = '' } = values
  /** The text written holds what the record that stays says, and the others given. */
  const write = (text: string, others: readonly MergeRecord[] = []) => {
    const inText = picked.filter((each) => each === survivor || others.includes(each))
    say({ ...chosen, body: text })
    setAdded([...added, ...inText.filter((each) => !isIn(each)).map(({ at }) => at)])
  }

  const planOver = (read: readonly ScopeAnalysis[], date: string): MergePlan =>
    planMerge({
      kind,
      survivor: survivor?.at ?? { scope: here, id: '' },
      absorbed: absorbed.map(({ at }) => at),
      scopes: read,
      choices,
      values,
      date,
    })
  const paths = useMemo(() => {
    const known = new Set(scopes.map(({ scope }) => scope))
    return scopesForMerge(kind, addresses, scopes).filter((path) => known.has(path))
  }, [kind, addresses, scopes])
  const plan = planOver(
    scopes.filter(({ scope }) => paths.includes(scope)),
    '',
  )
  const others = absorbed.filter(isMissing)

  /** The open scope alone changes in one step that undo takes back; with others it lands through their store. */
  function merge(): boolean | Promise<boolean> {
    if (plan.ok && plan.writes.every(({ scope }) => scope === here)) {
      return commit((now) => {
        const read = scopes.map((each) => (each.scope === here ? { scope: here, ...now } : each))
        const next = planOver(
          read.filter(({ scope }) => paths.includes(scope)),
          today,
        )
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
    values,
    plan,
    choices,
    working,
    isChanged: addresses !== records || Object.keys(chosen).length > 0 || Object.keys(choices).length > 0,
    blocked: mergeBlocked({
      kind,
      plan,
      picked: picked.map(({ at }) => at),
      title: values.title ?? '',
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
      else if (without.length > 0) pickOnly(without)
    },
    /** Lets another of the records stay. */
    keep,
    say: (said: Omit<MergeValues, 'body'>) => say({ ...chosen, ...said }),
    describe: (text: string) => write(text),
    settle: (link: string, choice: MergeChoices[string]) =>
      choose({ ...choices, [link]: { ...choices[link], ...choice } }),
    /** Adds what the others describe; absent when there is nothing to add. */
    ...(others.length > 0 && {
      addOthers: () => write(describing(body, others), others),
    }),
    run: () => survivor && land(merge, () => merged(survivor.at)),
  }
}

function defaultsOf({ held }: MergeRecord, absorbed: readonly MergeRecord[]): MergeValues {
  if (held.kind === 'cause') return causeDefaults(held.record)
  const others = absorbed.flatMap((each) => (each.held.kind === 'observation' ? each.held.record : []))
  return observationDefaults(held.record, others)
}
