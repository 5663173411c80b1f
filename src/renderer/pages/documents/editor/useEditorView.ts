import { type RefObject, useLayoutEffect, useState } from 'react'

import type { WritingView } from '#renderer/kit/pages/FocusedWindow.tsx'
import { watchSize } from '#renderer/kit/tabs/watchSize.ts'

const ROOM_BESIDE_PX = 760
const NARROW_WINDOW_PX = 1100

interface ViewGiven {
  /** It is the editor of a writing window, which can show the preview beside the text. */
  isPane: boolean
  hasPreview: boolean
  disabled: boolean
  shownAs: WritingView | undefined
}

export interface EditorView {
  readonly view: WritingView
  /** Absent where the person has no choice. */
  readonly choose: ((view: WritingView) => void) | undefined
  readonly hasRoomBeside: boolean
}

/** What an editor shows. A view that has no room now comes back when there is. */
export function useEditorView(
  root: RefObject<HTMLElement | null>,
  { isPane, hasPreview, disabled, shownAs }: ViewGiven,
): EditorView {
  const [wanted, want] = useState<WritingView>(isPane ? 'side' : 'write')
  const [hasRoomBeside, setRoom] = useState(isPane)
  useLayoutEffect(() => {
    const editor = root.current
    if (!isPane || !editor) return
    const measure = () => {
      const width = editor.clientWidth || Infinity
      setRoom(width >= ROOM_BESIDE_PX && innerWidth > NARROW_WINDOW_PX)
    }
    measure()
    return watchSize([editor], measure)
  }, [root, isPane])

  if (!hasPreview) return { view: 'write', choose: undefined, hasRoomBeside }
  if (disabled) return { view: 'preview', choose: undefined, hasRoomBeside }
  if (shownAs) return { view: shownAs, choose: undefined, hasRoomBeside }
  return { view: wanted === 'side' && !hasRoomBeside ? 'write' : wanted, choose: want, hasRoomBeside }
}
