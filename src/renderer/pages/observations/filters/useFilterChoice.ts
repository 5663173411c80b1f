import { useCallback, useMemo, useRef, useState } from 'react'

import { useChoose, useFrameStore, usePlace } from '#renderer/shell/frame/usePlace.ts'
import type { ObservationFilters } from '#renderer/shell/preferences/savedFilters.ts'

import { NO_FILTERS } from './applyFilters.ts'

export interface FilterChoice {
  readonly filters: ObservationFilters
  /** Given the filters as they stand by then, since one press may change them twice. */
  setFilters(change: (now: ObservationFilters) => ObservationFilters): void
}

/** The filters that a person set. What observations are about stands in the place, so that a link can ask for it. */
export function useFilterChoice(): FilterChoice {
  const { look } = usePlace()
  const frame = useFrameStore()
  const choose = useChoose()
  const [held, hold] = useState(NO_FILTERS)
  const now = useRef(held)

  const setFilters = useCallback<FilterChoice['setFilters']>(
    (change) => {
      const { about = [], ...next } = change(withAbout(now.current, frame.get().place.look))
      now.current = next
      hold(next)
      const said = new URLSearchParams(about.map((id) => ['about', id])).toString()
      choose({ look: said === '' ? undefined : said })
    },
    [frame, choose],
  )
  return { filters: useMemo(() => withAbout(held, look), [held, look]), setFilters }
}

function withAbout(filters: ObservationFilters, look: string | undefined): ObservationFilters {
  const about = new URLSearchParams(look).getAll('about')
  return about.length > 0 ? { ...filters, about } : filters
}
