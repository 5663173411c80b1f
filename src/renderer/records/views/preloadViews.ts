import { useEffect, useMemo } from 'react'

import { viewPages } from '#renderer/lazyParts.ts'
import type { StoredModel } from '#renderer/model/kinds/workingModel.ts'

/** The scripts that a scope's views and observations are drawn by, as far as they are parts of their own. */
export type ViewScripts = ReadonlyMap<string, { preload(): Promise<void> }>

const LATEST_MS = 2000
/** In a browser that does not tell when it is idle. */
const LATER_MS = 500

/** Fetches, while the page has nothing to do, what draws the views of the scope whose home is up. */
export function usePreloadViews(model: StoredModel | undefined, scripts: ViewScripts = viewPages): void {
  const wanted = useMemo(() => (model ? kindsIn(model).join() : ''), [model])
  useEffect(() => {
    const parts = wanted.split(',').flatMap((kind) => scripts.get(kind) ?? [])
    if (parts.length === 0) return undefined
    // Whatever does not arrive is fetched again when it is opened.
    const fetchAll = () => parts.forEach((part) => void part.preload().catch(() => undefined))
    if ('requestIdleCallback' in globalThis) {
      const asked = requestIdleCallback(fetchAll, { timeout: LATEST_MS })
      return () => cancelIdleCallback(asked)
    }
    const timer = setTimeout(fetchAll, LATER_MS)
    return () => clearTimeout(timer)
  }, [wanted, scripts])
}

function kindsIn({ diagrams, observations = [] }: StoredModel): readonly string[] {
  const kinds = new Set<string>(diagrams.map(({ kind }) => kind))
  return [...kinds, ...(observations.length > 0 ? ['observations'] : [])]
}
