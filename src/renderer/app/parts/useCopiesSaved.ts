import { useCallback, useMemo, useState } from 'react'

import type { CopiesSaved } from '#renderer/shell/parts/shellParts.ts'
import { entryOf, withEntry } from '#renderer/shell/preferences/storedPreferences.ts'
import type { PreferenceAccess } from '#renderer/shell/preferences/useShellPreferences.ts'

/** When a working file was last saved over this source, on this page or an earlier one. */
export function useCopiesSaved(
  { readPreferences, writePreference }: PreferenceAccess,
  source: string,
): CopiesSaved {
  const [last, setLast] = useState(() => {
    const saved = entryOf(readPreferences()['copiesSaved'], source)
    return typeof saved === 'string' ? saved : undefined
  })
  const note = useCallback(() => {
    const at = new Date().toISOString()
    setLast(at)
    void writePreference((stored) => ({ copiesSaved: withEntry(stored['copiesSaved'], source, at) }))
  }, [writePreference, source])
  return useMemo(() => ({ note, ...(last !== undefined && { last }) }), [note, last])
}
