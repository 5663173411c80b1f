import { useEffect, useRef, useState } from 'react'

/** Answers the element that should have the focus when the dialog closes. */
export type ReturnFocus = () => HTMLElement | null | undefined

/** Whether the focus goes back where the owner says. Asked once, while the opener still has it. */
export function useReturnFocus(returnFocus?: ReturnFocus): boolean {
  const [opener] = useState(() => (returnFocus?.() ? document.activeElement : undefined))
  const asked = useRef(returnFocus)
  useEffect(() => {
    asked.current = returnFocus
  })

  const returns = opener !== undefined
  useEffect(() => {
    if (!returns) return
    return () => {
      const next = asked.current?.() ?? opener
      if (next instanceof HTMLElement && next.isConnected) next.focus()
    }
  }, [returns, opener])
  return returns
}
