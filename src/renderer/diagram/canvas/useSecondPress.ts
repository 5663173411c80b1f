import { type RefObject, useEffect } from 'react'

import { useLatest } from '#renderer/shell/places/useLatest.ts'

/**
 * The first press on a card can open a panel or move the board, so that the second one of a double press
 * meets something else. It was still meant for the card.
 */
export function useSecondPress(
  container: RefObject<HTMLElement | null>,
  onDoublePress: (cardId: string) => void,
): void {
  const latest = useLatest(onDoublePress)

  useEffect(() => {
    let first: string | undefined
    const cardUnder = ({ target }: Event) => {
      const card = target instanceof Element ? target.closest('.react-flow__node') : undefined
      return card && container.current?.contains(card) ? card.getAttribute('data-id') : undefined
    }
    const heard = (event: MouseEvent) => {
      if (event.type === 'click' && event.detail === 1) first = cardUnder(event) ?? undefined
      if (event.detail !== 2 || first === undefined || cardUnder(event) === first) return
      event.preventDefault()
      event.stopPropagation()
      if (event.type === 'dblclick') latest.current(first)
    }
    // Held back from its beginning, it selects no words and opens nothing in the panel.
    const kinds = ['mousedown', 'click', 'dblclick'] as const
    for (const kind of kinds) window.addEventListener(kind, heard, true)
    return () => {
      for (const kind of kinds) window.removeEventListener(kind, heard, true)
    }
  }, [container, latest])
}
