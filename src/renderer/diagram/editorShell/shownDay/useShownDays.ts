import { useMemo, useState } from 'react'

import { useLatest } from '#renderer/shell/places/useLatest.ts'

import type { Looks } from './dayShown.ts'

/** The views that a person looks at on another day than the saved one. */
export interface ShownDays {
  readonly days: Looks
  /** No day is today. On its own day a view is no longer looked at. */
  show(viewId: string, day?: string): void
  forget(viewId: string): void
}

export function useShownDays(savedOf: (viewId: string) => string | undefined): ShownDays {
  const [days, setDays] = useState<Looks>({})
  const saved = useLatest(savedOf)

  const acts = useMemo(() => {
    const forget = (viewId: string) => setDays((held) => (held[viewId] ? without(held, viewId) : held))
    return {
      forget,
      show(viewId: string, day?: string) {
        if (day === saved.current(viewId)) return forget(viewId)
        const look = day === undefined ? {} : { day }
        return setDays((held) => {
          const before = held[viewId]
          return before && before.day === day ? held : { ...held, [viewId]: look }
        })
      },
    }
  }, [saved])

  return useMemo(() => ({ days, ...acts }), [days, acts])
}

function without(looks: Looks, viewId: string): Looks {
  return Object.fromEntries(Object.entries(looks).filter(([id]) => id !== viewId))
}
