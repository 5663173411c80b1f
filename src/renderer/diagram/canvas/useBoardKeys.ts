import { useReactFlowStoreApi } from '@xyflow/react'
import { type FocusEvent, type KeyboardEvent, type PointerEvent, type RefObject, useRef } from 'react'

import { useEditor } from '../editorShell/editorContext.ts'
import { keyboardIntent } from '../keyboardWalk/keyboardIntent.ts'
import { useIntoSight } from './useIntoSight.ts'

/** What gets the focus so soon after a press got it from the pointer, and is in view. */
const POINTER_FOCUS_MS = 300

interface StartedLine {
  readonly from: string | undefined
  leadTo(cardId: string): void
}

/** What keys do on the cards and lines of a board, and bringing what they reach into view. */
export function useBoardKeys(container: RefObject<HTMLElement | null>, line: StartedLine) {
  const { state, panel } = useEditor()
  const intoSight = useIntoSight(container)
  const { optionsStore } = useReactFlowStoreApi()
  const pressedAt = useRef(-Infinity)

  return {
    onPointerDownCapture({ shiftKey }: PointerEvent) {
      pressedAt.current = performance.now()
      // On a busy board the canvas hears of the key only after the press, which would then let go of the other cards.
      optionsStore.setState({ multiSelectionActive: shiftKey })
    },
    onKeyDown(event: KeyboardEvent) {
      const intent = event.defaultPrevented
        ? undefined
        : keyboardIntent(event.nativeEvent, state.selection, line.from)
      if (!intent) return
      event.preventDefault()
      if (intent.kind === 'select') panel.choose(intent.selection)
      else line.leadTo(intent.targetId)
    },
    onFocus({ target }: FocusEvent) {
      const item = target.closest('.react-flow__node, .bk-group__name')
      const isByPointer = performance.now() - pressedAt.current < POINTER_FOCUS_MS
      if (item?.matches(':focus-visible') && !isByPointer) intoSight(item.getBoundingClientRect())
    },
  }
}
