import type { Point } from '#renderer/geometry/rectangles.ts'

/** A text beside the board may show others. */
const LINES = '.bk-board:not([data-still-board] *) .react-flow__edge-path'
const NUMBERS = /[-+]?(?:\d+\.?\d*|\.\d+)(?:e[-+]?\d+)?/gi

/** The lines as the board shows them, where a new card must not land. */
export function drawnLines(): readonly (readonly Point[])[] {
  const paths = [...document.querySelectorAll(LINES)]
  return paths.map((path) => cornersOf(path.getAttribute('d') ?? '')).filter((corners) => corners.length > 1)
}

/** The points of a path, also those by which its corners are rounded. */
export function cornersOf(instructions: string): readonly Point[] {
  const numbers = (instructions.match(NUMBERS) ?? []).map(Number)
  return Array.from({ length: Math.floor(numbers.length / 2) }, (_, index) => ({
    x: numbers[index * 2]!,
    y: numbers[index * 2 + 1]!,
  }))
}
