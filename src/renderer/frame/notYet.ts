import type { FrameGiven } from './frameParts.ts'

/**
 * Pages and commands that nobody draws or answers yet. Until its line here goes, nothing offers one.
 * Whoever adds a screen takes its line away; with the last line the file goes too.
 */
export const NOT_YET: ReadonlySet<string> = new Set([
  'activity',
  'blocks',
  'checks',
  'connectAgent',
  'decisions',
  'documentation',
  'history',
  'manual',
  'manualHere',
  'observations',
  'operating',
  'people',
  'preferences',
  'principles',
  'register',
  'roadmap',
  'search',
  'settings',
  'snapshot',
  'topics',
])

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
