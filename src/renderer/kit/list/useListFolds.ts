import { useState } from 'react'

export interface ListFolds {
  /** The groups folded at the start. */
  defaultFolded?: Iterable<string> | undefined
  /** The folded groups, where the caller keeps them. */
  folded?: ReadonlySet<string> | undefined
  onFold?: ((group: string, folded: boolean) => void) | undefined
}

export function useListFolds({ defaultFolded, folded: held, onFold }: ListFolds) {
  const [own, setOwn] = useState<ReadonlySet<string>>(() => new Set(defaultFolded))

  function fold(group: string, folds: boolean) {
    const folded = held ?? own
    if (!held && folded.has(group) !== folds) {
      const next = new Set(own)
      if (folds) next.add(group)
      else next.delete(group)
      setOwn(next)
    }
    onFold?.(group, folds)
  }
  return { folded: held ?? own, fold }
}
