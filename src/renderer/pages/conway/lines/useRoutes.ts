import { useLayoutEffect, useState } from 'react'

import type { Point, Rect } from '#renderer/geometry/rectangles.ts'
import { LOCATED_ATTRIBUTE } from '#renderer/kit/pages/useLocated.ts'
import { watchSize } from '#renderer/kit/tabs/watchSize.ts'
import type { ConwayLine } from '#renderer/model/organisation/conwayLines.ts'

export interface Route {
  readonly line: ConwayLine
  readonly points: readonly Point[]
}

/** Where columns and cards lie in the drawing, by what they stand for. */
export interface DrawnBoxes {
  readonly columns: readonly Rect[]
  readonly cards: ReadonlyMap<string, Rect>
}

const NONE: readonly Route[] = []

/** The ways of the lines over what the screen laid out, measured before it is seen and whenever it changes its size. */
export function useRoutes(
  stage: HTMLElement | null,
  /** The same function for as long as the same is drawn. */
  routesOver: (boxes: DrawnBoxes) => readonly Route[],
): readonly Route[] {
  const [routes, setRoutes] = useState(NONE)
  useLayoutEffect(() => {
    // It also calls back at once, before anything is seen.
    return stage ? watchSize([stage], () => setRoutes(routesOver(boxesIn(stage)))) : undefined
  }, [stage, routesOver])
  return routes
}

function boxesIn(stage: HTMLElement): DrawnBoxes {
  const origin = stage.getBoundingClientRect()
  const boxOf = (element: Element): Rect => {
    const { left, top, width, height } = element.getBoundingClientRect()
    return { x: left - origin.left, y: top - origin.top, width, height }
  }
  const cards = stage.querySelectorAll('.conway__application')
  return {
    columns: Array.from(stage.querySelectorAll('.conway__column'), boxOf),
    // Ids come from files and colleagues, so none is put into a selector.
    cards: new Map(Array.from(cards, (card) => [card.getAttribute(LOCATED_ATTRIBUTE) ?? '', boxOf(card)])),
  }
}
