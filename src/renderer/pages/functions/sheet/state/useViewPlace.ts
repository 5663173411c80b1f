import { useFrame, useFrameStore } from '#renderer/shell/frame/usePlace.ts'
import type { Place } from '#shared/places/place.ts'

/** How the person looks at a view. A page may stand over it, with choices of its own. */
export function useViewPlace(page: 'map' | 'sheet', id: string): Partial<Place> {
  const frame = useFrameStore()
  const place = useFrame(frame, 'place')
  const under = useFrame(frame, 'under') ?? []
  return [...under, place].findLast((each) => each.page === page && each.id === id) ?? {}
}
