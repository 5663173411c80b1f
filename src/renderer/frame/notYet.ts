import { NOT_YET } from '#shared/appCommands/notYet.ts'

import type { FrameGiven } from './frameParts.ts'

/** Whether a page or a command leads anywhere. */
export function isThere({ screens }: Pick<FrameGiven, 'screens'>, name: string): boolean {
  return !(screens?.missing ?? NOT_YET).has(name)
}

export function placesThere<P extends { readonly page: string }>(
  parts: Pick<FrameGiven, 'screens'>,
  places: readonly P[],
): readonly P[] {
  return places.filter(({ page }) => isThere(parts, page))
}
