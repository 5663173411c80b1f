import { useSyncExternalStore } from 'react'

export interface HistoryEnds {
  readonly canGoBack: boolean
  readonly canGoForward: boolean
}

/** Where the window cannot tell; a press at an end then does nothing. */
const UNKNOWN: HistoryEnds = { canGoBack: true, canGoForward: true }

type WindowNavigation = EventTarget & HistoryEnds

/** What the window tells of its history; nothing in engines without it. */
function navigationOf(): WindowNavigation | undefined {
  return (globalThis as { navigation?: WindowNavigation }).navigation
}

function readEnds(navigation: WindowNavigation | undefined): HistoryEnds {
  if (!navigation) return UNKNOWN
  const { canGoBack, canGoForward } = navigation
  return { canGoBack, canGoForward }
}

const MOVES = ['currententrychange', 'navigatesuccess']

export function useHistoryEnds(): HistoryEnds {
  const canGoBack = useSyncExternalStore(watch, () => readEnds(navigationOf()).canGoBack)
  const canGoForward = useSyncExternalStore(watch, () => readEnds(navigationOf()).canGoForward)
  return { canGoBack, canGoForward }
}

function watch(listener: () => void): () => void {
  const navigation = navigationOf()
  for (const move of MOVES) navigation?.addEventListener(move, listener)
  return () => {
    for (const move of MOVES) navigation?.removeEventListener(move, listener)
  }
}
