import type { StoredDiagram } from '#renderer/model/kinds/diagram.ts'
import { mapDay } from '#renderer/model/sheets/mapDay.ts'
import { useChoose } from '#renderer/shell/frame/usePlace.ts'
import { useViewPlace } from '#renderer/shell/frame/useViewPlace.ts'
import { useParts } from '#renderer/shell/parts/useParts.ts'

/** The day as of which a map is read: the one that is looked at, else its own, else that of the scope's sheet. */
export function useMapDay(map: StoredDiagram, views: readonly StoredDiagram[]) {
  const { todayDay } = useParts()
  const { day } = useViewPlace('map', map.id)
  const choose = useChoose()
  const own = mapDay(map, views, todayDay)
  return {
    day: day ?? own,
    /** Another day than the map keeps, so that nothing may be changed. */
    looking: day !== undefined && day !== map.asOf,
    /** Without a day it is today, which is a look where the map keeps another. */
    chooseDay: (next?: string) => choose({ day: next ?? (own === todayDay ? undefined : todayDay) }),
    /** Nothing where the map comes to that day by itself, and so goes on with the calendar. */
    toKeep: day === mapDay({ kind: 'map' }, views, todayDay) ? undefined : day,
    leaveLook: () => choose({ day: undefined }),
  }
}
