import { useState } from 'react'

import { toggled } from '#renderer/model/lists/toggled.ts'

/** What is folded, begun from the page's choice and told back to it at each change. */
export function useFolded(
  first: Iterable<string> | undefined,
  onFold: ((id: string, folded: boolean) => void) | undefined,
) {
  const [folded, setFolded] = useState<ReadonlySet<string>>(() => new Set(first))

  function toggle(id: string) {
    const folds = !folded.has(id)
    setFolded(toggled(folded, id, folds))
    onFold?.(id, folds)
  }
  return [folded, toggle] as const
}
