import { useSyncExternalStore } from 'react'

const NARROW = '(max-width: 1023px)'

/** Whether the window is narrow; no where the platform cannot tell. */
export function useNarrow(): boolean {
  return useSyncExternalStore(watch, () => window.matchMedia?.(NARROW).matches ?? false)
}

function watch(onChange: () => void): () => void {
  const query = window.matchMedia?.(NARROW)
  query?.addEventListener('change', onChange)
  return () => query?.removeEventListener('change', onChange)
}
