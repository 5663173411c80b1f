import { useStrings } from '#renderer/kit/language/useStrings.ts'

import type { AnalysisPictureLayout, Boundary } from '../analysis/pictureLayout.ts'
import type { LaneKind } from '../analysis/pictureSections.ts'
import { useReader } from '../readers/readerContext.ts'

const LANE_WORD: Readonly<Record<LaneKind, string>> = {
  observations: 'observation.laneObservations',
  causes: 'observation.laneCauses',
  deeper: 'observation.laneDeeper',
  roots: 'observation.laneRoots',
  solutions: 'observation.laneSolutions',
}

/** What is kept free between the names of two lanes. */
const BETWEEN = 16

/** What the cards stand on: the names of the lanes, and a frame for each scope below. */
export function PictureGround({ layout }: { readonly layout: AnalysisPictureLayout }) {
  const { t } = useStrings()
  const { here, nameOfScope } = useReader()
  const { lanes, headingY, zoneY, hereX, boundaries } = layout
  const isOrganisation = here === ''
  return (
    <>
      {boundaries.map((boundary) => (
        <ScopeFrame key={boundary.scope} {...boundary} />
      ))}
      {zoneY !== undefined && (
        <>
          <p
            className="obs-lane"
            data-side="below"
            style={{ left: boundaries[0]?.x, top: zoneY, maxWidth: boundaries[0]?.width }}
          >
            {t('observation.pictureLocal')}
          </p>
          <p className="obs-lane" data-side="here" style={{ left: hereX, top: zoneY }}>
            {isOrganisation
              ? t('observation.pictureGlobal')
              : t('observation.pictureThisScope', { scope: nameOfScope(here) })}
          </p>
        </>
      )}
      {lanes.map(({ kind, x }, lane) => (
        <h2
          key={x}
          className="obs-lane"
          style={{ left: x, top: headingY, maxWidth: (lanes[lane + 1]?.x ?? layout.width) - x - BETWEEN }}
        >
          {t(LANE_WORD[kind])}
        </h2>
      ))}
    </>
  )
}

function ScopeFrame({ scope, x, y, width, height, observations, causes, seen }: Boundary) {
  const { t } = useStrings()
  const { nameOfScope } = useReader()
  return (
    <section className="obs-scope" style={{ left: x, top: y, width, height }}>
      <header>
        <strong>{nameOfScope(scope)}</strong>
        <small>
          {observations < seen
            ? t('observation.pictureBoxCountsPart', { drawn: observations, seen, causes })
            : t('observation.pictureBoxCounts', { observations, causes })}
        </small>
      </header>
    </section>
  )
}
