import type { MergePlan } from '#renderer/model/analysis/planMerge.ts'

type MergeRefusal = Extract<MergePlan, { readonly ok: false }>['refusal']
type LinkRefusal = NonNullable<MergePlan['links'][number]['refusal']>

/** Why records cannot be merged. */
export const MERGE_REFUSAL: ReadonlyMap<string, string> = new Map<MergeRefusal, string>(
  Object.entries({
    nothing: 'observation.mergeRefusedNothing',
    survivorAbsorbed: 'observation.mergeRefusedNothing',
    missing: 'observation.mergeRefusedMissing',
    merged: 'observation.mergeRefusedMerged',
    archived: 'observation.mergeRefusedArchived',
    mixedTone: 'observation.mergeRefusedTone',
    notADay: 'observation.formDateMissing',
    unverified: 'observation.mergeRefusedUnverified',
    'command.rootExplained': 'command.rootExplained',
    'command.rootAddressed': 'command.rootAddressed',
  } satisfies Readonly<Record<MergeRefusal, string>>) as [MergeRefusal, string][],
)

/** Why a link stays behind, as history. */
export const MERGE_LINK_REFUSAL = {
  self: 'observation.mergeLinkSelf',
  loop: 'observation.mergeLinkLoop',
  root: 'observation.mergeLinkRoot',
  upward: 'observation.mergeLinkUpward',
  sideways: 'observation.mergeLinkSideways',
  observationBelow: 'observation.mergeLinkObservationElsewhere',
  observationElsewhere: 'observation.mergeLinkObservationElsewhere',
  merged: 'observation.mergeLinkMerged',
  unknown: 'observation.mergeLinkUnknown',
  solutionElsewhere: 'observation.mergeLinkSolutionElsewhere',
  notRoot: 'observation.mergeLinkNotRoot',
} as const satisfies Readonly<Record<LinkRefusal, string>>
