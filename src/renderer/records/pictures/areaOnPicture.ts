import type { Rect } from '#renderer/geometry/rectangles.ts'

/** Where an area of a drawing lies on its picture, in shares of the picture; nothing where none of it shows. */
export function areaOnPicture(area: Rect, frame: Rect): Rect | undefined {
  const x = Math.max(area.x, frame.x)
  const y = Math.max(area.y, frame.y)
  const width = Math.min(area.x + area.width, frame.x + frame.width) - x
  const height = Math.min(area.y + area.height, frame.y + frame.height) - y
  if (!(width > 0 && height > 0)) return undefined
  return {
    x: (x - frame.x) / frame.width,
    y: (y - frame.y) / frame.height,
    width: width / frame.width,
    height: height / frame.height,
  }
}
