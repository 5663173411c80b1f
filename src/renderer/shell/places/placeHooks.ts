import { use, useCallback, useState } from 'react'

import { given } from '#shared/given.ts'
import type { Place } from '#shared/places/place.ts'

import {
  type Facets,
  PlaceFacetsContext,
  PlaceListContext,
  PlaceReadingContext,
  PlaceTabContext,
  type Reading,
} from './placeContexts.ts'
import { useLatest } from './useLatest.ts'

// Each setter keeps the choice in the page as well, so that a page works the same where no frame is around it.

/** The tab of the page, as its place names it. */
export function usePlaceTab<Tab extends string = string>(
  first: NoInfer<Tab>,
  of?: string,
): readonly [tab: Tab, choose: (tab: Tab) => void] {
  const frame = use(PlaceTabContext)
  const latest = useLatest(frame)
  const [own, setOwn] = useState<Tab>(first)
  const choose = useCallback(
    (tab: Tab) => {
      setOwn(tab)
      latest.current?.choose(tab, of)
    },
    [latest, of],
  )
  // The frame holds a tab for a page only when that page has it.
  return [frame ? ((frame.tab as Tab | undefined) ?? first) : own, choose]
}

/** The tab of a page that is not up yet. */
export function usePlaceTabFor(page: string): (tab: string) => void {
  const latest = useLatest(use(PlaceTabContext))
  return useCallback((tab) => latest.current?.chooseFor(page, tab), [latest, page])
}

/** The record picked on the page, such as a person. */
export function usePlaceRecord(
  of: string,
  first?: string,
): readonly [record: string | undefined, choose: (record: string | undefined) => void] {
  const frame = use(PlaceTabContext)
  const latest = useLatest(frame)
  const [own, setOwn] = useState(first)
  const choose = useCallback(
    (record: string | undefined) => {
      setOwn(record)
      latest.current?.chooseRecord?.(record, of)
    },
    [latest, of],
  )
  if (!frame?.chooseRecord) return [own, choose]
  return [frame.recordOf === of ? frame.record : undefined, choose]
}

/** What the page looks at within its tab. */
export function usePlaceLook(
  of?: string,
): readonly [look: string | undefined, choose: (look: string | undefined) => void] {
  const frame = use(PlaceTabContext)
  const latest = useLatest(frame)
  const [own, setOwn] = useState<string>()
  const choose = useCallback(
    (look: string | undefined) => {
      setOwn(look)
      latest.current?.chooseLook(look, of)
    },
    [latest, of],
  )
  return [frame ? frame.look : own, choose]
}

/** How the list of the page is looked at, as its text, and the row picked. */
export function usePlaceList(
  of: string,
): readonly [
  list: string,
  pick: string | undefined,
  choose: (list: string, pick: string | undefined) => void,
] {
  const frame = use(PlaceListContext)
  const latest = useLatest(frame)
  const [own, setOwn] = useState<{ list: string; pick?: string | undefined }>({ list: '' })
  const choose = useCallback(
    (list: string, pick: string | undefined) => {
      setOwn({ list, pick })
      latest.current?.choose(list, pick, of)
    },
    [latest, of],
  )
  const { list = '', pick } = frame ?? own
  return [list, pick, choose]
}

const NO_FACETS: Facets = {}

/** An undefined facet is let go. */
type FacetsPatch = { readonly [Facet in keyof Facets]: Facets[Facet] | undefined }

export function useViewFacets(
  viewId: string,
): readonly [facets: Facets, choose: (patch: FacetsPatch) => void] {
  const frame = use(PlaceFacetsContext)
  const [own, setOwn] = useState(NO_FACETS)
  const facets = frame ? (frame.of(viewId) ?? NO_FACETS) : own
  const choose = (patch: FacetsPatch) => {
    const next: Facets = given({ ...facets, ...patch })
    setOwn(next)
    frame?.choose(viewId, next)
  }
  return [facets, choose]
}

const NO_READING: Reading = {}

/** The colouring and the day in which a sheet or a map is read. */
export function usePlaceReading(): readonly [reading: Reading, choose: (reading: Reading) => void] {
  const frame = use(PlaceReadingContext)
  const [own, setOwn] = useState(NO_READING)
  const choose = (reading: Reading) => {
    setOwn(reading)
    frame?.choose(reading)
  }
  return [frame?.reading ?? own, choose]
}

/** Opens a place; absent outside a frame. */
export function usePlaceGo(): ((place: Place) => void) | undefined {
  return use(PlaceTabContext)?.go
}
