import { type RefObject, useEffect } from 'react'

/**
 * The first press on a card or on the board itself can open a panel or move the board, so that the second one of
 * a double press meets something else. It was still meant for what the first one met.
 */
export function useSecondPress(container: RefObject<HTMLElement | null>): void {
  useEffect(() => {
    let first: Element | undefined
    const metBy = ({ target }: Event) => {
      if (!(target instanceof Element) || !container.current?.contains(target)) return undefined
      return target.closest('.react-flow__node') ?? (target.matches('.react-flow__pane') ? target : undefined)
    }
    const heard = (event: MouseEvent) => {
      if (event.type === 'click' && event.detail === 1) first = metBy(event)
      if (event.detail !== 2 || !first || metBy(event) === first) return
      event.preventDefault()
      event.stopPropagation()
      if (event.type !== 'dblclick') return
      const { clientX, clientY } = event
      first.dispatchEvent(new MouseEvent('dblclick', { bubbles: true, clientX, clientY }))
    }
    // Held back from its beginning, it selects no words and opens nothing in the panel.
    const kinds = ['mousedown', 'click', 'dblclick'] as const
    for (const kind of kinds) window.addEventListener(kind, heard, true)
    return () => {
      for (const kind of kinds) window.removeEventListener(kind, heard, true)
    }
  }, [container])
}
