import { useEffect } from 'react'

import type { FrameState, FrameStore } from '#renderer/shell/frame/frameStore.ts'
import type { ClosingTold } from '#renderer/shell/parts/appProps.ts'

interface Writes {
  underway(): number
  refused(): number
  subscribe(listener: () => void): () => void
}

/** Tells of all work that closing the window would lose, whatever screen holds it. */
export function useClosingTold(
  closing: ClosingTold,
  frame: FrameStore,
  writes: Writes,
  /** The page alone keeps the work. */
  isKeptNowhere: boolean,
): void {
  useEffect(() => {
    let told: { holds?: boolean; refused?: number } = {}
    const tell = () => {
      const { unsaved = false, work, screen } = frame.get()
      const rows = refusedRows(screen)
      // What was refused is told by its count; only the person can say what becomes of it.
      const holds =
        (unsaved && rows === 0) ||
        (work !== undefined && work.state !== 'clean' && work.state !== 'saved') ||
        writes.underway() > 0
      const refused = rows + writes.refused()
      const before = told
      told = { holds, refused }
      if (refused !== before.refused) closing.onRefusedWork(refused)
      if (holds !== before.holds) closing.onUnsavedWork(holds)
    }
    tell()
    const ends = [frame.subscribe(tell), writes.subscribe(tell)]
    return () => ends.forEach((end) => end())
  }, [closing, frame, writes])

  useEffect(() => {
    // What was refused is kept by this page alone, and would go with it.
    const guard = (leaving: Event) => {
      if (isKeptNowhere || writes.underway() + writes.refused() > 0) leaving.preventDefault()
    }
    window.addEventListener('beforeunload', guard)
    return () => window.removeEventListener('beforeunload', guard)
  }, [writes, isKeptNowhere])
}

function refusedRows(screen: FrameState['screen']): number {
  if (screen?.kind !== 'workspace' || !screen.notWritten) return 0
  return Math.max(1, screen.notWritten.rows.length)
}
