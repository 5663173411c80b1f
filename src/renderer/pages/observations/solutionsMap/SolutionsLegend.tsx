import '../picture/picture.css'
import './solutionsMap.css'
import type { ReactNode } from 'react'

import { useStrings } from '#renderer/kit/language/useStrings.ts'

/** How to read the solutions map. */
export function SolutionsLegend() {
  const { t } = useStrings()
  const card = (marks: object) => (
    <span className="kit-card obs-way obs-legend__card" data-kind="solution" {...marks} />
  )
  const line = (kind: string) => (
    <svg className="kit-line" data-kind={kind} data-strength="normal" width="36" height="12" aria-hidden>
      <path className="kit-line__path" d="M2 6H34" />
    </svg>
  )
  const rows: Readonly<Record<string, ReactNode>> = {
    'solution.legendWidth': card({ 'data-phase': 'idea' }),
    'solution.legendFill': card({ 'data-phase': 'adopted' }),
    'solution.legendAddresses': line('addresses'),
    'solution.legendTests': line('tests'),
    'solution.legendProves': line('proves'),
    'solution.legendTrail': card({ 'data-kind': 'trail' }),
    'solution.flag': <i className="obs-flag">!</i>,
  }
  return (
    <dl className="obs-legend">
      {Object.entries(rows).map(([key, drawing]) => (
        <div key={key}>
          <dt>{drawing}</dt>
          <dd>{t(key)}</dd>
        </div>
      ))}
    </dl>
  )
}
