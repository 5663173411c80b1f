/*
 * Shows a one-line summary of a record's history with a button that unfolds the list of its
 * changes. The entries are fetched as soon as the component renders, but what each one did is
 * asked for only when the list is opened, since that takes a stored state for each entry. Both
 * requests go through the same access and must name the same scope, because the entries are looked
 * up again there by their ids.
 */
import './changes.css'
import { useCallback, useId, useState } from 'react'

import { Button } from '#renderer/kit/buttons/Button.tsx'
import { useStrings } from '#renderer/kit/language/useStrings.ts'
import { formatMoment } from '#renderer/model/days/dayWords.ts'
import type { RecordReference } from '#renderer/model/kinds/recordReference.ts'
import { useScopeUp } from '#renderer/shell/frame/usePlace.ts'
import { useAnswer } from '#renderer/shell/places/useAnswer.ts'
import type { Translate } from '#shared/words/interpolate.ts'
import type { Language } from '#shared/words/languages.ts'

import type { RecordListing } from './recordChanges.ts'
import { useEntries } from './useEntries.ts'
import { useRecordChanges } from './useRecordChanges.ts'

export interface RecordChangesProps {
  readonly about: RecordReference
  /** The scope that keeps the record, where it is shown from another one. */
  readonly scope?: string | undefined
  /** How a record of this kind begins. */
  readonly first?: keyof typeof FIRST_KEYS
  /** Said under a heading of its own, where the history does not know the record. */
  readonly nothing?: string
}

const FIRST_KEYS = {
  recorded: 'changes.recordedBy',
  proposed: 'changes.proposedBy',
  added: 'changes.addedBy',
} as const

/** Says under a record who made it and changed it last, and on request what each change was. */
export function RecordChanges({ about, scope, first = 'recorded', nothing }: RecordChangesProps) {
  const { t, language } = useStrings()
  const up = useScopeUp()
  // Without a scope of its own the record is sought in the one that `useScopeUp` gives. The list
  // below is handed the same fallback.
  const listing = useEntries(useRecordChanges(), about, scope ?? up)
  const [isOpen, setOpen] = useState(false)
  const id = useId()
  // While there is no answer nothing shows, not even `nothing`; that text is kept for a listing
  // that has arrived and is empty.
  if (!listing) return null
  if (listing.entries.length === 0) return nothing === undefined ? null : <p>{nothing}</p>
  return (
    <footer className="rec-changes">
      <p>
        {summaryOf(listing, FIRST_KEYS[first], t, language)}{' '}
        <Button
          variant="quiet"
          size="small"
          aria-expanded={isOpen}
          aria-controls={isOpen ? id : undefined}
          onClick={() => setOpen(!isOpen)}
        >
          {t(isOpen ? 'changes.hide' : 'changes.show')}
        </Button>
      </p>
      {isOpen && <Changes id={id} about={about} scope={scope ?? up} listing={listing} />}
    </footer>
  )
}

interface ChangesProps extends Required<Pick<RecordChangesProps, 'about'>> {
  readonly id: string
  readonly scope: string
  readonly listing: RecordListing
}

/**
 * Mounted only while the list is open, which is what puts off reading the states. Entries show at
 * once with their moment and person; the lines join them by position when they arrive, so both
 * must keep the order of the listing.
 */
function Changes({ id, about, scope, listing }: ChangesProps) {
  const { t, language } = useStrings()
  const lines = useLines({ about, scope, listing })
  return (
    <ol id={id} aria-label={t('changes.heading')}>
      {listing.entries.map((entry, at) => (
        <li key={entry.id}>
          <small>
            {formatMoment(entry.at, language)} · {whoOf(entry, t)}
          </small>
          {lines?.[at]}
        </li>
      ))}
    </ol>
  )
}

/** Nothing until they have arrived. */
function useLines({ about, scope, listing }: Omit<ChangesProps, 'id'>): readonly string[] | undefined {
  const access = useRecordChanges()
  const { kind, id } = about
  // Depends on `kind` and `id` and not on `about`, so that an equal reference built anew in a
  // render does not make a new `read`.
  const read = useCallback(
    () => access.whatOf({ kind, id }, scope, listing),
    [access, kind, id, scope, listing],
  )
  return useAnswer(read).answer
}

type Entry = RecordListing['entries'][number]

function whoOf({ by, via }: Entry, t: Translate): string {
  return via === undefined ? by : `${by} ${t('comments.via', { agent: via })}`
}

function summaryOf(
  { entries, more }: RecordListing,
  firstKey: string,
  t: Translate,
  language: Language,
): string {
  // Answers a list of one or none, so that a missing entry adds no part and no stray separator
  // when spread below.
  const told = (key: string, entry: Entry | undefined) =>
    entry ? [t(key, { name: whoOf(entry, t), when: formatMoment(entry.at, language) })] : []
  const count = entries.length
  const countKey = more ? 'changes.countMore' : count === 1 ? 'changes.countOne' : 'changes.countOther'
  // Where older entries exist, the last one listed is not the record's beginning, so who made it
  // is left out. Two entries in full give three parts: the maker, the last change and the count. A
  // single one in full gives the maker and the count, as a last change would only repeat the
  // maker.
  return [
    ...(more ? [] : told(firstKey, entries.at(-1))),
    ...(more || count > 1 ? told('changes.lastChangedBy', entries[0]) : []),
    t(countKey, { count }),
  ].join(' · ')
}
