import { useEffect } from 'react'

import { pageRow } from '#shared/places/pages.ts'
import { pageOver, type Place } from '#shared/places/place.ts'
import { writePlace } from '#shared/places/placeAddress.ts'

import type { FrameStore } from '../frame/frameStore.ts'
import { listAt } from './listsLeft.ts'
import { PlaceHistory } from './placeHistory.ts'
import { readingPlaces } from './readingPlaces.ts'
import { useSteady } from './useSteady.ts'

interface PlaceMoves {
  readonly open: (place: Place, stay: () => void) => void
  readonly nearest: (place: Place) => Promise<Place>
  readonly failed: (cause: unknown) => void
  readonly unknown: () => void
  /** The person has stayed at this place. */
  readonly settled: (place: Place) => void
}

/** Binds the window's history to the place that the frame holds. */
export function usePlaceHistory(frame: FrameStore, moves: PlaceMoves): void {
  const steady = useSteady(moves)

  useEffect(() => {
    const reading = readingPlaces(document)
    const history = new PlaceHistory(window, {
      ...steady,
      settled(place) {
        reading.arrived()
        steady.settled(place)
      },
      left: (step) => reading.leave(step, ...(told ? [writePlace(listAt(told) ?? told)] : [])),
      // Whoever opens a page over a home again goes on where they were, and is not taken away from what they are led to.
      wentOn(place) {
        const isThere = told?.scope === place.scope && told.page === place.page
        const { asked, pointed } = frame.get()
        if (isThere || asked || pointed) return
        if (pageRow(pageOver(place)).on === 'home') reading.comeBack(writePlace(place))
      },
      back: reading.comeBack,
    })
    // It hears of the place only: what a settled place leaves in the frame would settle it again, without an end.
    let told: Place | undefined
    const look = () => {
      const { place } = frame.get()
      if (place === told) return
      history.look(place)
      told = place
    }
    look()
    const stops = [frame.subscribe(look), history.listen(), reading.stop]
    return () => stops.forEach((stop) => stop())
  }, [frame, steady])
}
