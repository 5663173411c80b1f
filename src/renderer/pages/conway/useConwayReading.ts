import { useMemo } from 'react'

import { splitMarked } from '#renderer/model/findings/checkMarks.ts'
import type { ConwayFinding } from '#renderer/model/organisation/conwayMap.ts'
import { conwayMap } from '#renderer/model/organisation/conwayMap.ts'
import { indexedModel } from '#renderer/model/repositories/indexedModel.ts'
import { conwayInputHere } from '#renderer/model/treeIndex/conwayInputHere.ts'
import type { UnitViews } from '#renderer/model/treeIndex/unitViewsHere.ts'
import { useCheckMarking } from '#renderer/records/findings/useCheckMarking.ts'
import { useScopeSession } from '#renderer/session/useScopeSession.ts'
import { useScopeUp } from '#renderer/shell/frame/usePlace.ts'
import { useParts } from '#renderer/shell/parts/useParts.ts'

import { conwaySum } from './conwaySum.ts'
import { unitPairs } from './pairStanding.ts'

export type ConwayReading = ReturnType<typeof useConwayReading>

/** The map of the open scope on a day, and how its units stand. */
export function useConwayReading(here: UnitViews, day: string, groupBy: string | undefined) {
  const scope = useScopeUp()
  const { model } = useScopeSession()
  const { index } = useParts().tree
  const { marks } = useCheckMarking()
  const input = useMemo(
    () => conwayInputHere(index, scope, indexedModel(model), here, day),
    [index, scope, model, here, day],
  )
  const map = useMemo(() => conwayMap(input, day, { groupBy }), [input, day, groupBy])
  /** The findings that nobody accepted as intended. */
  const shown = useMemo(() => splitMarked(map.findings, marks, checkedOf).shown, [map, marks])
  const pairs = useMemo(() => unitPairs(map, shown), [map, shown])
  const sum = useMemo(() => conwaySum(map, pairs), [map, pairs])
  return { map, shown, pairs, sum }
}

export const checkedOf = (finding: ConwayFinding) => ({ finding })
