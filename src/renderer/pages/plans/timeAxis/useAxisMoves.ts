import { type RefObject, useEffect, useMemo } from 'react'

import { chordHeld } from '#renderer/kit/keys/keyClaims.ts'
import { useCanvasZoom } from '#renderer/kit/zoom/useCanvasZoom.ts'
import type { ZoomTarget } from '#renderer/kit/zoom/zoomTarget.ts'
import { useLatest } from '#renderer/shell/places/useLatest.ts'

import {
  type AxisView,
  fitView,
  movedView,
  openingView,
  scaleOf,
  viewAround,
  zoomedView,
} from './axisView.ts'

const ZOOM_PRESS = 1.25

interface MovedAxis {
  readonly view: AxisView
  readonly onViewChange: (view: AxisView) => void
  readonly today: string
  /** All days that must show when everything is fitted in. */
  readonly dates: readonly string[]
}

interface AxisMoves {
  change(change: (view: AxisView) => AxisView): void
  /** The anchor, a fraction of the view, stays where it is. */
  zoom(factor: number, anchor: number): void
  toToday(): void
  fit(): void
}

/** Moves an axis through time: by its tools, and by wheel, pinch and keys over it. */
export function useAxisMoves(
  axis: MovedAxis,
  element: RefObject<HTMLElement | null>,
  ruler: RefObject<HTMLElement | null>,
): AxisMoves {
  const latest = useLatest(axis)
  const moves = useMemo((): AxisMoves => {
    // Several turns of a wheel may come before the axis is drawn again, and each goes on from the one before.
    let drawn: AxisView | undefined
    let reached: AxisView
    const change = (next: (view: AxisView) => AxisView) => {
      const { view, onViewChange } = latest.current
      if (view !== drawn) drawn = reached = view
      reached = next(reached)
      onViewChange(reached)
    }
    /** A slow pinch comes in steps of less than a day. What they leave over counts in the next one. */
    let left = 1
    return {
      change,
      zoom: (factor, anchor) =>
        change((view) => {
          const wanted = view.days / (factor * left)
          const next = zoomedView(view, factor * left, anchor)
          left = Math.abs(next.days - wanted) < 1 ? next.days / wanted : 1
          return next
        }),
      toToday() {
        const { today } = latest.current
        change((view) => (scaleOf(view) === 'months' ? openingView(today) : viewAround(view, today)))
      },
      fit: () => change((view) => fitView(latest.current.dates) ?? view),
    }
  }, [latest])

  const attachZoom = useCanvasZoom(zoomTarget(moves, element, ruler))
  useEffect(() => {
    attachZoom(element.current)
    return () => attachZoom(null)
  }, [attachZoom, element])

  useEffect(() => {
    const here = element.current
    if (!here) return undefined
    /** What was turned and makes no whole day yet, in pixels. */
    let carried = 0
    const turn = (wheel: WheelEvent) => {
      if (chordHeld(wheel)) return
      const sideways = wheel.deltaX || (wheel.shiftKey ? wheel.deltaY : 0)
      if (sideways === 0) return
      // The window would else go back a page.
      wheel.preventDefault()
      const width = ruler.current?.getBoundingClientRect().width ?? 0
      if (width === 0) return
      moves.change((view) => {
        const dayWidth = width / view.days
        carried += sideways
        const days = Math.trunc(carried / dayWidth)
        carried -= days * dayWidth
        return days === 0 ? view : movedView(view, days)
      })
    }
    here.addEventListener('wheel', turn, { passive: false })
    return () => here.removeEventListener('wheel', turn)
  }, [element, ruler, moves])

  return moves
}

function zoomTarget(
  { fit, toToday, zoom }: AxisMoves,
  element: RefObject<HTMLElement | null>,
  ruler: RefObject<HTMLElement | null>,
): ZoomTarget {
  /** The fraction of the ruler over which the pointer stands; without one it is the middle. */
  const anchorAt = (x: number | undefined) => {
    const at = ruler.current?.getBoundingClientRect()
    if (x === undefined || !at || at.width === 0) return 0.5
    const offset = at.left - (element.current?.getBoundingClientRect().left ?? 0)
    return Math.min(Math.max((x - offset) / at.width, 0), 1)
  }
  const by: ZoomTarget['by'] = (factor, at) => zoom(factor, anchorAt(at?.x))
  return {
    by,
    go(how, at) {
      if (how === 'fit') fit()
      else if (how === 'home') toToday()
      else by(how === 'in' ? ZOOM_PRESS : 1 / ZOOM_PRESS, at)
    },
  }
}
