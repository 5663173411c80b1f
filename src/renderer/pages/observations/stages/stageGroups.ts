/*
 * Builds the grouped list of each stage and counts its rows. `stageGroups` picks the builder of
 * the stage from `GROUPS`, then applies the filters and drops empty groups, so the builders may
 * return groups without records. The counts run the same path again with a changed view, which
 * keeps them in step with what is listed. Records are wrapped by `held` with their kind, and with
 * their scope if they come from below, since the filters work on the key made from these.
 */
import { isCauseMerged, isRootCause, sortCauses } from '#renderer/model/analysis/causes.ts'
import {
  absorbedBy,
  isArchived,
  isLiveObservation,
  isMerged,
  isMoved,
} from '#renderer/model/analysis/observationStates.ts'
import { observationsBelow, type SolutionPlan } from '#renderer/model/analysis/solutionResults.ts'
import { isLive, rootsWithoutSolution } from '#renderer/model/analysis/solutions.ts'
import type { Observation } from '#renderer/model/kinds/observation.ts'
import type { IndexedAnalysis } from '#renderer/model/repositories/analysisIndex.ts'

import type { Stage } from '../opening/stageLanding.ts'
import { type HeldRecord, keyOf } from '../readers/selectedRecord.ts'
import { byPickUp } from './pickUp.ts'
import { byNewest, byProgress } from './stageOrder.ts'
import { splitResults, splitSeen } from './stageSplits.ts'

/** What a stage lists, and what a person lets through. */
export interface StageView {
  readonly own: IndexedAnalysis
  readonly plans: readonly SolutionPlan[]
  /** All scopes below; a solution may have helped there too. */
  readonly below: readonly IndexedAnalysis[]
  /** The records of scopes below stand in the lists. */
  readonly showsBelow: boolean
  /** Whether somebody has said why a record of the open scope is so. */
  isExplained(id: string): boolean
  /**
   * Ids of causes in the open scope, compared with the bare id and not with a key.
   */
  readonly openEnds: ReadonlySet<string>
  /** Whether the filters let a record through, by its key. */
  shows(key: string): boolean
  /**
   * Adds merged causes, and observations that were merged or moved away.
   */
  readonly showMerged: boolean
  /**
   * Adds archived observations and dropped solutions.
   */
  readonly showArchived: boolean
}

export interface StageGroup {
  readonly id: string
  /** The scope below whose records these are. */
  readonly scope?: string
  readonly records: readonly HeldRecord[]
  /** By solution, the day on which it was built. */
  readonly built?: ReadonlyMap<string, string>
}

/** The records of a stage, in the groups of its list. Those without records are left out. */
export function stageGroups(stage: Stage, view: StageView): StageGroup[] {
  // Only `records` is narrowed here. `built` passes through whole and may still name solutions
  // that the filters hide.
  return GROUPS[stage](view)
    .map((group) => ({ ...group, records: group.records.filter((held) => view.shows(keyOf(held))) }))
    .filter(({ records }) => records.length > 0)
}

/** How many records the list of a stage has, and how many without the filters. */
export function rowsShown(stage: Stage, view: StageView) {
  // Both counts keep the switch for scopes below, so their difference is due to the filters alone.
  return { count: rowsIn(stage, view), total: rowsIn(stage, { ...view, shows: () => true }) }
}

/** How many records of a stage the filters hide, and the switch that leaves out the scopes below. */
export function hiddenRows(stage: Stage, view: StageView): number {
  // The switches for merged and archived records stay as they are in both counts, so what they
  // leave out is not counted as hidden. With one row filtered and one below switched off, the
  // result is 2.
  return rowsIn(stage, { ...view, shows: () => true, showsBelow: true }) - rowsIn(stage, view)
}

function rowsIn(stage: Stage, view: StageView): number {
  return stageGroups(stage, view).reduce((sum, { records }) => sum + records.length, 0)
}

/**
 * Takes the kind and scope first and returns the function for `map`. The scope is left off
 * entirely when none is given, which marks a record of the open scope.
 */
const held =
  <Kind extends HeldRecord['kind']>(kind: Kind, scope?: string) =>
  (record: Extract<HeldRecord, { readonly kind: Kind }>['record']) =>
    ({ kind, record, ...(scope !== undefined && { scope }) }) as HeldRecord

/**
 * The record type demands a builder for each stage. The builders can be named here before they are
 * written because function declarations are hoisted.
 */
const GROUPS: Readonly<Record<Stage, (view: StageView) => readonly StageGroup[]>> = {
  register: seenGroups,
  analysis: whyGroups,
  solutions: solveGroups,
  results: resultGroups,
}

