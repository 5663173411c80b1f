import { isCauseMerged, rootCauses } from '#renderer/model/analysis/causes.ts'
import { observationsBelow } from '#renderer/model/analysis/solutionResults.ts'
import { rootsWithoutSolution } from '#renderer/model/analysis/solutions.ts'
import type { Translate } from '#shared/words/interpolate.ts'
import { plural } from '#shared/words/translate.ts'

import type { Stage } from '../opening/stageLanding.ts'
import type { ChainRecords } from './chains.ts'
import type { StageView } from './stageGroups.ts'
import { splitResults } from './stageSplits.ts'

/** One sentence on how far a stage has come. */
export function stageSaid(stage: Stage, view: StageView, chains: ChainRecords, t: Translate): string {
  const { own, openEnds, plans, below, showsBelow } = view
  switch (stage) {
    case 'register': {
      const { here, below: seenBelow } = chains.seen
      const waiting = chains.loose.length
      return seenBelow > 0
        ? t('observation.saidSeenBelow', { seen: here + seenBelow, here, below: seenBelow, waiting })
        : t('observation.saidSeen', { seen: here, waiting })
    }
    case 'analysis': {
      const scopes = [own, ...(showsBelow ? below : [])]
      const causes = scopes.flatMap((lists) => lists.causes).filter((cause) => !isCauseMerged(cause))
      return t('observation.saidWhy', { causes: causes.length, openEnds: openEnds.size })
    }
    case 'solutions': {
      const total = rootCauses(own.causes).length
      const count = total - rootsWithoutSolution(own.causes, own.solutions).length
      return plural(t, { one: 'solution.coverageOne', other: 'solution.coverageOther' }, total, {
        count,
        total,
      })
    }
    case 'results': {
      const { seenAgain, quiet } = splitResults(own.solutions, own, observationsBelow(below), plans)
      const built = seenAgain.length + quiet.length
      return built === 0
        ? t('solution.saidNothingBuilt')
        : t('solution.saidBuilt', { built, back: seenAgain.length })
    }
  }
}
