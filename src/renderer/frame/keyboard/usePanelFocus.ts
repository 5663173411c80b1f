import { useEffect, useRef } from 'react'

import type { FramePanel } from '#shared/places/place.ts'

export function sidePanel(): HTMLElement | null {
  return document.querySelector<HTMLElement>('.kit-frame__panel')
}

/** A panel that was opened from the bar takes the focus, and gives it back to its opener as it closes. */
export function usePanelFocus(panel: FramePanel | undefined): void {
  const isOpen = panel !== undefined
  const wasOpen = useRef(false)
  const opener = useRef<HTMLElement>(undefined)

  useEffect(() => {
    if (wasOpen.current === isOpen) return
    wasOpen.current = isOpen
    const focused = document.activeElement
    const isNowhere = !focused || focused === document.body

    if (!isOpen) {
      if (isNowhere && opener.current?.isConnected) opener.current.focus()
      opener.current = undefined
    } else if (isNowhere || focused.closest('.kit-frame__one')) {
      opener.current = focused instanceof HTMLElement ? focused : undefined
      sidePanel()?.focus({ preventScroll: true })
    }
  }, [isOpen])
}
