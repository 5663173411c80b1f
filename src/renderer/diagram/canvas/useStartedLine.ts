import { type MouseEvent as ReactMouseEvent, type RefObject, useEffect, useState } from 'react'

import { useEditor } from '../editorShell/editorContext.ts'
import { hearEscape } from './hearEscape.ts'

/**
 * A line that was started from the menu of a card and leads to the card that is pressed next. Until then a press on
 * the board does nothing else.
 */
export function useStartedLine(container: RefObject<HTMLElement | null>) {
  const { state, diagram, readOnly } = useEditor()
  const board = `${diagram.id} ${readOnly}`
  const [started, setStarted] = useState<{ readonly from: string; readonly on: string }>()
  const from = started?.on === board ? started.from : undefined
  const stop = () => setStarted(undefined)
  const leadTo = (cardId: string) => {
    if (from !== undefined && cardId !== from) state.actions.connect(from, cardId)
    stop()
  }

  useEffect(() => (from === undefined ? undefined : hearEscape(() => setStarted(undefined))), [from])

  return {
    from,
    start: (cardId: string) => setStarted({ from: cardId, on: board }),
    stop,
    leadTo,
    onClickCapture(event: ReactMouseEvent) {
      if (from === undefined || !(event.target instanceof Element)) return
      const card = event.target.closest('.react-flow__node')?.getAttribute('data-id')
      const isPane = event.target.closest('.react-flow__pane') !== null
      if (!container.current?.contains(event.target) || (!card && !isPane)) return
      event.stopPropagation()
      if (card) leadTo(card)
      else stop()
    },
  }
}
