import { type MouseEvent, useState } from 'react'

/** What a button keeps that opens a menu. */
export function useAnchored() {
  const [anchor, setAnchor] = useState<HTMLElement | null>(null)
  const [open, setOpen] = useState(false)
  return {
    anchor,
    setAnchor,
    open,
    toggle(press: MouseEvent) {
      press.stopPropagation()
      setOpen(!open)
    },
    close: () => setOpen(false),
  }
}
