import type { PopoverActions } from '@mui/material/Popover'
import { useForkRef } from '@mui/material/utils'
import { type Ref, useCallback, useRef } from 'react'

const WINDOW_MARGIN = 16

/** Places a popover again when what it holds has grown over the edge of the window. */
export function useStaysInWindow(action?: Ref<PopoverActions>) {
  const actions = useRef<PopoverActions>(null)
  const watch = useRef<ResizeObserver>(undefined)
  const keep = useForkRef(actions, action)

  const paperRef = useCallback((paper: Element | null) => {
    watch.current?.disconnect()
    if (!paper || !('ResizeObserver' in globalThis)) return
    watch.current = new ResizeObserver(() => {
      const { top, bottom } = paper.getBoundingClientRect()
      if (top < 0 || bottom > innerHeight - WINDOW_MARGIN) actions.current?.updatePosition()
    })
    watch.current.observe(paper)
  }, [])
  return { keep, paperRef }
}
