import type { RecordAddress, ScopeAnalysis } from '#renderer/model/analysis/analysisWork.ts'
import { liveCauses } from '#renderer/model/analysis/causes.ts'
import { liveObservations, toneOf, tonesMerge } from '#renderer/model/analysis/observationStates.ts'
import { matchesQuery } from '#renderer/model/lists/searchStems.ts'

import { absorbedKeys } from '../analysis/pictureLinks.ts'
import { pictureKey } from '../analysis/recordKeys.ts'
import { recordCode } from '../readers/recordNames.ts'
import type { HeldOf } from '../readers/selectedRecord.ts'

export type MergeKind = 'cause' | 'observation'
export type Mergeable = HeldOf<'cause'> | HeldOf<'observation'>

/** A record with its scope, which it names also when that is the open one. */
export interface MergeRecord {
  readonly at: RecordAddress
  readonly held: Mergeable
  readonly code: string
}

/** How many records are offered before the rest is only counted. */
export const MERGE_HIT_LIMIT = 50

function recordsIn(kind: MergeKind, { scope, observations, causes }: ScopeAnalysis): MergeRecord[] {
  const held: Mergeable[] =
    kind === 'cause'
      ? causes.map((record) => ({ kind, record }))
      : observations.map((record) => ({ kind, record }))
  return held.map((each) => ({ at: { scope, id: each.record.id }, held: each, code: recordCode(each) }))
}

export function mergeRecord(
  kind: MergeKind,
  scopes: readonly ScopeAnalysis[],
  { scope, id }: RecordAddress,
): MergeRecord | undefined {
  const lists = scopes.find((each) => each.scope === scope)
  return lists && recordsIn(kind, lists).find(({ at }) => at.id === id)
}

interface Sought {
  readonly kind: MergeKind
  /** The open scope first, then the nearest. */
  readonly scopes: readonly ScopeAnalysis[]
  readonly across: boolean
  readonly query: string
  /** What is picked already. */
  readonly picked: readonly MergeRecord[]
  scopeName(path: string): string
}

/** The records that may be the same as those picked; the newest of each scope first. */
export function mergeCandidates({ kind, scopes, across, query, picked, scopeName }: Sought): MergeRecord[] {
  const [here = ''] = scopes.map(({ scope }) => scope)
  const gone = absorbedKeys(scopes, here)
  const tone = picked
    .flatMap(({ held }) => (held.kind === 'observation' ? toneOf(held.record) : []))
    .find((each) => each !== 'neutral')
  return (across ? scopes : scopes.slice(0, 1)).flatMap((lists) => {
    const { scope } = lists
    const standing = {
      ...lists,
      causes: liveCauses(lists.causes),
      observations: liveObservations(lists.observations).filter(
        (observation) => tone === undefined || tonesMerge(observation, { tone }),
      ),
    }
    return recordsIn(kind, standing)
      .filter(({ at, held, code }) => {
        const where = held.kind === 'observation' ? held.record.where : undefined
        const place = scope === here ? undefined : scopeName(scope)
        return (
          !gone.has(pictureKey(here, scope, at.id)) &&
          matchesQuery(query, [code, held.record.title, where, place])
        )
      })
      .toSorted((one, other) => other.held.record.number - one.held.record.number)
  })
}
