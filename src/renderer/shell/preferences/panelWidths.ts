import { clamp } from '#renderer/geometry/rectangles.ts'

/** In pixels. */
export interface WidthLimits {
  readonly default: number
  readonly min: number
  readonly max: number
}

/** The panels beside a board. Folded they are as wide as `rail`; that of the palette holds buttons. */
export const PANEL_LIMITS = {
  palette: { default: 232, min: 180, max: 420, rail: 48 },
  inspector: { default: 320, min: 260, max: 520, rail: 40 },
} as const satisfies Record<string, WidthLimits & { readonly rail: number }>

export const OUTLINE_LIMITS: WidthLimits = { default: 280, min: 180, max: 480 }

/** The column beside a documentation page. */
export const RECORD_RAIL: WidthLimits = { default: 240, min: 180, max: 480 }

/** A stored width is bent to the limits: a panel wider than the window is worse than a forgotten one. */
export function widthWithin({ default: normal, min, max }: WidthLimits, width: unknown): number {
  return typeof width === 'number' && Number.isFinite(width) ? Math.round(clamp(width, min, max)) : normal
}
