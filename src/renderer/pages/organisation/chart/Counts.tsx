import './counts.css'
import { useStrings } from '#renderer/kit/language/useStrings.ts'

import { countWords, type UnitCounts } from './chartWords.ts'

/** How much stands in units, with what somebody has to do about it brought out. */
export function Counts({ counts }: { readonly counts: Partial<UnitCounts> }) {
  const { t } = useStrings()
  return countWords(counts, t).map(({ key, text, warn }, at) => (
    <span key={key}>
      {at > 0 && ' · '}
      {warn ? <b className="chart__warn">{text}</b> : text}
    </span>
  ))
}
