import { createContext } from 'react'

import type { Place, ViewFacets } from '#shared/places/place.ts'

/** The tab, the look and the record of the page up, as the frame around it holds them. */
export interface PlaceTab {
  readonly tab?: string
  /** `of` is the page whose tab it is; absent is the page up. */
  choose(tab: string | undefined, of?: string): void
  readonly record?: string
  readonly recordOf?: string
  /** Absent where the frame holds no records. */
  chooseRecord?(record: string | undefined, of: string): void
  readonly look?: string
  chooseLook(look: string | undefined, of?: string): void
  /** The tab of a page that is not up yet. */
  chooseFor(of: string, tab: string): void
  go(place: Place): void
}

export interface PlaceList {
  readonly list?: string
  readonly pick?: string
  choose(list: string, pick: string | undefined, of: string): void
}

export type Facets = Omit<ViewFacets, 'of'>

export interface PlaceFacets {
  of(viewId: string): Facets | undefined
  choose(viewId: string, facets: Facets): void
}

/** The colouring and the day in which the reader sees a sheet or a map. */
export interface Reading {
  readonly colour?: string
  readonly day?: string
}

export interface PlaceReading {
  readonly reading: Reading
  choose(reading: Reading): void
}

/** All four are absent outside a frame; the hooks of `placeHooks` then keep the choice in the page. */
export const PlaceTabContext = createContext<PlaceTab | undefined>(undefined)
export const PlaceListContext = createContext<PlaceList | undefined>(undefined)
export const PlaceFacetsContext = createContext<PlaceFacets | undefined>(undefined)
export const PlaceReadingContext = createContext<PlaceReading | undefined>(undefined)
