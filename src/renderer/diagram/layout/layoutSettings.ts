import type { Size } from '#renderer/geometry/rectangles.ts'
import type { TidyOptions } from '#renderer/model/boards/tidyOptions.ts'

/** What a tidy asks of the layout engine. */
export interface LayoutSettings {
  readonly direction?: 'RIGHT' | 'DOWN'
  /** That of the contents of compound boxes, where it is another. */
  readonly groupDirection?: 'DOWN'
  /** Compound boxes are laid out one by one. No line may then cross the border of one: it would be overlooked. */
  readonly hierarchy?: 'SEPARATE_CHILDREN'
  readonly spacing?: number
}

export const DENSITY_SPACING = { compact: 40, normal: 64, spacious: 96 } as const

/** The settings for as many boxes at the top as are to fill the given room. */
export function layoutOptionsFor(
  { direction, density }: TidyOptions,
  room: Size,
  boxCount: number,
): LayoutSettings {
  const spacing = DENSITY_SPACING[density]
  switch (direction) {
    case 'hybrid':
      return { direction: 'RIGHT', groupDirection: 'DOWN', hierarchy: 'SEPARATE_CHILDREN', spacing }
    case 'horizontal':
      return { direction: 'RIGHT', spacing }
    case 'vertical':
      return { direction: 'DOWN', spacing }
    case 'auto':
      return { direction: room.height > 1.1 * room.width && boxCount > 2 ? 'DOWN' : 'RIGHT', spacing }
  }
}
