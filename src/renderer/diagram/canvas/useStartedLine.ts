import { type MouseEvent as ReactMouseEvent, type RefObject, useEffect, useState } from 'react'

import { claimKey } from '#renderer/kit/keys/keyClaims.ts'

import { useEditor } from '../editorShell/editorContext.ts'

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

  useEffect(() => {
    if (from === undefined) return undefined
    const onKeyDown = (event: KeyboardEvent) => {
      if (event.key !== 'Escape') return
      claimKey(event)
      setStarted(undefined)
    }
    document.addEventListener('keydown', onKeyDown, { capture: true })
    return () => document.removeEventListener('keydown', onKeyDown, { capture: true })
  }, [from])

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
