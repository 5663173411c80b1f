import './reportingLines.css'
import { useStrings } from '#renderer/kit/language/useStrings.ts'
import { Line } from '#renderer/kit/lines/Line.tsx'
import type { LineKind } from '#renderer/model/kinds/reportingLine.ts'

/** The line as the chart draws it, which says its kind. */
export function LineSample({ kind }: { readonly kind: LineKind }) {
  const { t } = useStrings()
  const name = t(kind === 'solid' ? 'unit.lineSolid' : 'unit.lineDotted')
  return (
    <svg className="reporting-sample" data-kind={kind} viewBox="0 0 30 10" role="img" aria-label={name}>
      <Line d="M1,5H22" ink="ink" arrow={{ x: 29, y: 5, angle: 0 }} />
    </svg>
  )
}
