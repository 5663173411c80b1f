import { useCallback, useEffect, useMemo, useState } from 'react'

import type { RestoreSubject } from '#renderer/model/history/restoreCommand.ts'
import { subjectFrom, subjectValue } from '#renderer/model/history/subjectPlace.ts'
import type { HistoryEntry } from '#renderer/model/repositories/repositories.ts'
import { scopeAt } from '#renderer/model/treeIndex/scopeTree.ts'
import { useChoose, usePlace } from '#renderer/shell/frame/usePlace.ts'
import { useParts } from '#renderer/shell/parts/useParts.ts'
import { useAnswer } from '#renderer/shell/places/useAnswer.ts'
import { useLatest } from '#renderer/shell/places/useLatest.ts'
import { snapshotsTaken } from '#renderer/shell/sources/snapshotsTaken.ts'
import { useShell } from '#renderer/shell/sources/useShell.ts'
import { reasonIn } from '#shared/words/reasonOf.ts'

import { recordOf, scopesOf } from './subjects.ts'

const ENTRIES_SHOWN = 200

export interface EntryList {
  /** Nothing while they are read. */
  readonly entries: readonly HistoryEntry[] | undefined
  readonly subject: RestoreSubject | undefined
  /** The paths of the scopes that they are of. */
  readonly places: readonly string[]
  narrow(subject: RestoreSubject | undefined): void
  readAgain(): void
}

/** The newest entries of a scope, or those that tell of one subject. */
export function useEntryList(path: string): EntryList {
  const { history } = useShell().repositories
  const { organisation, services, tree } = useParts()
  const latest = useLatest({ index: tree.index, notify: services.toasts.notify, s: services.s })
  const { id: value = '' } = usePlace()
  const choose = useChoose()
  const subject = useMemo(() => subjectFrom(value), [value])
  const [asked, ask] = useState({})
  const places = useMemo(() => scopesOf(subject, path, tree.index), [subject, path, tree.index])
  const scopes = places.flatMap((place) => scopeAt(organisation.tree, place)?.id ?? []).join(' ')

  const read = useMemo(() => {
    const record = subject && { record: recordOf(subject) }
    const wanted = { scopes: scopes.split(' ').filter(Boolean), limit: ENTRIES_SHOWN, ...record }
    return async () => {
      if (wanted.scopes.length === 0) return []
      try {
        return (await history.entries(wanted)).entries
      } catch (cause) {
        const { notify, s } = latest.current
        notify(s('history.readFailed', { message: reasonIn(cause, s) }), 'error')
        return []
      }
    }
    // oxlint-disable-next-line react/exhaustive-deps -- to read them again
  }, [history, latest, asked, subject, scopes])
  const readAgain = useCallback(() => ask({}), [])
  useEffect(() => snapshotsTaken.add(readAgain), [readAgain])
  return {
    entries: useHeld(useAnswer(read).answer, subject),
    subject,
    places,
    narrow: (next) => choose({ id: subjectValue(next) || undefined }),
    readAgain,
  }
}

/** The entries stay while those of the same subject are read again. */
function useHeld(
  entries: readonly HistoryEntry[] | undefined,
  subject: RestoreSubject | undefined,
): readonly HistoryEntry[] | undefined {
  const [held, hold] = useState({ entries, subject })
  if (entries && entries !== held.entries) hold({ entries, subject })
  return entries ?? (held.subject === subject ? held.entries : undefined)
}
