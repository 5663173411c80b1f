import { useEffect } from 'react'

import { readPlace } from '#shared/places/placeAddress.ts'

import type { HostParts } from '../sources/shell.ts'

/** One step through the places a person was at. Never from under a dialog, which waits for its answer. */
export function goInHistory(way: 'back' | 'forward'): void {
  if (!dialogIsOpen()) history.go(way === 'back' ? -1 : 1)
}

/**
 * Back to where a person came from to the records of a page, however many of them they looked at since. Answers whether
 * the window knows such a place: not where it was opened on a record, nor in a browser that tells nothing of its history.
 */
export function goBackFrom(page: string): boolean {
  const { navigation } = globalThis as { navigation?: Navigation }
  const at = navigation?.currentEntry?.index ?? 0
  const pages = navigation?.entries().map(({ url }) => url && readPlace(new URL(url).hash)?.page) ?? []
  const before = pages.slice(0, at).findLastIndex((each) => each && each !== page)
  if (before < 0) return false
  history.go(before - at)
  return true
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
