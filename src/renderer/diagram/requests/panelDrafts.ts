import { useRef } from 'react'

import type { DraftSurface } from '#renderer/kit/drafts/heldDrafts.ts'
import { leaveWithDrafts } from '#renderer/kit/drafts/leaveWithDrafts.ts'

import { type BoardSelection, selectionEquals } from '../edits/boardSelection.ts'

interface SelectionState {
  readonly selection: BoardSelection
  setSelection(selection: BoardSelection): void
  readonly surface: DraftSurface
}

/** The inspector as a place to write in, and the way to select something else, which asks about what is written. */
export function usePanelDrafts({ selection, setSelection, surface }: SelectionState) {
  const askedFor = useRef<BoardSelection>(undefined)
  /** `then` follows once it is selected. */
  const choose = (next: BoardSelection, then?: () => void) => {
    if (selectionEquals(next, selection)) {
      setSelection(next)
      return then?.()
    }
    if (askedFor.current && selectionEquals(next, askedFor.current)) return undefined
    askedFor.current = next
    const answer = (chosen: BoardSelection, after?: () => void) => () => {
      askedFor.current = undefined
      setSelection(chosen)
      after?.()
    }
    // A new record of what was selected tells the canvas to show that again.
    return leaveWithDrafts(answer(next, then), { stay: answer({ ...selection }), surface })
  }
  return { surface, choose }
}
