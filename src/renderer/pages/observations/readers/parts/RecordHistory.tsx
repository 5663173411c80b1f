/*
 * Lists the events of a record in a titled section, each with its day in the reader's language,
 * what was said and, if there is one, a note.
 */
import '../readers.css'
import { useStrings } from '#renderer/kit/language/useStrings.ts'
import { Section } from '#renderer/kit/pages/Section.tsx'
import { formatDay } from '#renderer/model/days/dayWords.ts'

interface RecordHistoryProps {
  readonly kind: 'observation' | 'solution'
  /**
   * Drawn in the order given, without sorting, so the caller must put the oldest first. Events
   * carry no id; their place in the list serves as key.
   */
  readonly events: readonly { readonly date: string; readonly said: string; readonly note?: string }[]
}

/** What became of a record, the oldest first. */
export function RecordHistory({ kind, events }: RecordHistoryProps) {
  const { t, language } = useStrings()
  return (
    <Section title={t('observation.history')}>
      <ol className="obs-history" data-testid={`${kind}-history`}>
        {events.map(({ date, said, note }, at) => (
          <li key={at}>
            <small>{formatDay(date, language)}</small> {said}
            {note && ` — ${note}`}
          </li>
        ))}
      </ol>
    </Section>
  )
}
