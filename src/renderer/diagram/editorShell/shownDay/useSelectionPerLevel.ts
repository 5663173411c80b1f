import { useLayoutEffect, useRef } from 'react'

import type { StoredDiagram } from '#renderer/model/kinds/diagram.ts'

import { type BoardSelection, EMPTY_SELECTION } from '../../edits/boardSelection.ts'

interface SelectionNow {
  readonly selection: BoardSelection
  setSelection(selection: BoardSelection): void
}

/** Whoever comes back from the inside of a card finds selected what was selected before. */
export function useSelectionPerLevel(
  active: StoredDiagram | undefined,
  cameFrom: string | undefined,
  { selection, setSelection }: SelectionNow,
): void {
  const kept = useRef(new Map<string, BoardSelection>())
  const last = useRef({ id: active?.id, cameFrom, selection })

  useLayoutEffect(() => {
    const left = last.current
    last.current = { id: active?.id, cameFrom, selection }
    if (!active || left.id === undefined || left.id === active.id) return

    kept.current.set(left.id, left.selection)
    const isWayBack = left.cameFrom === active.id
    if (isWayBack) setSelection(kept.current.get(active.id) ?? EMPTY_SELECTION)
    else if (active.kind === 'container' && selection === left.selection) setSelection(EMPTY_SELECTION)
  })
}
