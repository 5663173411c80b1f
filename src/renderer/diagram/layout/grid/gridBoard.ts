import type { Point, Size } from '#renderer/geometry/rectangles.ts'
import type { Side } from '#renderer/geometry/sides.ts'

/** A card that gets a cell of the grid. */
export interface GridCard extends Size {
  readonly id: string
  readonly group?: string
  /** Its middle as the board stands. */
  readonly at: Point
}

/** A card beside the grid, which will stand at the height of those that it has lines with. */
interface CardBeside extends Size {
  readonly id: string
  readonly side: Side
}

export interface GridLine {
  readonly source: string
  readonly target: string
  readonly label?: Size
}

/** What is to be set in a grid; plain, since it goes to a worker. */
export interface GridBoard {
  readonly cards: readonly GridCard[]
  readonly beside: readonly CardBeside[]
  readonly lines: readonly GridLine[]
  /** Between cards, beside what groups and lines need. */
  readonly spacing: number
  /** In which way lines should run; `isAsked` where a person chose it. */
  readonly flow: { readonly axis: 'x' | 'y'; readonly isAsked: boolean }
  /** What the whole board needs around the grid. */
  readonly around: Size
  /** The same where a window can only then show the whole board. */
  readonly leastAround?: Size
  /** Of width to height, where the board should come near to that instead of filling a screen. */
  readonly proportion?: number
  /** The most that the grid can take. */
  readonly room: Size
}

/** Between the border of a group and its cards; its name stands above them. */
export const GROUP_PAD = { top: 48, side: 28, bottom: 28 }
