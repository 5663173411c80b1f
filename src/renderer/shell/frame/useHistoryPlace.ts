import { use, useEffect, useRef } from 'react'

import { useLatest } from '../places/useLatest.ts'
import { FrameStoreContext } from './useFrameFacts.ts'

interface HistoryPage {
  readonly pageOpen: boolean
  readonly openPage: () => void
  readonly closePage: () => void
}

/** Keeps a history page and the frame's place of it in step, whichever of the two moves. */
export function useHistoryPlace(page: HistoryPage | undefined): void {
  const store = use(FrameStoreContext)
  const latest = useLatest(page)
  const pageOpen = page?.pageOpen ?? false
  const told = useRef(pageOpen)

  useEffect(() => {
    if (told.current === pageOpen) return
    told.current = pageOpen
    if (store && Boolean(store.get().history) !== pageOpen) store.set({ history: pageOpen })
  }, [store, pageOpen])

  useEffect(() => {
    if (!store) return undefined
    let heard = false
    const follow = () => {
      const wanted = Boolean(store.get().history)
      if (wanted === heard) return
      heard = wanted
      const now = latest.current
      if (now && wanted !== now.pageOpen) (wanted ? now.openPage : now.closePage)()
    }
    follow()
    return store.subscribe(follow)
  }, [store, latest])
}
