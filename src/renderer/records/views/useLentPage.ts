import { useEffect } from 'react'

import type { PageHandle } from './pageHandle.ts'

/** Lends agents what the page of a view shows, for as long as it is up. */
export function useLentPage(
  onHandle: (handle: PageHandle | undefined) => void,
  { diagramId, selectedId, colourBy, capture }: PageHandle,
): void {
  useEffect(() => {
    onHandle({ diagramId, selectedId, colourBy, capture })
    return () => onHandle(undefined)
  }, [onHandle, diagramId, selectedId, colourBy, capture])
}
