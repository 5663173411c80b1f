import { useMemo, useState } from 'react'

import { explainedBy } from '#renderer/model/analysis/causeLinks.ts'
import { isCauseMerged } from '#renderer/model/analysis/causes.ts'
import { solutionPlanOf } from '#renderer/model/analysis/solutionResults.ts'

import { openEnds } from './analysis/openEnds.ts'
import { usePictureView } from './picture/usePictureView.ts'
import type { ReaderContext } from './readers/readerContext.ts'
import { chainsOf } from './stages/chains.ts'
import type { StageView } from './stages/stageGroups.ts'

export type LookedAt = ReturnType<typeof useStageView>

/** Which of the analysis a person looks at, and how. */
export function useStageView({ here, work, below, plans, explainedAbove }: ReaderContext) {
  const [wantsBelow, setShowsBelow] = useState(true)
  /** "merged" and "archived" bring such records into the lists. */
  const [shown, show] = useState<readonly string[]>([])
  const [columns, setColumns] = useState<readonly string[]>([])
  const picture = usePictureView()
  const hasBelow = below.length > 0
  const showsBelow = wantsBelow && hasBelow

  const scopes = useMemo(() => [work, ...(showsBelow ? below : [])], [work, showsBelow, below])
  const chains = useMemo(() => chainsOf(scopes, here), [scopes, here])
  const view = useMemo((): StageView => {
    const above = explainedAbove?.(here)
    return {
      own: work,
      plans: plans.map(solutionPlanOf),
      below,
      showsBelow,
      isExplained: (id) =>
        explainedBy(work.causes, id).length > 0 ||
        (above?.get(id)?.some(({ cause }) => !isCauseMerged(cause)) ?? false),
      openEnds: openEnds(scopes, here, explainedAbove),
      shows: () => true,
      showMerged: shown.includes('merged'),
      showArchived: shown.includes('archived'),
    }
  }, [work, here, plans, below, showsBelow, scopes, explainedAbove, shown])
  return { view, scopes, chains, hasBelow, setShowsBelow, shown, show, columns, setColumns, picture }
}
