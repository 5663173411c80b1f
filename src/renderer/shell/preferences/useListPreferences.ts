/*
 * Gives components the project order and the saved filters as React state backed by the stored
 * preferences. Both hooks read the record once at mounting and show a choice before its write has
 * settled. The order is simply replaced, whereas filters are changed by a function of the stored
 * list.
 */
import { useCallback, useState } from 'react'

import { type ProjectOrder, readProjectOrder } from './fields/lists.ts'
import { readSavedFilters, type SavedFilter } from './savedFilters.ts'
import type { PreferenceAccess } from './useShellPreferences.ts'

export interface ProjectOrderChoice {
  readonly order: ProjectOrder
  readonly chooseOrder: (order: ProjectOrder) => void
}

export function useProjectOrder({ readPreferences, writePreference }: PreferenceAccess): ProjectOrderChoice {
  const [order, setOrder] = useState(() => readProjectOrder(readPreferences()))
  const chooseOrder = useCallback(
    (next: ProjectOrder) => {
      setOrder(next)
      void writePreference({ projectOrder: next })
    },
    [writePreference],
  )
  return { order, chooseOrder }
}

export interface SavedFilters {
  readonly list: readonly SavedFilter[]
  /** Changes the list as it is stored by then, since other tabs save filters too. */
  readonly onChange: (change: (list: readonly SavedFilter[]) => readonly SavedFilter[]) => void
}

export function useSavedFilters({ readPreferences, writePreference }: PreferenceAccess): SavedFilters {
  const [list, setList] = useState(() => readSavedFilters(readPreferences()))
  const onChange = useCallback<SavedFilters['onChange']>(
    (change) => {
      // Runs right after the change is handed over and again once the write has settled, when the
      // record may also hold filters from another tab.
      const show = () => setList(readSavedFilters(readPreferences()))
      // Entries that do not read are dropped before `change` sees the list, so they are not
      // written back.
      const written = writePreference((stored) => ({ observationFilters: change(readSavedFilters(stored)) }))
      show()
      void written.then(show)
    },
    [readPreferences, writePreference],
  )
  return { list, onChange }
}
