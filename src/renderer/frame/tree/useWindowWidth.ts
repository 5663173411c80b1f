import { useSyncExternalStore } from 'react'

export function useWindowWidth(): number {
  return useSyncExternalStore(watch, () => window.innerWidth)
}

function watch(listener: () => void): () => void {
  window.addEventListener('resize', listener)
  return () => window.removeEventListener('resize', listener)
}

/** Whether the frame is as narrow as a phone, in the text size that the person reads. */
export function isPhoneWide(textSize: number, windowWidth = window.innerWidth): boolean {
  return windowWidth <= (600 * textSize) / 100
}
