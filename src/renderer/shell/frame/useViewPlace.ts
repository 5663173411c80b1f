import type { Place } from '#shared/places/place.ts'

import { useFrame, useFrameStore } from './usePlace.ts'

/** How the person looks at a view. A page may stand over it, with choices of its own. */
export function useViewPlace(page: string, id: string): Partial<Place> {
  const frame = useFrameStore()
  const place = useFrame(frame, 'place')
  const under = useFrame(frame, 'under') ?? []
  return [...under, place].findLast((each) => each.page === page && each.id === id) ?? {}
}