function seenGroups({ own, isExplained, showMerged, showArchived, ...view }: StageView): StageGroup[] {
  const { observations } = own
  const { waiting, explained, noted } = splitSeen(observations, isExplained)
  // One that was merged may be archived as well. Testing for this first and leaving it out of
  // `archived` keeps it from being listed twice.
  const isAway = (observation: Observation) => isMerged(observation) || isMoved(observation)
  const away = showMerged ? observations.filter(isAway) : []
  const archived = showArchived ? observations.filter((each) => isArchived(each) && !isAway(each)) : []
  const group = (id: string, records: readonly Observation[]) => ({
    id,
    records: records.map(held('observation')),
  })
  // With a switch off, its group is merely empty and falls away in `stageGroups`. From the scopes
  // below, an observation that one of the open scope has absorbed is left out, as it would
  // otherwise stand for the same thing twice.
  return [
    group('waiting', waiting),
    group('explained', explained),
    group('noted', noted),
    group('merged', away),
    group('archived', archived),
    ...belowGroups(view, ({ scope, observations: seen }) =>
      seen
        .filter((each) => isLiveObservation(each) && !absorbedBy(observations, each.id, scope))
        .toSorted(byPickUp)
        .map(held('observation', scope)),
    ),
  ]
}

function whyGroups({ own, openEnds, showMerged, ...view }: StageView): StageGroup[] {
  // Serves the open scope and those below alike, so the switch for merged causes holds for both.
  const causesOf = ({ causes }: IndexedAnalysis) =>
    sortCauses(causes).filter((cause) => showMerged || !isCauseMerged(cause))
  const causes = causesOf(own)
  const isOpenEnd = ({ id }: { readonly id: string }) => openEnds.has(id)
  const group = (id: string, records: typeof causes) => ({ id, records: records.map(held('cause')) })
  // Roots are taken out first, so a root cause that is also an open end stands only among the
  // roots. Each cause thus lands in exactly one of the three groups.
  const plain = causes.filter((cause) => !isRootCause(cause))
  return [
    group('openEnds', plain.filter(isOpenEnd)),
    group(
      'causes',
      plain.filter((cause) => !isOpenEnd(cause)),
    ),
    group('roots', causes.filter(isRootCause)),
    ...belowGroups(view, (lists) => causesOf(lists).map(held('cause', lists.scope))),
  ]
}

function solveGroups({ own, plans, showArchived, ...view }: StageView): StageGroup[] {
  const { causes, solutions, experiments } = own
  // Dropped solutions get their own group in the open scope. In a scope below they stand among the
  // live ones, sorted by newest.
  const dropped = showArchived ? solutions.filter((solution) => !isLive(solution)) : []
  return [
    { id: 'noSolution', records: rootsWithoutSolution(causes, solutions).map(held('cause')) },
    {
      id: 'solutions',
      records: solutions.filter(isLive).toSorted(byProgress(plans)).map(held('solution')),
    },
    { id: 'dropped', records: dropped.map(held('solution')) },
    { id: 'experiments', records: experiments.toSorted(byNewest).map(held('experiment')) },
    ...belowGroups(view, (lists) => [
      ...lists.solutions
        .filter((solution) => showArchived || isLive(solution))
        .toSorted(byNewest)
        .map(held('solution', lists.scope)),
      ...lists.experiments.toSorted(byNewest).map(held('experiment', lists.scope)),
    ]),
  ]
}

/**
 * The scopes below add no groups here. Their observations go into the judgement of whether a
 * solution helped, and this happens even while `showsBelow` is off.
 */
function resultGroups({ own, below, plans }: StageView): StageGroup[] {
  const results = splitResults(own.solutions, own, observationsBelow(below), plans)
  // Keeps the records and the days apart: a row with solution `s` since 2026-04-01 becomes a
  // record of `s` and an entry from its id to that day.
  const group = (id: string, rows: typeof results.quiet) => ({
    id,
    records: rows.map(({ solution }) => solution).map(held('solution')),
    built: new Map(rows.map(({ solution, since }) => [solution.id, since])),
  })
  // Waiting solutions come without a day, so their group has no `built`.
  return [
    group('seenAgain', results.seenAgain),
    group('quiet', results.quiet),
    { id: 'building', records: results.waiting.map(held('solution')) },
  ]
}

function belowGroups(
  { below, showsBelow }: Pick<StageView, 'below' | 'showsBelow'>,
  recordsOf: (lists: IndexedAnalysis) => readonly HeldRecord[],
): StageGroup[] {
  if (!showsBelow) return []
  // The scope in the id keeps the groups apart, as in `below:sales/shop`.
  return below.map((lists) => ({ id: `below:${lists.scope}`, scope: lists.scope, records: recordsOf(lists) }))
}
