/*
 * Wraps a sample in a reader that knows the records of one scope, with no plans and nothing below.
 */
import type { ReactNode } from 'react'

import { useStrings } from '#renderer/kit/language/useStrings.ts'
import type { IndexedAnalysis } from '#renderer/model/repositories/analysisIndex.ts'

import { type ReaderContext, ReaderProvider } from '../readers/readerContext.ts'

/** As much of what readers ask as the samples draw. */
export function SampleReader({
  here,
  children,
}: {
  readonly here: IndexedAnalysis
  readonly children: ReactNode
}) {
  const { t } = useStrings()
  // Only these fields are set. The cast below hides that from TypeScript, so a sample that reads
  // another field gets `undefined`.
  const reader: Partial<ReaderContext> = {
    here: here.scope,
    work: here,
    plans: [],
    below: [],
    // A path `a/b` gives `b`.
    nameOfScope: (path) => path.split('/').at(-1) ?? '',
    t,
  }
  return <ReaderProvider value={reader as ReaderContext}>{children}</ReaderProvider>
}
