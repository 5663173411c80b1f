import type { UnitType } from '#renderer/model/kinds/unitType.ts'
import { useChoose, useFrame, useFrameStore } from '#renderer/shell/frame/usePlace.ts'
import { viewUp } from '#renderer/shell/places/screenOf.ts'

import { type PairEnds, pairId, readPairId } from './pairId.ts'

export type ConwayTab = 'grid' | 'lines'

/** How the person looks at the map, which the address keeps. */
export function useConwayLook(unitTypes: readonly UnitType[]) {
  const frame = useFrameStore()
  const place = useFrame(frame, 'place')
  const under = useFrame(frame, 'under')
  const choose = useChoose()
  // A page may stand over the map, which stays as it is.
  const { tab, group, pair } = viewUp({ place, ...(under && { under }) }) ?? {}
  return {
    tab: tab === 'lines' ? tab : ('grid' as const),
    setTab: (next: ConwayTab) => choose({ tab: next === 'lines' ? next : undefined }),
    /** Absent: by owner. */
    groupBy: unitTypes.find(({ id }) => id === group),
    setGroupBy: (typeId?: string) => choose({ group: typeId, pair: undefined }),
    pair: readPairId(pair),
    setPair: (ends?: PairEnds) => choose({ pair: ends && pairId(ends.a, ends.b) }),
  }
}
