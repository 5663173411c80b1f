import type { IndexedAnalysis } from '#renderer/model/repositories/analysisIndex.ts'
import { OBSERVATION_STAGES } from '#shared/places/pages.ts'

import { type HeldRecord, keyOf, recordById, resolveSelected } from '../readers/selectedRecord.ts'

export type Stage = (typeof OBSERVATION_STAGES)[number]
export type Lens = 'list' | 'map'

/** A tab names a stage, and perhaps the way in which it is looked at. */
export function stageOfTab(tab = ''): { readonly stage?: Stage; readonly lens?: Lens } {
  const [name, lens] = tab.split('-')
  const stage = OBSERVATION_STAGES.find((each) => each === name)
  if (!stage) return {}
  return lens === 'list' || lens === 'map' ? { stage, lens } : { stage }
}

/** Where a record is shown that was asked for by its id or its key. */
export function landingFor(
  asked: string,
  work: Omit<IndexedAnalysis, 'scope'>,
  below: readonly IndexedAnalysis[],
): { readonly stage: Stage; readonly key: string } {
  const held = resolveSelected(asked, work, below) ?? recordById(work, asked)
  if (!held) return { stage: 'register', key: asked }
  return { stage: STAGE_OF[held.kind], key: keyOf(held) }
}

const STAGE_OF = {
  observation: 'register',
  cause: 'analysis',
  solution: 'solutions',
  experiment: 'solutions',
} as const satisfies Readonly<Record<HeldRecord['kind'], Stage>>
