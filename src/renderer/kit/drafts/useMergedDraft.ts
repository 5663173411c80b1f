import { useState } from 'react'

import { type DraftVersions, mergeDraft } from '#renderer/model/lists/mergeDraft.ts'
import { same } from '#renderer/model/lists/sameData.ts'

/** What a person writes of a record that others may change meanwhile. */
export function useMergedDraft<R extends object>(first: R, entries: DraftVersions<R>['entries'] = {}) {
  const [held, hold] = useState({ started: first, draft: first, round: 0 })
  const { started, draft, round } = held
  return {
    draft,
    changed: !same(started, draft),
    /** Grows each time that the words of others have come into the draft. */
    round,
    write: (patch: Partial<R>) => hold((was) => ({ ...was, draft: { ...was.draft, ...patch } })),
    /**
     * The record to save, given how it stands now. Nothing where somebody else wrote other words: the person is to
     * look again, and the next save puts their own in place. What was emptied is named without a value, since writers
     * leave alone what is not named.
     */
    over(now: R): R | undefined {
      const { record, clashes } = mergeDraft({ started, draft, now, entries })
      const emptied = Object.fromEntries(Object.keys(draft).map((field) => [field, undefined]))
      if (clashes.length === 0) return { ...emptied, ...record }
      hold({ started: now, draft: record, round: round + 1 })
      return undefined
    },
  }
}
