import { createContext } from 'react'

/** What a person folded, kept for as long as the app shows one source. */
export interface SessionFolds {
  keep(key: string, folded: ReadonlySet<string>): void
  /** Nothing where nothing was ever kept; the screen then folds as on its first opening. */
  recall(key: string): Set<string> | undefined
}

/** Absent outside the app; a screen then keeps folds of its own. */
export const SessionMemoryContext = createContext<SessionFolds | undefined>(undefined)

export function sessionFolds(): SessionFolds {
  const kept = new Map<string, ReadonlySet<string>>()
  return {
    keep: (key, folded) => void kept.set(key, new Set(folded)),
    recall(key) {
      const folded = kept.get(key)
      return folded && new Set(folded)
    },
  }
}

/** The key of one part of one view of one scope. */
export function foldKey(scope: string, viewId: string, part: string): string {
  return [scope, viewId, part].join('\0')
}

/** The set without the ids; the very same where it holds none of them. */
export function opened(set: ReadonlySet<string>, ids: readonly string[]): ReadonlySet<string> {
  if (!ids.some((id) => set.has(id))) return set
  return new Set([...set].filter((id) => !ids.includes(id)))
}
