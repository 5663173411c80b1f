/*
 * Closes open entries and answers questions about closed ones: pages of them, the state each one
 * kept, content that did not read, and labels. Each call does its work in a single read or write
 * of the source. Entries are numbered by a counter shared by all scopes, and that number, as text,
 * is the id callers hold and pass back.
 */
import type {
  EntriesWanted,
  HistoryEntry,
  HistoryPage,
  HistoryRepository,
  Labelled,
  RecordWanted,
  ScopeState,
  UnreadContent,
} from '#renderer/model/repositories/repositories.ts'
import { labelSlug } from '#shared/files/labelSlug.ts'

import { migrateSnapshot } from '../browser/migrateSnapshot.ts'
import { type KeptEntry, keptScopesIn, metaOf } from '../kept/keptShelves.ts'
import type { Source } from '../kept/source.ts'
import { keyOf, ofScope } from '../transactions/shelfKeys.ts'
import { closeEntry } from './closeEntry.ts'
import { joined, readAt } from './entryState.ts'
import { sweepUnnamed } from './namedPictures.ts'
import { sameRecord } from './sameRecord.ts'

const PAGE_SIZE = 50

export class KeptHistory implements HistoryRepository {
  readonly id: string
  readonly #source: Source

  constructor(source: Source) {
    this.id = source.id
    this.#source = source
  }

  /**
   * Without scopes, every scope with an open entry is closed; an empty list closes none.
   */
  record({ scopes, subject }: RecordWanted): Promise<readonly HistoryEntry[]> {
    const now = Date.now()
    const { by } = this.#source
    return this.#source.write(async (tx) => {
      const closed: KeptEntry[] = []
      for (const scope of await keptScopesIn(tx)) {
        if (!scope.pending || (scopes && !scopes.includes(scope.id))) continue
        closed.push(await closeEntry(tx, scope, { by, ...(subject !== undefined && { subject }) }))
      }
      // Follows the closes, since they take the pictures they show off the shelf of bytes waiting
      // to be swept. It runs even when nothing was closed.
      if ((await metaOf(tx)).namesCounted) await sweepUnnamed(tx, now)
      return closed.toReversed().map(listed)
    })
  }

  async entries({ scopes, record, limit = PAGE_SIZE, after }: EntriesWanted): Promise<HistoryPage> {
    const before = after === undefined ? undefined : seqOf(after)
    // A malformed cursor ends the paging; ignoring it would start again from the newest entry.
    if (after !== undefined && before === undefined) return { entries: [] }

    const size = Math.max(1, limit)
    return this.#source.read(async (tx) => {
      const found: KeptEntry[] = []
      // A scope named twice would otherwise list its entries twice.
      for (const scope of new Set(scopes)) {
        // One scope may fill the whole page, so each gives up to size entries plus one that tells
        // whether more follow. With size 2, scopes holding 9, 7, 4 and 8, 3 give the page 9, 8 and
        // next "8"; the following page reads below 8. When a record is wanted there is no limit,
        // as the filter below may drop any number of rows.
        const rows = await tx.range('entries', {
          ...ofScope(scope),
          ...(before !== undefined && { below: keyOf(scope, before) }),
          reverse: true,
          ...(!record && { limit: size + 1 }),
        })
        found.push(...rows.map(({ value }) => value))
      }
      const wanted = record
        ? found.filter(({ records }) => records.some((changed) => sameRecord(changed, record)))
        : found
      const newestFirst = wanted.toSorted((one, other) => other.seq - one.seq)
      const entries = newestFirst.slice(0, size).map(listed)
      const last = entries.at(-1)
      return { entries, ...(newestFirst.length > size && last && { next: last.id }) }
    })
  }

  async stateAt(scope: string, entry: string): Promise<ScopeState | undefined> {
    const seq = seqOf(entry)
    if (seq === undefined) return undefined
    return this.#source.read(async (tx) => {
      const rebuilt = await readAt(tx, scope, seq)
      // An entry may be older than the form that models have now.
      return rebuilt && migrateSnapshot(joined(rebuilt.parts))
    })
  }

  async unreadAt(scope: string, entry: string): Promise<UnreadContent | undefined> {
    const seq = seqOf(entry)
    if (seq === undefined) return undefined
    return this.#source.read(async (tx) => {
      const state = await tx.get('entryStates', keyOf(scope, seq))
      // Only a checkpoint can carry unread content, because keepEntryState stores no chain of
      // changes when there is some.
      if (state?.form !== 'checkpoint' || state.unread === undefined) return undefined
      const text = JSON.stringify(state.unread, undefined, 2)
      return { text, mediaType: 'application/json', extension: 'json' }
    })
  }

  async label(scope: string, entry: string, name: string): Promise<Labelled> {
    const seq = seqOf(entry)
    if (seq === undefined) return 'gone'
    return this.#source.write(async (tx) => {
      const held = await tx.get('entries', keyOf(scope, seq))
      if (!held) return 'gone'
      const label = labelSlug(name)
      if (label === '') return 'unnamed'
      const entries = await tx.range('entries', ofScope(scope))
      // Labels are unique within a scope by their slug, the entry's own labels included, though
      // the name is stored as given. Checking and putting share one write.
      if (entries.some(({ value }) => value.labels.some((each) => labelSlug(each) === label))) return 'exists'
      tx.put('entries', keyOf(scope, seq), { ...held, labels: [...held.labels, name] })
      return 'done'
    })
  }
}

function listed({ seq, ...entry }: KeptEntry): HistoryEntry {
  return { id: String(seq), ...entry }
}

/**
 * Fifteen digits stay below the largest integer a number holds exactly, so no two ids blur into
 * one. Anything but digits, such as "-1" or an empty text, gives undefined.
 */
function seqOf(id: string): number | undefined {
  return /^\d{1,15}$/.test(id) ? Number(id) : undefined
}
