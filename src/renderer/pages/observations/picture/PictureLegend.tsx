import { useStrings } from '#renderer/kit/language/useStrings.ts'
import type { MarkKind } from '#renderer/kit/marks/drawnMarks.tsx'
import { Mark } from '#renderer/kit/marks/Mark.tsx'

import { Legend, type LegendRows } from './Legend.tsx'

interface PictureLegendProps {
  /** Frames of scopes below are on the picture. */
  readonly hasBelow: boolean
}

/** How to read the picture of causes. */
export function PictureLegend({ hasBelow }: PictureLegendProps) {
  const { t } = useStrings()
  const card = (kind: 'cause' | 'solution', more: object = {}) => (
    <span className="kit-card obs-card obs-legend__card" data-kind={kind} {...more} />
  )
  const mark = (kind: MarkKind) => <Mark kind={kind} size={12} />
  const line = (pattern: string, strength: string) => (
    <svg className="kit-line" data-strength={strength} width="36" height="12" aria-hidden>
      <path className="kit-line__path" data-pattern={pattern} d="M2 6H34" />
    </svg>
  )
  const rows: LegendRows = {
    'observation.legendCritical': mark('fix'),
    'observation.legendMajor': mark('review'),
    'observation.legendMinor': mark('note'),
    'observation.legendBright': mark('agree'),
    'observation.legendSeen': <small>{t('observation.pictureSeen', { count: 4 })}</small>,
    'observation.legendCause': card('cause'),
    'observation.legendAssumed': card('cause', { 'data-planned': true }),
    'observation.legendRoot': card('cause', { 'data-root': true }),
    'observation.legendOpenEnd': <small className="obs-card__open">{t('observation.pictureWhy')}</small>,
    'observation.legendSolution': card('solution'),
    'observation.legendStrength': line('solid', 'strong'),
    ...(hasBelow && {
      'observation.legendCrossing': line('functional', 'normal'),
      'observation.legendScope': <span className="obs-legend__scope" />,
    }),
  }
  return <Legend rows={rows} />
}
