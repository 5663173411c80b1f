import { useState } from 'react'

/** What is folded, begun from the page's choice and told back to it at each change. */
export function useFolded(
  first: Iterable<string> | undefined,
  onFold: ((id: string, folded: boolean) => void) | undefined,
) {
  const [folded, setFolded] = useState<ReadonlySet<string>>(() => new Set(first))

  function toggle(id: string) {
    const next = new Set(folded)
    const unfolds = next.delete(id)
    if (!unfolds) next.add(id)
    setFolded(next)
    onFold?.(id, !unfolds)
  }
  return [folded, toggle] as const
}
