import { type RefObject, useLayoutEffect, useState } from 'react'

import { watchSize } from '#renderer/kit/tabs/watchSize.ts'
import type { UnitTypeLanes } from '#renderer/model/organisation/unitTypeLanes.ts'

import { type Box, type LaneLine, laneLines, shapes } from './laneLines.ts'
import { roleLineEnd, roleLinePath } from './roleLinePath.ts'
import type { RoleLine } from './roleLines.ts'

interface MeasuredRoleLine extends RoleLine {
  readonly d: string
  readonly end: { readonly x: number; readonly y: number }
}

interface MeasuredLines {
  readonly lanes: readonly LaneLine[]
  readonly roles: readonly MeasuredRoleLine[]
}

const NONE: MeasuredLines = { lanes: [], roles: [] }

/** The lines between the cards on the stage, wherever these have come to stand. */
export function useMeasuredLines(
  stage: RefObject<HTMLElement | null>,
  structure: UnitTypeLanes,
  roleLines: readonly RoleLine[],
): MeasuredLines {
  const [measured, setMeasured] = useState(NONE)

  // Any drawing may have moved the cards.
  useLayoutEffect(() => {
    const around = stage.current
    if (!around) return
    const measure = () => {
      const next = measuredOn(around, structure, roleLines)
      // What stands where it stood draws nothing anew.
      setMeasured((held) => (isSame(held.lanes, next.lanes) && isSame(held.roles, next.roles) ? held : next))
    }
    measure()
    return watchSize([around, ...cardsOn(around)], measure)
  })
  return measured
}

type Drawn = readonly { readonly key: string; readonly d: string }[]

function isSame(held: Drawn, next: Drawn): boolean {
  return (
    held.length === next.length && held.every(({ key, d }, at) => key === next[at]?.key && d === next[at].d)
  )
}

const cardsOn = (stage: HTMLElement) => [...stage.querySelectorAll<HTMLElement>('[data-card]')]

/** Ids may hold anything, so cards and chips are read by their marks and never looked up by a selector. */
function measuredOn(
  stage: HTMLElement,
  structure: UnitTypeLanes,
  roleLines: readonly RoleLine[],
): MeasuredLines {
  const origin = stage.getBoundingClientRect()
  const boxOf = (element: HTMLElement | undefined): Box | undefined => {
    const at = element?.getBoundingClientRect()
    if (!at?.width) return undefined
    return {
      left: at.left - origin.left,
      top: at.top - origin.top,
      right: at.right - origin.left,
      bottom: at.bottom - origin.top,
    }
  }
  const cards = new Map(cardsOn(stage).map((card) => [card.dataset['card'] ?? '', card]))
  const chipBox = ({ typeId, roleId }: RoleLine['from']) =>
    boxOf(
      [...(cards.get(typeId)?.querySelectorAll<HTMLElement>('[data-role]') ?? [])].find(
        (chip) => chip.dataset['role'] === roleId,
      ),
    )
  return {
    lanes: laneLines(shapes(structure), (id = '') => boxOf(cards.get(id))),
    roles: roleLines.flatMap((line) => {
      const [from, to] = [chipBox(line.from), chipBox(line.to)]
      if (!from || !to) return []
      return [{ ...line, d: roleLinePath(from, to, line.within), end: roleLineEnd(from, to, line.within) }]
    }),
  }
}
