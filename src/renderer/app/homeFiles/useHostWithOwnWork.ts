import { useCallback, useEffect, useMemo, useRef } from 'react'

import type { FrameState, FrameStore } from '#renderer/shell/frame/frameStore.ts'
import type { HostProps } from '#renderer/shell/parts/appProps.ts'
import { useLatest } from '#renderer/shell/places/useLatest.ts'

interface Writes {
  underway(): number
  refused(): number
  subscribe(listener: () => void): () => void
}

/** The host, told of all work that closing the window would lose, whatever screen holds it. */
export function useHostWithOwnWork(host: HostProps, frame: FrameStore, writes: Writes): HostProps {
  const latest = useLatest(host)
  const documentHolds = useRef(false)
  const told = useRef<{ holds?: boolean; refused?: number }>({})

  const tell = useCallback(() => {
    const { work, screen } = frame.get()
    const rows = refusedRows(screen)
    // What was refused is told by its count; only the person can say what becomes of it.
    const holds =
      (documentHolds.current && rows === 0) ||
      (work !== undefined && work.state !== 'clean' && work.state !== 'saved') ||
      writes.underway() > 0
    const refused = rows + writes.refused()
    const before = told.current
    told.current = { holds, refused }
    if (refused !== before.refused) latest.current.onRefusedWork?.(refused)
    if (holds !== before.holds) latest.current.onUnsavedWork?.(holds)
  }, [frame, writes, latest])

  useEffect(() => {
    tell()
    const ends = [frame.subscribe(tell), writes.subscribe(tell)]
    return () => ends.forEach((end) => end())
  }, [tell, frame, writes])

  useEffect(() => {
    // What was refused is held by this page alone, and would go with it.
    const guard = (leaving: Event) => {
      if (writes.underway() + writes.refused() > 0) leaving.preventDefault()
    }
    window.addEventListener('beforeunload', guard)
    return () => window.removeEventListener('beforeunload', guard)
  }, [writes])

  return useMemo(
    () => ({
      ...host,
      onUnsavedWork(holds) {
        documentHolds.current = holds
        tell()
      },
    }),
    [host, tell],
  )
}

function refusedRows(screen: FrameState['screen']): number {
  if (screen?.kind !== 'workspace' || !screen.notWritten) return 0
  return Math.max(1, screen.notWritten.rows.length)
}
