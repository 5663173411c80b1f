import { useEffect, useEffectEvent } from 'react'

/**
 * Whatever way a person prints the window, a page that scrolls or zooms prints whole: `lay` lays it out for paper, and
 * answers how to take that away again.
 */
export function usePrintedWhole(
  pageOf: () => HTMLElement | null,
  lay: (page: HTMLElement) => (() => void) | undefined,
): void {
  const layPage = useEffectEvent(() => {
    const page = pageOf()
    return page && !isCovered(page) ? lay(page) : undefined
  })
  useEffect(() => {
    let release: (() => void) | undefined
    const end = () => {
      release?.()
      release = undefined
    }
    const begin = () => {
      end()
      release = layPage()
    }
    // By then the page is in its light look and all of it is drawn: that is done as the event comes in.
    window.addEventListener('beforeprint', begin)
    window.addEventListener('afterprint', end)
    return () => {
      window.removeEventListener('beforeprint', begin)
      window.removeEventListener('afterprint', end)
      end()
    }
  }, [])
}

/** What lies over a page prints instead of it: a dialog, a page of the frame, or one that was laid out on paper. */
function isCovered(page: Element): boolean {
  if (document.querySelector('body > .kit-modal')) return true
  if (document.body.hasAttribute('data-print-page') || page.closest('[data-still-board]')) return true
  return Boolean(page.closest('.kit-frame__main')?.querySelector('.kit-place'))
}
