import { useEffect, useRef } from 'react'

import { useLatest } from '#renderer/shell/places/useLatest.ts'

import { showOn } from '../agentView/showOn.ts'
import type { WorkspaceParts } from '../workspaceParts.ts'

/** Shows once what the scope was opened for. */
export function useInitialPage(parts: Pick<WorkspaceParts, 'props' | 'requests' | 'session'>): void {
  const latest = useLatest(parts)
  const isShown = useRef(false)
  const { initialPage } = parts.props.navigation
  useEffect(() => {
    if (!initialPage || isShown.current) return
    isShown.current = true
    showOn(latest.current, initialPage)
  }, [initialPage, latest])
}
