import { createContext, useMemo } from 'react'

import { readSeam, seamKept } from './fields/widths.ts'
import type { PreferenceAccess } from './useShellPreferences.ts'

/** The widths that a person gave to panels, by the name of the seam they dragged. */
export interface SeamWidths {
  widthOf(seam: string): number | undefined
  keep(seam: string, width: number): void
}

/** Absent where no shell is around the screen; a width then lives as long as the screen. */
export const SeamWidthsContext = createContext<SeamWidths | undefined>(undefined)

export function useSeamWidths({ readPreferences, writePreference }: PreferenceAccess): SeamWidths {
  return useMemo(
    () => ({
      widthOf: (seam) => readSeam(readPreferences(), seam),
      keep: (seam, width) => void writePreference(seamKept(seam, width)),
    }),
    [readPreferences, writePreference],
  )
}
