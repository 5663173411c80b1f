import { useMemo } from 'react'

import { useLatest } from '#renderer/shell/places/useLatest.ts'

import { type RenderedScope, type RendererView, rendererView } from './rendererView.ts'

/** Made once for each opening of a scope. */
export function useRendererView(scope: RenderedScope): RendererView {
  const latest = useLatest(scope)
  return useMemo(() => rendererView(() => latest.current), [latest])
}
