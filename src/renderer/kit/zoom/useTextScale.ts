import { useSyncExternalStore } from 'react'

import { textScale } from '../theme/tokenVariables.ts'

/** The person's text size, where 1 is the normal one. */
export function useTextScale(): number {
  return useSyncExternalStore(watchTextSize, textScale)
}

function watchTextSize(onChange: () => void): () => void {
  const watch = new MutationObserver(onChange)
  watch.observe(document.documentElement, { attributeFilter: ['data-text-size'] })
  return () => watch.disconnect()
}
