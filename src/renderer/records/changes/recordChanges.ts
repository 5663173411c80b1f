import { diffModels } from '#renderer/model/differences/diffModels.ts'
import type { RecordReference } from '#renderer/model/kinds/recordReference.ts'
import type { StoredModel } from '#renderer/model/kinds/workingModel.ts'
import type { HistoryEntry, HistoryRepository } from '#renderer/model/repositories/repositories.ts'
import type { Translate } from '#shared/words/interpolate.ts'

import { changeLine } from './changeLine.ts'
import { aboutRecord, RECORD_CHANGES_SHOWN } from './changeRows.ts'

/** What the history has of one record. */
export interface RecordListing {
  /** The newest first. */
  readonly entries: readonly Pick<HistoryEntry, 'at' | 'by' | 'id' | 'via'>[]
  /** There are older ones. */
  readonly more: boolean
}

export interface RecordChangesAccess {
  /** Lists as many as a screen shows, unless `limit` says otherwise. */
  entriesOf(about: RecordReference, scope: string, limit?: number): Promise<RecordListing>
  /** What each entry did to the record, in the order of the listing. */
  whatOf(about: RecordReference, scope: string, listing: RecordListing): Promise<readonly string[]>
}

const NOTHING: RecordListing = { entries: [], more: false }

/** Tells what happened to single records; `idAt` answers the id of the scope at a path. */
export function recordChanges(
  history: Pick<HistoryRepository, 'entries' | 'stateAt'>,
  idAt: (path: string) => string | undefined,
  s: Translate,
): RecordChangesAccess {
  return {
    async entriesOf(about, scope, limit = RECORD_CHANGES_SHOWN) {
      const id = idAt(scope)
      if (id === undefined) return NOTHING
      const { entries, next } = await history.entries({ scopes: [id], record: about, limit })
      return { entries, more: next !== undefined }
    },
    async whatOf(about, scope, { entries, more }) {
      const id = idAt(scope)
      if (id === undefined) return entries.map(() => '')
      const states = await Promise.all(entries.map((entry) => history.stateAt(id, entry.id)))
      return recordChangeLines(
        about,
        states.map((state) => state?.model),
        more ? '' : s('changes.began'),
        s,
      )
    },
  }
}

/** A line for each state, the newest first; `first` stands for the oldest, which has nothing before it. */
export function recordChangeLines(
  about: RecordReference,
  models: readonly (StoredModel | undefined)[],
  first: string,
  s: Translate,
): readonly string[] {
  return models.map((model, at) => {
    if (at === models.length - 1) return first
    const before = models[at + 1]
    if (!model || !before) return ''
    return diffModels(before, model)
      .filter((change) => aboutRecord(change, about))
      .map((change) => changeLine(change, s))
      .join('; ')
  })
}
