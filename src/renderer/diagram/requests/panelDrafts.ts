import { useRef } from 'react'

import { useDraftSurface } from '#renderer/kit/drafts/DraftArea.tsx'
import { leaveWithDrafts } from '#renderer/kit/drafts/leaveWithDrafts.ts'

import { type BoardSelection, selectionEquals } from '../edits/boardSelection.ts'

interface SelectionState {
  readonly selection: BoardSelection
  setSelection(selection: BoardSelection): void
}

/** The inspector as a place to write in, and the way to select something else, which asks about what is written. */
export function usePanelDrafts({ selection, setSelection }: SelectionState) {
  const surface = useDraftSurface()
  const askedFor = useRef<BoardSelection>(undefined)
  const choose = (next: BoardSelection) => {
    if (selectionEquals(next, selection)) return setSelection(next)
    if (askedFor.current && selectionEquals(next, askedFor.current)) return undefined
    askedFor.current = next
    const answer = (chosen: BoardSelection) => () => {
      askedFor.current = undefined
      setSelection(chosen)
    }
    // A new record of what was selected tells the canvas to show that again.
    return leaveWithDrafts(answer(next), { stay: answer({ ...selection }), surface })
  }
  return { surface, choose }
}
