import { useEffect } from 'react'

import type { HostParts } from '../sources/shell.ts'

/** One step through the places a person was at. Never from under a dialog, which waits for its answer. */
export function goInHistory(way: 'back' | 'forward'): void {
  if (!dialogIsOpen()) history.go(way === 'back' ? -1 : 1)
}

function dialogIsOpen(): boolean {
  const dialogs = document.querySelectorAll('[role="dialog"], [role="alertdialog"]')
  return [...dialogs].some((dialog) => !dialog.closest('[aria-hidden="true"]'))
}

const WAY_OF_BUTTON: Readonly<Record<number, 'back' | 'forward'>> = { 3: 'back', 4: 'forward' }

/** The mouse's side buttons, in a window where no browser answers them. */
export function useMouseHistoryButtons({ backForward }: HostParts['windowChrome']): void {
  useEffect(() => {
    if (!backForward) return undefined
    const press = (event: MouseEvent) => {
      const way = WAY_OF_BUTTON[event.button]
      if (!way) return
      event.preventDefault()
      goInHistory(way)
    }
    window.addEventListener('mouseup', press)
    return () => window.removeEventListener('mouseup', press)
  }, [backForward])
}
