import type { SyntheticEvent } from 'react'

const stops = (event: SyntheticEvent) => event.stopPropagation()

/** Keeps presses on a floating surface from the screen beneath. React hands them on to it, wherever the surface is drawn. */
export const pressStaysHere = {
  onClick: stops,
  onAuxClick: stops,
  onDoubleClick: stops,
  onContextMenu: stops,
  onMouseDown: stops,
  onMouseUp: stops,
  onPointerDown: stops,
  onPointerUp: stops,
  onTouchStart: stops,
  onTouchEnd: stops,
  onKeyDown: stops,
  onKeyUp: stops,
}
