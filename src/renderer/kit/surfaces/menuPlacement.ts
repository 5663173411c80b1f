import type { PopoverOrigin } from '@mui/material/Popover'

import { textScale } from '../theme/tokenVariables.ts'

/* In pixels at the normal text size. */
const ROW = 34
const PAPER = 16
const SUBMENU_ROOM = 240

interface Span {
  readonly top: number
  readonly bottom: number
}

/** Whether a menu of so many rows has its place above its anchor, as seen in the part of the window that shows. */
export function opensAbove(anchor: Span | undefined, rows: number, seen: Span = seenSpan()): boolean {
  if (!anchor) return false
  const below = seen.bottom - anchor.bottom
  const above = anchor.top - seen.top
  return below < rows * ROW * textScale() + PAPER && above > below
}

/** A keyboard on the screen leaves less to see than the window holds. */
function seenSpan(): Span {
  const seen = globalThis.visualViewport
  return seen
    ? { top: seen.offsetTop, bottom: seen.offsetTop + seen.height }
    : { top: 0, bottom: globalThis.innerHeight }
}

interface Corners {
  readonly anchorOrigin: PopoverOrigin
  readonly transformOrigin: PopoverOrigin
}

/** Which corner of a menu lies on which corner of its anchor. */
export function menuCorners(anchor: Span | undefined, rows: number): Corners {
  return opensAbove(anchor, rows)
    ? { anchorOrigin: corner('top'), transformOrigin: corner('bottom') }
    : { anchorOrigin: corner('bottom'), transformOrigin: corner('top') }
}

function corner(vertical: 'top' | 'bottom'): PopoverOrigin {
  return { vertical, horizontal: 'left' }
}

/** On which side of its row a submenu has room. */
export function submenuSide({ right }: { readonly right: number }): 'right-start' | 'left-start' {
  return right + SUBMENU_ROOM * textScale() > globalThis.innerWidth ? 'left-start' : 'right-start'
}
