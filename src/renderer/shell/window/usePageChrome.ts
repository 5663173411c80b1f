import { useMemo } from 'react'

import type { HostParts } from '../sources/shell.ts'

/** What a page leaves free at the top of the window, in pixels. */
export interface PageChrome {
  readonly topInset?: number
}

type WindowChrome = HostParts['windowChrome']

/** A page over the window begins at its very top: the page's own bar makes room for the window's buttons. */
const FROM_THE_TOP: PageChrome = {}

export function usePageChrome(windowChrome: WindowChrome): {
  readonly pageChrome: PageChrome
  readonly windowChrome: WindowChrome
} {
  return useMemo(() => ({ pageChrome: FROM_THE_TOP, windowChrome }), [windowChrome])
}
