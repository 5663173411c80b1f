import './solutionsMap.css'
import { Legend, type LegendRows } from '../picture/Legend.tsx'

/** How to read the solutions map. */
export function SolutionsLegend() {
  const card = (marks: object) => (
    <span className="kit-card obs-way obs-legend__card" data-kind="solution" {...marks} />
  )
  const line = (kind: string) => (
    <svg className="kit-line" data-kind={kind} data-strength="normal" width="36" height="12" aria-hidden>
      <path className="kit-line__path" d="M2 6H34" />
    </svg>
  )
  const rows: LegendRows = {
    'solution.legendWidth': card({ 'data-phase': 'idea' }),
    'solution.legendFill': card({ 'data-phase': 'adopted' }),
    'solution.legendAddresses': line('addresses'),
    'solution.legendTests': line('tests'),
    'solution.legendProves': line('proves'),
    'solution.legendTrail': card({ 'data-kind': 'trail' }),
    'solution.flag': <i className="obs-flag">!</i>,
  }
  return <Legend rows={rows} />
}
