import { useLayoutEffect, useRef, useState } from 'react'

import { useDraft } from '#renderer/kit/drafts/useDraft.ts'
import { useLatest } from '#renderer/shell/places/useLatest.ts'

interface Picks {
  readonly added: readonly string[]
  readonly removed: readonly string[]
}

const NO_PICKS: Picks = { added: [], removed: [] }

/**
 * Holds what a person adds and takes away, and writes it when the picker goes, however it goes. It lies over the
 * stored list, so that nothing is lost when somebody else changes that meanwhile.
 */
export function useUsesPicker(stored: readonly string[], write: (ids: readonly string[]) => void) {
  const [picks, setPicks] = useState(NO_PICKS)
  const pending = laidOver(stored, picks)
  const latest = useLatest({ stored, picks, pending, write })
  const leftWithout = useRef<Picks>(undefined)
  useDraft(!holdSame(stored, pending), () => {
    leftWithout.current = picks
  })
  useLayoutEffect(
    () => () => {
      const { stored: held, picks: last, pending: wanted, write: writeNow } = latest.current
      if (last !== leftWithout.current && !holdSame(held, wanted)) writeNow(wanted)
    },
    [latest],
  )
  return {
    pending,
    add: (id: string) =>
      setPicks(({ added, removed }) => ({
        added: [...added, id],
        removed: removed.filter((gone) => gone !== id),
      })),
    remove: (id: string) =>
      setPicks(({ added, removed }) => ({
        added: added.filter((held) => held !== id),
        removed: [...removed, id],
      })),
  }
}

function laidOver(stored: readonly string[], { added, removed }: Picks): readonly string[] {
  return [...new Set([...stored, ...added])].filter((id) => !removed.includes(id))
}

function holdSame(one: readonly string[], other: readonly string[]): boolean {
  return one.length === other.length && one.every((id) => other.includes(id))
}
