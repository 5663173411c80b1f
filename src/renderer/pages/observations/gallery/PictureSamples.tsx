/*
 * Draws the picture of causes and the map of solutions from sample analyses. `Picture` takes a
 * list of scopes, cuts it to a window of chains and keeps the selection itself; `SolvedMap` does
 * without a window and shows solutions that are further along. Both stand inside a `SampleReader`,
 * which supplies the context, and do nothing on menus.
 */
import { useMemo, useState } from 'react'

import type { IndexedAnalysis } from '#renderer/model/repositories/analysisIndex.ts'

import { pictureLinks } from '../analysis/pictureLinks.ts'
import { AnalysisPicture } from '../picture/AnalysisPicture.tsx'
import { PictureLegend } from '../picture/PictureLegend.tsx'
import { usePictureView } from '../picture/usePictureView.ts'
import { SolutionsLegend } from '../solutionsMap/SolutionsLegend.tsx'
import { SolutionsMap } from '../solutionsMap/SolutionsMap.tsx'
import { chainsOf } from '../stages/chains.ts'
import { CHAINS_FIRST, mapWindow } from '../stages/mapWindow.ts'
import { largeAnalysis, METERING, SOUTH } from './sampleAnalysis.ts'
import { SampleReader } from './SampleReader.tsx'

const NOTHING_OPEN: ReadonlySet<string> = new Set()
const ignore = () => {}

interface PictureProps {
  /**
   * There is at least one scope. The first is the one the picture is read from, and it also fills
   * the reader.
   */
  readonly scopes: readonly [IndexedAnalysis, ...IndexedAnalysis[]]
  readonly limit?: number | 'all'
  readonly selected?: string
}

function Picture({ scopes, limit = CHAINS_FIRST, selected }: PictureProps) {
  const [{ scope: here }] = scopes
  const view = usePictureView({ opensFitted: true })
  const [selectedKey, select] = useState(selected)
  // The window is worked out anew whenever `scopes` is another array. That is why the samples pass
  // constants of the module and not lists written in place.
  const window = useMemo(() => {
    const choice = { limit, opened: NOTHING_OPEN }
    return mapWindow(chainsOf(scopes, here), here, choice, pictureLinks(scopes, here))
  }, [scopes, here, limit])
  return (
    <SampleReader here={scopes[0]}>
      <div style={{ display: 'flex', height: 640 }}>
        <AnalysisPicture
          scopes={scopes}
          view={view}
          window={window}
          selectedKey={selectedKey}
          showOverview={limit === 'all'}
          onSelect={select}
          onMenu={ignore}
          onMore={ignore}
          onAsk={ignore}
          onDragLink={ignore}
        />
      </div>
    </SampleReader>
  )
}

const SMALL = [METERING] as const
/**
 * Lets cause `c8` also explain `c1` of the scope `SOUTH`, which gives the picture a link across
 * scopes. It works on a copy, because the other samples read `METERING` too.
 */
const WITH_BELOW = [
  {
    ...METERING,
    causes: METERING.causes.map((cause) =>
      cause.id === 'c8'
        ? {
            ...cause,
            explains: [...cause.explains, { id: 'c1', scope: SOUTH.scope, strength: 'strong' } as const],
          }
        : cause,
    ),
  },
  SOUTH,
] as const
/**
 * Built once when the module loads, then shared by the two samples that differ only in their
 * limit.
 */
const LARGE = [largeAnalysis()] as const

export const PictureOfCauses = () => <Picture scopes={SMALL} selected="c7" />
export const PictureWithScopesBelow = () => <Picture scopes={WITH_BELOW} />
export const PictureOfMany = () => <Picture scopes={LARGE} />
/**
 * The limit `all` also switches the overview on.
 */
export const PictureOfAll = () => <Picture scopes={LARGE} limit="all" />
/** The solutions of the sample, further along. */
const SOLVED: IndexedAnalysis = {
  ...METERING,
  solutions: METERING.solutions.flatMap((solution, at) => [
    { ...solution, state: 'testing', benefit: 'large' } as const,
    { ...solution, id: `late${at}`, number: 30 + at, state: 'proven' } as const,
  ]),
}

/**
 * Each solution of the sample comes twice: once as `testing`, and once as `proven` under a new id
 * and number, so the first also yields `late0` with number 30. The map gets no records as props;
 * `SampleReader` offers them as `work`.
 */
function SolvedMap() {
  const view = usePictureView({ opensFitted: true })
  const [selectedKey, select] = useState<string>()
  return (
    <SampleReader here={SOLVED}>
      <div style={{ display: 'flex', height: 640 }}>
        <SolutionsMap
          filtering={false}
          view={view}
          selectedKey={selectedKey}
          shows={() => true}
          showsBelow={false}
          onSelect={select}
          onMenu={ignore}
          foot={null}
        />
      </div>
    </SampleReader>
  )
}

export const MapOfSolutions = () => <SolvedMap />
export const PictureKey = () => (
  <div className="gallery">
    <PictureLegend hasBelow />
    <SolutionsLegend />
  </div>
)
