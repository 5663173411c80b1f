import { useCallback, useEffect, useRef } from 'react'

/**
 * Folding takes the press away that was pressed, so the one that undoes it takes the focus: the first in the panel that
 * is marked `data-fold`.
 */
export function useFoldPress(folded: boolean, collapse?: (collapsed: boolean) => void) {
  const panel = useRef<HTMLElement>(null)
  const pressed = useRef(false)
  useEffect(() => {
    if (pressed.current) panel.current?.querySelector<HTMLElement>('[data-fold]')?.focus()
    pressed.current = false
  }, [folded])

  const fold = useCallback(() => {
    pressed.current = true
    collapse?.(!folded)
  }, [collapse, folded])
  return { panel, fold }
}
