/*
 * Works out which stage an observation has reached and turns that into the steps of a ladder.
 * `standing` follows the causes behind the observation, then the live solutions that address them,
 * then whether one of those was implemented, and stops at the first thing that is absent.
 * `standingSteps` marks the stages around that result.
 */
import type { Step } from '#renderer/kit/recordPage/StepLadder.tsx'
import { explainedBy } from '#renderer/model/analysis/causeLinks.ts'
import { isNoted } from '#renderer/model/analysis/observationStates.ts'
import { implementedOn } from '#renderer/model/analysis/solutionResults.ts'
import { isLive } from '#renderer/model/analysis/solutions.ts'

import type { Stage } from '../opening/stageLanding.ts'
import type { AnalysisRead, RecordWords } from '../readers/readerContext.ts'
import type { HeldOf } from '../readers/selectedRecord.ts'
import { STAGE_WORD } from '../stages/stageWords.ts'

/** How far somebody has come with an observation: its causes, what would end them, and whether that was built. */
function standing({ record, scope }: HeldOf<'observation'>, { work, below, plans }: AnalysisRead): Stage {
  const lists = scope === undefined ? work : below.find((each) => each.scope === scope)
  if (!lists) return 'register'

  const reached = new Set(explainedBy(lists.causes, record.id))
  // A Set also visits what is added while it is walked, so this single loop follows causes to any
  // depth: from `c1` it adds `c2`, then looks behind `c2`. What the Set already holds is not
  // visited again.
  for (const { id } of reached) for (const behind of explainedBy(lists.causes, id)) reached.add(behind)
  if (reached.size === 0) return 'register'

  const ids = new Set([...reached].map(({ id }) => id))
  const solving = lists.solutions.filter(
    (solution) => isLive(solution) && solution.addresses.some(({ id }) => ids.has(id)),
  )
  if (solving.length === 0) return 'analysis'
  // The plans of a scope below are not read.
  const known = scope === undefined ? plans : []
  return solving.some((solution) => implementedOn(solution, known) !== undefined) ? 'results' : 'solutions'
}

export function standingSteps(held: HeldOf<'observation'>, reader: AnalysisRead & RecordWords): Step[] {
  const { t } = reader
  const at = standing(held, reader)
  // A noted observation without causes has nothing ahead of it, so its ladder ends after two
  // steps. Once a cause explains it, the full ladder returns.
  if (at === 'register' && isNoted(held.record)) {
    return [
      { id: 'register', label: t(STAGE_WORD.register), state: 'done' },
      { id: 'noted', label: t('observation.groupNoted'), state: 'current' },
    ]
  }
  // The order of the keys in `STAGE_WORD` is the order of the ladder; moving a key there changes
  // what counts as done.
  const stages = Object.keys(STAGE_WORD) as Stage[]
  const current = stages.indexOf(at)
  return stages.map((stage, place) => ({
    id: stage,
    label: t(STAGE_WORD[stage]),
    state: place < current ? 'done' : place === current ? 'current' : 'todo',
  }))
}
