import type { Translate } from '#shared/words/interpolate.ts'
import { plural } from '#shared/words/translate.ts'

import type { PictureCounts } from '../analysis/openEnds.ts'

/** How many records have come how far. */
export interface PhaseRow {
  readonly count: number
  readonly label: string
}

/** What is in view of the way from an observation to a root cause; bright spots are told apart once there are some. */
export function chainPhases(counts: PictureCounts, t: Translate): PhaseRow[] {
  const row = (count: number, one: string, other = one) => ({
    count,
    label: plural(t, { one, other }, count),
  })
  const { bright } = counts
  return [
    row(counts.observed, 'observation.phaseObserved'),
    row(counts.analysed, 'observation.phaseAnalysed'),
    row(counts.assumed, 'observation.phaseAssumed'),
    row(counts.verified, 'observation.phaseVerified'),
    row(counts.roots, 'observation.phaseRootsOne', 'observation.phaseRoots'),
    row(counts.openEnds, 'observation.phaseOpenEndsOne', 'observation.phaseOpenEnds'),
    ...(bright.observed + bright.openEnds > 0
      ? [
          row(bright.observed, 'observation.phaseBrightOne', 'observation.phaseBright'),
          row(bright.analysed, 'observation.phaseBrightAnalysedOne', 'observation.phaseBrightAnalysed'),
          row(bright.openEnds, 'observation.phaseBrightOpenEndsOne', 'observation.phaseBrightOpenEnds'),
        ]
      : []),
  ]
}
