/*
 * Draws one badge for each column of the board, in the order of the columns, whether or not the
 * element has a value there. The mark shows the status; the same words serve as tooltip and as
 * label for screen readers.
 */
import { useStrings } from '#renderer/kit/language/useStrings.ts'
import { Mark } from '#renderer/kit/marks/Mark.tsx'
import type { AspectColumn } from '#renderer/model/kinds/diagram.ts'
import type { AspectValue, Element } from '#renderer/model/kinds/element.ts'
import { aspectShortCode } from '#renderer/model/technology/aspectColumns.ts'
import type { Translate } from '#shared/words/interpolate.ts'

import { ASPECT_STATUS_LABEL, STATUS_MARK } from './aspectStatuses.ts'

interface AspectBadgeRowProps {
  readonly aspects?: Element['aspects']
  readonly columns: readonly AspectColumn[]
}

/** How an element does on each aspect that its board shows. */
export function AspectBadgeRow({ aspects = {}, columns }: AspectBadgeRowProps) {
  const { t } = useStrings()
  return (
    <span className="bk-statuses">
      {columns.map((column) => {
        // A column without a value gets the mark for `unset`, and `statusWords` then answers that
        // it is not set.
        const value = aspects[column.key]
        const mark = STATUS_MARK[value?.status ?? 'unset']
        const words = `${column.label}: ${statusWords(value, t)}`
        return (
          // A board holds hundreds of these: the tooltip of the browser costs nothing.
          <span
            key={column.key}
            className="bk-status"
            data-status={mark}
            role="img"
            aria-label={words}
            title={words}
          >
            <Mark kind={mark} />
            <span className="bk-status__code">{aspectShortCode(column)}</span>
          </span>
        )
      })}
    </span>
  )
}

function statusWords(value: AspectValue | undefined, t: Translate): string {
  if (!value) return t('aspect.notSet')
  const { status, note, derived } = value
  // The status comes first; an absent or empty note and a value that is not derived leave nothing
  // behind. A note "pilot" on a derived value reads as the status, " — pilot", then the tip in
  // brackets.
  return [t(ASPECT_STATUS_LABEL[status]), note && ` — ${note}`, derived && ` (${t('aspect.derivedTip')})`]
    .filter(Boolean)
    .join('')
}
