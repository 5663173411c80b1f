import { useState } from 'react'

import type { Point, Rect } from '#renderer/geometry/rectangles.ts'
import type { ChartLine, LineEnd } from '#renderer/model/organisation/chartLines.ts'

import { boxesOn, measurer } from './measuredBoxes.ts'
import type { End } from './plainRoute.ts'
import { routesAround } from './routeAround.ts'
import { useRemeasure } from './useRemeasure.ts'

interface RoutedLine {
  readonly key: string
  readonly line: ChartLine
  readonly points: readonly Point[]
  /** The id of the unit in whose box an end is folded away. */
  readonly foldedIn?: string | undefined
}

export interface Routed {
  readonly lines: readonly RoutedLine[]
  readonly boxes: readonly Rect[]
}

const NONE: Routed = { lines: [], boxes: [] }

/** Lines led around the boxes as these are drawn; one to several people leads to each. */
export function useRoutedLines(stage: HTMLElement | null, lines: readonly ChartLine[]): Routed {
  const [held, hold] = useState({ of: lines, places: '', routed: NONE })
  const measure = (drawn: HTMLElement) => {
    const found = lines.length === 0 ? undefined : measuredLines(drawn, lines)
    const places = found
      ? JSON.stringify([found.boxes, found.lines.map(({ from, to }) => [from.at, to.at])])
      : ''
    // Where nothing has moved, the ways stay.
    if (lines === held.of && places === held.places) return
    hold({ of: lines, places, routed: found ? routed(found) : NONE })
  }
  useRemeasure(stage, measure, lines)
  return held.routed
}

interface MeasuredLine extends Pick<RoutedLine, 'foldedIn' | 'key' | 'line'> {
  readonly from: End
  readonly to: End
}

interface Measured {
  readonly boxes: readonly Rect[]
  readonly lines: readonly MeasuredLine[]
}

function routed({ boxes, lines }: Measured): Routed {
  const route = routesAround(boxes)
  return {
    boxes,
    lines: lines.map(({ key, line, foldedIn, from, to }) => ({
      key,
      line,
      foldedIn,
      points: route(from, to),
    })),
  }
}

function measuredLines(stage: HTMLElement, lines: readonly ChartLine[]): Measured {
  const rectOf = measurer(stage)
  const boxes = boxesOn(stage)
  const endsOf = (end: LineEnd): readonly End[] => {
    const box = boxes.get(end.unitId)
    const rect = box && rectOf(box)
    if (!rect) return []
    if (end.roleId === undefined) return [{ box: rect }]
    return rowsAt(box, end).map((row) => {
      const at = row && rectOf(row)
      return { box: rect, ...(at && { at: { x: at.x + at.width / 2, y: at.y + at.height / 2 } }) }
    })
  }
  const measured = lines.flatMap((line) => {
    const { from, to } = line
    const foldedIn = [to, from].find(({ roleId }) => roleId === undefined)?.unitId
    const ends = endsOf(from)
      .flatMap((start) => endsOf(to).map((end) => ({ from: start, to: end })))
      // Within one box a line needs both of its rows.
      .filter((pair) => !line.within || (pair.from.at && pair.to.at))
    return ends.map((pair, at) => ({ key: `${line.key}:${at}`, line, foldedIn, ...pair }))
  })
  return { boxes: Array.from(boxes.values(), rectOf).filter((box) => box !== undefined), lines: measured }
}

/** The people at whom a line ends, or the row of their role; nothing of either where the box shows neither. */
function rowsAt(box: HTMLElement, { roleId, holders }: LineEnd): readonly (HTMLElement | undefined)[] {
  const people = [...box.querySelectorAll<HTMLElement>('.chart__holder')].filter(({ dataset }) =>
    holders ? holders.includes(dataset['assignment'] ?? '') : dataset['role'] === roleId,
  )
  if (people.length > 0) return people
  const rows = [...box.querySelectorAll<HTMLElement>('.chart__slot')]
  return [rows.find(({ dataset }) => dataset['slot'] === roleId)]
}
