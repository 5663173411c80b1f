import { useCallback, useEffect, useRef } from 'react'

import { type Place, samePlace } from '#shared/places/place.ts'

import { PlaceHistory } from './placeHistory.ts'
import { placeOf, type Screen } from './screenOf.ts'
import { useLatest } from './useLatest.ts'

interface PlaceMoves {
  readonly open: (place: Place, stay: () => void) => void
  readonly nearest: (place: Place) => Promise<Place>
  readonly failed: (cause: unknown) => void
  readonly unknown: () => void
  /** The person has stayed on this screen. */
  readonly settled?: (screen: Screen) => void
}

/** Binds the window's history to the screens; answers what is to be told of every screen. */
export function usePlaceHistory(moves: PlaceMoves): (screen: Screen) => void {
  const latest = useLatest(moves)
  const last = useRef<Screen>(undefined)
  const history = useRef<PlaceHistory>(undefined)

  useEffect(() => {
    const kept = new PlaceHistory(window, {
      open: (place, stay) => latest.current.open(place, stay),
      nearest: (place) => latest.current.nearest(place),
      failed: (cause) => latest.current.failed(cause),
      unknown: () => latest.current.unknown(),
      settled(place) {
        const screen = last.current
        if (screen && samePlace(placeOf(screen), place)) latest.current.settled?.(screen)
      },
    })
    history.current = kept
    if (last.current) kept.look(placeOf(last.current))
    return kept.listen()
  }, [latest])

  return useCallback((screen) => {
    last.current = screen
    history.current?.look(placeOf(screen))
  }, [])
}
