import { useMemo, useState } from 'react'

import { explainedBy } from '#renderer/model/analysis/causeLinks.ts'
import { isCauseMerged } from '#renderer/model/analysis/causes.ts'
import type { IndexedAnalysis } from '#renderer/model/repositories/analysisIndex.ts'

import { openEnds } from './analysis/openEnds.ts'
import { pictureLinks } from './analysis/pictureLinks.ts'
import { NO_FILTERS } from './filters/applyFilters.ts'
import { filterRecords } from './filters/filterRecords.ts'
import type { FilterChoice } from './filters/useFilterChoice.ts'
import { useRecordFilters } from './filters/useRecordFilters.ts'
import { usePictureView } from './picture/usePictureView.ts'
import type { AnalysisRead } from './readers/readerContext.ts'
import { chainsOf } from './stages/chains.ts'
import type { StageView } from './stages/stageGroups.ts'

export type LookedAt = ReturnType<typeof useStageView>

/** Which of the analysis a person looks at, and how. */
export function useStageView(
  { here, work, below, plans, explainedAbove }: AnalysisRead,
  choice: FilterChoice,
) {
  const [wantsBelow, setShowsBelow] = useState(true)
  /** "merged" and "archived" bring such records into the lists. */
  const [shown, show] = useState<readonly string[]>([])
  const [columns, setColumns] = useState<readonly string[]>([])
  const picture = usePictureView()
  const solutionsPicture = usePictureView({ opensFitted: true })
  const hasBelow = below.length > 0
  const showsBelow = wantsBelow && hasBelow

  const scopes = useMemo(() => [work, ...(showsBelow ? below : [])], [work, showsBelow, below])
  const links = useMemo(() => pictureLinks(scopes, here), [scopes, here])
  const chains = useMemo(() => chainsOf(scopes, here), [scopes, here])
  const filters = useRecordFilters(choice, scopes, links, here)
  const { visible, filtering } = filters.result
  const view = useMemo((): StageView => {
    const above = explainedAbove?.(here)
    return {
      own: work,
      plans,
      below,
      showsBelow,
      isExplained: (id) =>
        explainedBy(work.causes, id).length > 0 ||
        (above?.get(id)?.some(({ cause }) => !isCauseMerged(cause)) ?? false),
      openEnds: openEnds(scopes, here, explainedAbove),
      shows: (key) => !filtering || visible.has(key),
      showMerged: shown.includes('merged'),
      showArchived: shown.includes('archived'),
    }
  }, [work, here, plans, below, showsBelow, scopes, explainedAbove, filtering, visible, shown])

  /** How many records of scopes below the person leaves out. */
  const hiddenBelow = useMemo(
    () => (hasBelow && !showsBelow ? countedIn(below, here) : 0),
    [below, here, hasBelow, showsBelow],
  )
  return {
    view,
    scopes,
    paths: scopes.map(({ scope }) => scope),
    links,
    chains,
    filters,
    hasBelow,
    hiddenBelow,
    setShowsBelow,
    shown,
    show,
    columns,
    setColumns,
    picture,
    solutionsPicture,
    /** Takes every filter away, and brings in the scopes below. */
    showAll() {
      choice.setFilters(() => NO_FILTERS)
      setShowsBelow(true)
    },
  }
}

function countedIn(scopes: readonly IndexedAnalysis[], here: string): number {
  const nobody = { named: () => '', isMine: () => false }
  return filterRecords(scopes, here, nobody).filter(({ counted }) => counted).length
}
