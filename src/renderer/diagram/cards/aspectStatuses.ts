/*
 * Gives each aspect status, and unset for a column without one, its label key and its drawn mark.
 * Both records must cover every status to compile.
 */
import type { MarkKind } from '#renderer/kit/marks/drawnMarks.tsx'
import type { AspectStatus } from '#renderer/model/kinds/element.ts'

export const ASPECT_STATUS_LABEL = {
  managed: 'aspect.managed',
  partial: 'aspect.partial',
  atRisk: 'aspect.atRisk',
  none: 'aspect.none',
  unset: 'overlay.unset',
} as const satisfies Readonly<Record<AspectStatus | 'unset', string>>

/**
 * The mark for atRisk is named risk, so a status cannot be passed on as a mark kind without this
 * lookup.
 */
export const STATUS_MARK = {
  managed: 'managed',
  partial: 'partial',
  atRisk: 'risk',
  none: 'none',
  unset: 'unset',
} as const satisfies Readonly<Record<AspectStatus | 'unset', MarkKind>>
