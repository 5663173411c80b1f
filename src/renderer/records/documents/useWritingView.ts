import { useMemo, useState, useSyncExternalStore } from 'react'

import type { WritingView, WritingViews } from '#renderer/kit/pages/FocusedWindow.tsx'

/** From this width on there is room for a text and its preview side by side. */
const ROOM_BESIDE = '(min-width: 1280px)'

/** The view of a writing window. One that has no room now comes back when there is. */
export function useWritingView(first: WritingView = 'side'): { view: WritingView; views: WritingViews } {
  const [wanted, want] = useState(first)
  const beside = useSyncExternalStore(watchRoom, () => window.matchMedia?.(ROOM_BESIDE).matches ?? true)
  const view = wanted === 'side' && !beside ? 'write' : wanted
  return { view, views: useMemo(() => ({ value: view, onChange: want, beside }), [view, beside]) }
}

function watchRoom(onChange: () => void): () => void {
  const query = window.matchMedia?.(ROOM_BESIDE)
  query?.addEventListener('change', onChange)
  return () => query?.removeEventListener('change', onChange)
}
