import { useState } from 'react'

import { useLocated } from '#renderer/kit/pages/useLocated.ts'
import { useSelectRequest } from '#renderer/kit/pages/useSelectRequest.ts'
import { recordsById } from '#renderer/model/kinds/remembered.ts'
import type { ConwayMap } from '#renderer/model/organisation/conwayMap.ts'
import type { UnitViews } from '#renderer/model/treeIndex/unitViewsHere.ts'

import { chosenOnMap } from './chosenOnMap.ts'
import type { ConwayPageInputs } from './conwayParts.ts'
import { applicationOnMap } from './onMap.ts'
import type { useConwayLook } from './useConwayLook.ts'

interface ChoiceGiven {
  readonly inputs: ConwayPageInputs
  readonly here: UnitViews
  readonly map: ConwayMap
  readonly look: ReturnType<typeof useConwayLook>
  readonly page: Element | null
}

/** What the person has chosen on the map: a pair, which the address keeps, or one unit or application. */
export function useMapChoice({ inputs, here, map, look, page }: ChoiceGiven) {
  const { selectedId, onSelect } = inputs
  const [elementId, setElement] = useState(selectedId)
  const [followed, follow] = useState(selectedId)

  const isColumn = (id: string) => map.groups.some(({ unitId }) => unitId === id)
  const isApplication = (id: string) => applicationOnMap(map, id) !== undefined
  const draws = (id: string) => isColumn(id) || isApplication(id)
  if (followed !== selectedId) {
    follow(selectedId)
    if (selectedId !== undefined && draws(selectedId)) setElement(selectedId)
  }

  const choose = (id?: string) => {
    setElement(id)
    look.setPair()
    // What another scope keeps cannot be selected in this one.
    onSelect(id !== undefined && here.heldHere(id) ? id : undefined)
  }
  const { locate: goTo } = useLocated(page, choose)
  useSelectRequest(inputs.asked, map.groups.length > 0 ? draws : undefined, (id) => {
    goTo(id)
    inputs.onAnswered()
  })
  // An old address may name units that are gone. An owner that cannot be read from here still has its column.
  const isGone = (id?: string) => id !== undefined && !isColumn(id) && here.scopeOf(id) === undefined
  const { pair } = look
  return {
    chosen: chosenOnMap(isGone(pair?.a) || isGone(pair?.b) ? undefined : pair, elementId, {
      isUnit: (id) => isColumn(id) || recordsById(here.at.organisation.units).has(id),
      isApplication,
    }),
    choose,
    goTo,
    choosePair(a?: string, b?: string) {
      setElement(undefined)
      look.setPair({ a, b })
      onSelect()
    },
    /** Shows the applications under the units of a type, or under their owners. */
    groupBy(typeId?: string) {
      setElement(selectedId)
      look.setGroupBy(typeId)
    },
  }
}
