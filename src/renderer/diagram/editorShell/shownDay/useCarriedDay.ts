import { useLayoutEffect, useRef, useState } from 'react'

import type { StoredDiagram } from '#renderer/model/kinds/diagram.ts'

import { isLookingAway, type Looks, shownAsOf } from './dayShown.ts'
import type { ShownDays } from './useShownDays.ts'

/** By the id of a container board: the board from which a person went in. */
type CameFrom = Readonly<Record<string, string>>

/**
 * Takes the day of a board along when a person goes inside one of its cards, so that both show the same moment.
 * Answers the board from which they went into the open one.
 */
export function useCarriedDay(
  active: StoredDiagram | undefined,
  viewing: ShownDays,
  /** The board that the person has just left by a press in the editor. */
  takeWentFrom: () => string | undefined,
): string | undefined {
  const [cameFrom, setCameFrom] = useState<CameFrom>({})
  const carried = useRef(new Map<string, string | undefined>())
  const last = useRef(active)

  useLayoutEffect(() => {
    const left = last.current
    last.current = active
    if (!active || !left || active.id === left.id) return

    const isOwnMove = takeWentFrom() === left.id
    const isWayBack = cameFrom[left.id] === active.id
    if (active.kind !== 'container' || (isOwnMove && isWayBack)) return

    const { id } = active
    const isUntouched = carried.current.has(id) && showsStill(active, viewing.days, carried.current.get(id))
    if (!isOwnMove || (left.kind !== 'layer7' && left.kind !== 'container')) {
      if (isUntouched) viewing.forget(id)
      carried.current.delete(id)
      setCameFrom(({ [id]: _left, ...others }) => others)
      return
    }
    setCameFrom((held) => ({ ...held, [id]: left.id }))
    // A day that the person chose for the inside itself stays.
    if (carried.current.has(id) && !isUntouched) return
    const day = shownAsOf(left, viewing.days)
    carried.current.set(id, day)
    if (day === undefined) viewing.forget(id)
    else viewing.show(id, day)
  }, [active, viewing, cameFrom, takeWentFrom])

  return active && cameFrom[active.id]
}

/** Whether a board is still looked at as it was when a person went in. */
function showsStill(board: StoredDiagram, looks: Looks, day: string | undefined): boolean {
  return day === undefined ? !isLookingAway(board, looks) : shownAsOf(board, looks) === day
}
