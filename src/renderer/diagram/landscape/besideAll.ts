import { type Rect, rectHolds, rectsIntersect, unionRects } from '#renderer/geometry/rectangles.ts'
import { zoneRect } from '#renderer/geometry/zones.ts'
import { sheetAround } from '#renderer/model/boards/landscapeSheet.ts'
import type { StoredDiagram } from '#renderer/model/kinds/diagram.ts'

/** From the corner of the landscape to the first thing that is put there, and between that and the others. */
export const FIRST_AT = 48

/** A place for which the landscape grows: to the right, where a group has room to grow downwards, else below. */
export function besideAll(
  box: Rect,
  diagram: StoredDiagram,
  clearOf: readonly Rect[] = [],
): Rect | undefined {
  const { geometry = {} } = diagram
  const landscape = zoneRect('landscape', geometry)
  const held = unionRects(clearOf.filter((rect) => rectsIntersect(rect, landscape))) ?? landscape
  const first = { ...box, x: landscape.x + FIRST_AT, y: landscape.y + FIRST_AT }
  const places = [
    { ...first, x: held.x + held.width + FIRST_AT },
    { ...first, y: held.y + held.height + FIRST_AT },
  ]
  return places.find((place) => {
    const { patch } = sheetAround(diagram, place, () => undefined) ?? {}
    return rectHolds(zoneRect('landscape', { ...geometry, ...patch }), place)
  })
}
