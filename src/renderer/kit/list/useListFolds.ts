import { useState } from 'react'

import { toggled } from '#renderer/model/lists/toggled.ts'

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
    if (!held && own.has(group) !== folds) setOwn(toggled(own, group, folds))
    onFold?.(group, folds)
  }
  return { folded: held ?? own, fold }
}
