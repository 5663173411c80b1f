import { useCallback, useEffect, useRef } from 'react'

/** Whether what asks is still on the screen, for an answer that comes late. */
export function useIsOpen(): () => boolean {
  const open = useRef(true)
  useEffect(() => {
    open.current = true
    return () => {
      open.current = false
    }
  }, [])
  return useCallback(() => open.current, [])
}
