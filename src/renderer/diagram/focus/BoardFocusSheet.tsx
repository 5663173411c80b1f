import { useSyncExternalStore } from 'react'

import { focusSheet, type FoundCards, foundSheet } from './focusSheet.ts'
import type { BoardFocus } from './useBoardFocus.ts'

/** Dims what is out of focus. */
export function BoardFocusSheet({ focus }: { readonly focus: BoardFocus }) {
  const state = useSyncExternalStore(focus.subscribe, focus.get)
  return state && <style data-bk-focus="">{focusSheet(state)}</style>
}

/** Outlines the cards that a search found. */
export function BoardFoundSheet({ found }: { readonly found: FoundCards }) {
  const text = foundSheet(found)
  return text ? <style data-bk-found="">{text}</style> : null
}
