import { useEffect, useRef } from 'react'

/** Gives the focus to the control that opened a surface whenever that surface has closed. */
export function useFocusBack(open: boolean, control: HTMLElement | null): void {
  const wasOpen = useRef(false)
  // Not sooner: until its own effects are gone, the closing surface takes the focus back.
  useEffect(() => {
    if (wasOpen.current && !open) control?.focus()
    wasOpen.current = open
  }, [open, control])
}
