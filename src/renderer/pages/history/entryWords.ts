import type { ListGroup } from '#renderer/kit/list/listRows.ts'
import { clockTime, dateFormat, formatDay } from '#renderer/model/days/dayWords.ts'
import { type Change, countChanges } from '#renderer/model/differences/change.ts'
import { draftEntrySubject } from '#renderer/model/history/entrySubject.ts'
import { dayOfMoment } from '#renderer/model/kinds/storedDays.ts'
import { grouped } from '#renderer/model/lists/grouped.ts'
import type { HistoryEntry } from '#renderer/model/repositories/repositories.ts'
import type { Translate } from '#shared/words/interpolate.ts'
import type { Language } from '#shared/words/languages.ts'

/** Entries of several scopes may bear the same id. */
export const entryKey = ({ scope, id }: Pick<HistoryEntry, 'id' | 'scope'>): string => `${scope} ${id}`

/** The entries under the days on which they were made, all in their order. */
export function entriesByDay(
  entries: readonly HistoryEntry[],
  language: Language,
  s: Translate,
): readonly ListGroup[] {
  const days = grouped(entries, ({ at }) => [dayOfMoment(at)])
  return [...days].map(([day, made]) => ({
    id: day,
    label: formatDay(day, language),
    rows: made.map((entry) => ({
      id: entryKey(entry),
      text: entryTitle(entry, language, s),
      ...(entry.labels.length > 0 && { note: entry.labels.join(', ') }),
    })),
  }))
}

const PARAGRAPH = /\n\s*\n/

/** What was written below the first paragraph, such as all that changed. */
export function entryText({ subject = '' }: Pick<HistoryEntry, 'subject'>): string {
  return subject.split(PARAGRAPH).slice(1).join('\n\n').trim()
}

export function entryTitle(entry: HistoryEntry, language: Language, s: Translate): string {
  const { at, by, via, subject, moved, summaries = [] } = entry
  if (moved) return s('activity.scopeMoved', moved)
  if (subject) return subject.split(PARAGRAPH)[0]!
  const [drafted] = draftEntrySubject(summaries, s, language).split('\n')
  return [clockTime(new Date(at), language), by, via, drafted].filter(Boolean).join(' · ')
}

/** Day and time, always with the year: a question about the past names its moment whole. */
export function entryMoment({ at }: Pick<HistoryEntry, 'at'>, language: Language): string {
  const form = {
    day: 'numeric',
    month: 'short',
    year: 'numeric',
    hour: '2-digit',
    minute: '2-digit',
  } as const
  return dateFormat(language, form).format(at)
}

const COUNTED = [
  ['added', 'history.nAdded'],
  ['removed', 'history.nRemoved'],
  ['changed', 'history.nChanged'],
  ['moved', 'history.nMoved'],
] as const

export function changesInWords(changes: readonly Change[], s: Translate): string {
  const tally = countChanges(changes)
  const said = COUNTED.filter(([kind]) => tally[kind] > 0).map(([kind, key]) =>
    s(key, { count: tally[kind] }),
  )
  return s('history.since', { what: said.join(', ') })
}
