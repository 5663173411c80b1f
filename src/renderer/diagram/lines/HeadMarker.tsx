interface HeadMarkerProps {
  readonly id: string
  readonly angle: number
}

/**
 * The head of a line, which keeps its size on the screen. It is a marker of the line, since the browser paints apart
 * whatever has a transform of its own, and a board of many lines feels that at each step of a drag.
 */
export function HeadMarker({ id, angle }: HeadMarkerProps) {
  return (
    <marker id={id} markerUnits="userSpaceOnUse" orient={angle} overflow="visible">
      <path className="kit-line__head" d="M0,0L-8,3.5L-8,-3.5Z" />
    </marker>
  )
}
