import type { TidyOptions } from '#renderer/model/boards/tidyOptions.ts'
import type { StoredDiagram } from '#renderer/model/kinds/diagram.ts'

/** Whether nobody has laid the board out yet, and its first layout is to be worked out. */
export function awaitsLayout({ members, geometry }: StoredDiagram): boolean {
  const placed = new Set(geometry?.nodes.map(({ id }) => id))
  return geometry?.needsLayout === true && members.length > 0 && !members.some(({ id }) => placed.has(id))
}

/** A first layout has nothing to keep. */
export function settlingOptions(options: TidyOptions): TidyOptions {
  return { ...options, pinAnchorPoints: false, pinGroups: false, pinGroupContents: false }
}
