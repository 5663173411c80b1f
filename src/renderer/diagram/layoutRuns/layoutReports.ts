import type { Translate } from '#shared/words/interpolate.ts'

import { isLayoutRefusal, MAX_TIDY_NODES } from '../layout/layoutRefused.ts'
import { MAX_CONNECTORS_PER_TIER, type SkippedTier } from '../routing/routingTypes.ts'

export interface LayoutReports {
  reportLayoutError(message: string, cause: unknown): void
  /** Answers whether there was anything to tell. */
  reportSkippedTiers(skipped: readonly SkippedTier[] | undefined): boolean
}

/** Tells the person, through whoever shows the editor, and the console why a layout is not what was asked for. */
export function layoutReports(t: Translate, onError?: (message: string) => void): LayoutReports {
  const reportLayoutError = (message: string, cause: unknown) => {
    console.error(message, cause)
    onError?.(message)
  }
  return {
    reportLayoutError,
    reportSkippedTiers(skipped = []) {
      if (skipped.length === 0) return false
      const total = skipped.reduce((sum, { connectorCount }) => sum + connectorCount, 0)
      reportLayoutError(t('error.overCap', { total, max: MAX_CONNECTORS_PER_TIER }), skipped)
      return true
    },
  }
}

/** What to say of a layout that failed; nothing when the person cancelled it. */
export function layoutFailureMessage(error: unknown, fallback: string, t: Translate): string | undefined {
  if (isLayoutRefusal(error, 'cancelled')) return undefined
  if (!isLayoutRefusal(error, 'tooLarge')) return t(fallback)
  return t('error.tidyTooLarge', { count: error.count, limit: error.limit || MAX_TIDY_NODES })
}
