/*
 * Draws a one-paragraph note on a record that now lives elsewhere, and turns its words into a link
 * when the label brings a way to open the record.
 */
import '../readers.css'
import { useStrings } from '#renderer/kit/language/useStrings.ts'
import { PanelLink } from '#renderer/kit/panels/PanelLink.tsx'
import { formatDay } from '#renderer/model/days/dayWords.ts'

import type { AwayLabel } from '../readerContext.ts'

/** Says where a record lives on that was merged or moved. */
export function MergedNote({
  away,
  testId,
}: {
  readonly away: AwayLabel | undefined
  readonly testId: string
}) {
  const { t, language } = useStrings()
  // A record that still stands has no label, so callers may draw this without asking first.
  if (!away) return null
  const { label: name, scope, date = '', moved, open } = away
  // `moved` wins over the rest. Otherwise only an absent scope gives the plain merge wording; an
  // empty string already counts as a scope. The date is read by the last wording alone.
  const words = moved
    ? t('observation.movedTo', { name, scope: scope ?? '' })
    : scope === undefined
      ? t('observation.mergedInto', { name })
      : t('observation.mergedAbove', { name, scope, date: formatDay(date, language) })
  return (
    <p className="obs-note" data-testid={testId}>
      {open ? (
        <PanelLink data-testid="observation-merged-link" onPress={open}>
          {words}
        </PanelLink>
      ) : (
        words
      )}
    </p>
  )
}
