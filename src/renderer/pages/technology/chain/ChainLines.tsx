import { useStrings } from '#renderer/kit/language/useStrings.ts'

import { type ChainLine, LINE_KINDS } from './chainLines.ts'

interface ChainLinesProps {
  readonly lines: readonly ChainLine[]
  /** They give way to something that is dragged. */
  readonly faint: boolean
}

export function ChainLines({ lines, faint }: ChainLinesProps) {
  return (
    <svg className="chain__lines" aria-hidden data-faint={faint || undefined}>
      {lines.map(({ key, path, kind, strong }) => (
        <path key={key} d={path} data-kind={kind} data-strong={strong || undefined} />
      ))}
      {lines.map(
        ({ key, label }) =>
          label && (
            <text key={key} x={label.x} y={label.y} textAnchor="middle" dominantBaseline="central">
              {label.text}
            </text>
          ),
      )}
    </svg>
  )
}

const KIND_WORD = {
  uses: 'landscape.legendUses',
  implied: 'landscape.legendImplied',
  runs: 'landscape.legendRuns',
  delivered: 'landscape.legendDelivered',
} as const

/** What the lines mean. */
export function LineLegend() {
  const { t } = useStrings()
  return (
    <div className="chain-legend">
      {LINE_KINDS.map((kind) => (
        <span key={kind}>
          <svg width="26" height="4" aria-hidden>
            <path d="M0 2H26" data-kind={kind} />
          </svg>
          {t(KIND_WORD[kind])}
        </span>
      ))}
    </div>
  )
}
