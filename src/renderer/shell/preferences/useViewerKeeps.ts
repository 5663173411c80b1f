import { createContext, use, useCallback, useMemo, useState } from 'react'

import { readKept, valueKept } from './fields/visits.ts'
import type { PreferenceAccess } from './useShellPreferences.ts'

/** What screens keep for their reader from one visit to the next. */
export interface ViewerKeeps {
  read(key: string): unknown
  keep(key: string, value: unknown): void
}

export const ViewerKeepContext = createContext<ViewerKeeps | undefined>(undefined)
export const ViewerKeepProvider = ViewerKeepContext.Provider

export function useViewerKeeps({ readPreferences, writePreference }: PreferenceAccess): ViewerKeeps {
  return useMemo(
    () => ({
      read: (key) => readKept(readPreferences(), key),
      keep: (key, value) => void writePreference(valueKept(key, value)),
    }),
    [readPreferences, writePreference],
  )
}

/** One such value. `accept` answers nothing for a stored value that it cannot use. */
export function useViewerKeep<Value>(
  key: string,
  accept: (stored: unknown) => Value | undefined,
  first: () => Value,
): readonly [value: Value, set: (value: Value) => void] {
  const keeps = use(ViewerKeepContext)
  const [value, setValue] = useState(() => accept(keeps?.read(key)) ?? first())
  const set = useCallback(
    (next: Value) => {
      setValue(() => next)
      keeps?.keep(key, next)
    },
    [keeps, key],
  )
  return [value, set]
}
