/*
 * Draws small samples of cards, lines and the flag, each under the text key that explains it, and
 * leaves the layout to the shared `Legend`. Sample cards and flag use the same classes as the
 * map's own, so a change of style shows in both.
 */
import './solutionsMap.css'
import { Legend, type LegendRows } from '../picture/Legend.tsx'

/** How to read the solutions map. */
export function SolutionsLegend() {
  // `marks` is spread last so that it can replace the kind set before it, as the row for the trail
  // does.
  const card = (marks: object) => (
    <span className="kit-card obs-way obs-legend__card" data-kind="solution" {...marks} />
  )
  const line = (kind: string) => (
    <svg className="kit-line" data-kind={kind} data-strength="normal" width="36" height="12" aria-hidden>
      <path className="kit-line__path" d="M2 6H34" />
    </svg>
  )
  const rows: LegendRows = {
    'solution.legendWidth': (
      <span className="obs-legend__compared">
        {card({ style: { flex: 1 } })}
        {card({ style: { flex: 2 } })}
      </span>
    ),
    'solution.legendFill': (
      <span className="obs-legend__compared">
        {card({ 'data-phase': 'idea' })}
        {card({ 'data-phase': 'testing' })}
        {card({ 'data-phase': 'implemented' })}
      </span>
    ),
    'solution.legendAddresses': line('addresses'),
    'solution.legendTests': line('tests'),
    'solution.legendProves': line('proves'),
    'solution.legendTrail': card({ 'data-kind': 'trail' }),
    'solution.flag': <i className="obs-flag">!</i>,
  }
  return <Legend rows={rows} />
}
