import './chartLines.css'
import { KeyStrip } from '#renderer/kit/keyStrip/KeyStrip.tsx'
import type { KeyStripValue } from '#renderer/kit/keyStrip/keyValues.ts'
import { useStrings } from '#renderer/kit/language/useStrings.ts'
import { arrowAt, Line } from '#renderer/kit/lines/Line.tsx'

import type { MoveState } from '../chartMoving.ts'
import type { LineLook } from './lineWords.ts'

const SAMPLES: readonly {
  readonly id: string
  readonly look: LineLook | 'sits'
  readonly words: string
  readonly dotted?: true
}[] = [
  { id: 'sits', look: 'sits', words: 'chart.legendSits' },
  { id: 'up', look: 'up', words: 'chart.legendReportsTo' },
  { id: 'into', look: 'into', words: 'chart.legendReportedBy' },
  { id: 'dotted', look: 'up', words: 'chart.legendDotted', dotted: true },
  { id: 'override', look: 'override', words: 'chart.legendOverride' },
  { id: 'vacant', look: 'vacant', words: 'chart.legendVacant' },
]

const PLACES: readonly { readonly id: MoveState; readonly words: string }[] = [
  { id: 'ok', words: 'unitMove.fitting' },
  { id: 'warn', words: 'unitMove.misfitting' },
  { id: 'current', words: 'unitMove.sitsNowShort' },
  { id: 'moving', words: 'unitMove.legendMoving' },
]

/** What the lines of a chart mean. */
export function LinesLegend() {
  const { t } = useStrings()
  const values = SAMPLES.map(({ id, look, words, dotted }) => ({
    id,
    label: t(words),
    shown: (
      <svg className="chart__sample" viewBox="0 0 30 10">
        <Line
          className="chart__line"
          data-look={look}
          data-dotted={dotted ? '' : undefined}
          d="M1,5L28,5"
          arrow={look === 'sits' || dotted ? undefined : arrowAt({ x: 1, y: 5 }, { x: 28, y: 5 })}
        />
      </svg>
    ),
  }))
  return <Legend title={t('chart.legend')} values={values} />
}

/** What the boxes are to a unit that moves. */
export function MoveLegend() {
  const { t } = useStrings()
  const values = PLACES.map(({ id, words }) => ({
    id,
    label: t(words),
    shown: <span className="chart__place" data-move={id} />,
  }))
  return <Legend title={t('unitMove.legend')} values={values} />
}

function Legend(key: { readonly title: string; readonly values: readonly KeyStripValue[] }) {
  return (
    <div className="chart__legend" data-canvas-float="">
      <KeyStrip {...key} all foldable />
    </div>
  )
}
