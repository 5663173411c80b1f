import { createContext, use } from 'react'

/** What the frame offers to pages that stand in it. */
export interface PlaceHost {
  /** Where pages are mounted: in the main column, after the view. */
  readonly page?: HTMLElement | undefined
  /** Where the tabs of the open scope's views are drawn. */
  readonly views?: HTMLElement | undefined
  /** Whether a page is the current place. */
  readonly pageUp?: boolean | undefined
  /** The path of the scope that the person is in now. */
  readonly scope?: (() => string) | undefined
}

export const PlaceHostContext = createContext<PlaceHost | undefined>(undefined)

/** The frame's place host; nothing where no frame is around. */
export const usePlaceHost = (): PlaceHost | undefined => use(PlaceHostContext)
