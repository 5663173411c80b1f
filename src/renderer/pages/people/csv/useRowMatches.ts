import { useEffect, useState } from 'react'

import { matchRows, readCsv, type RowMatch } from '#renderer/model/people/peopleCsv.ts'
import { useParts } from '#renderer/shell/parts/useParts.ts'

const SETTLED_MS = 300

/**
 * The rows of a list, each with what the register says to it. Long lists take a moment, so they are matched once the
 * text stands still, and not while they come in.
 */
export function useRowMatches(
  text: string,
  isWaiting: boolean,
): { readonly matches: readonly RowMatch[]; readonly isSettled: boolean } {
  const { people } = useParts().people
  const [matched, setMatched] = useState<{ readonly of: string; readonly matches: readonly RowMatch[] }>({
    of: '',
    matches: [],
  })
  useEffect(() => {
    if (isWaiting) return
    const match = () => setMatched({ of: text, matches: matchRows(readCsv(text), people ?? []) })
    const timer = setTimeout(match, SETTLED_MS)
    return () => clearTimeout(timer)
  }, [text, people, isWaiting])
  return { matches: matched.matches, isSettled: matched.of === text }
}
