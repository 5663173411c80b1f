/*
 * Wraps four parts of the learning feature so that their code is imported only when a loader runs.
 * Each loader hands its component to `withWords`, which registers the strings before the component
 * is given back, so it is not drawn without them. The props come in as types alone and pull in no
 * code.
 */
import type { ComponentType } from 'react'

import { lazyPart } from '#renderer/kit/lazy/lazyPart.tsx'
import { Arriving } from '#renderer/kit/pages/Arriving.tsx'

import type { LearningGuideProps } from './guide/LearningGuide.tsx'
import type { LearnPageProps } from './page/LearnPage.tsx'
import type { ProgressPanelProps } from './progress/ProgressPanel.tsx'
import type { ProgressToastProps } from './progress/ProgressToast.tsx'

/** Whoever keeps their work elsewhere never fetches these, nor their words. */
export const LazyLearningGuide = lazyPart<LearningGuideProps>(
  async () => withWords((await import('./guide/LearningGuide.tsx')).LearningGuide),
  { failed: () => null },
)

export const LazyLearnPage = lazyPart<LearnPageProps>(
  async () => withWords((await import('./page/LearnPage.tsx')).LearnPage),
  { fallback: Arriving },
)

export const LazyProgressPanel = lazyPart<ProgressPanelProps>(
  async () => withWords((await import('./progress/ProgressPanel.tsx')).ProgressPanel),
  { fallback: Arriving },
)

export const LazyProgressToast = lazyPart<ProgressToastProps>(
  async () => withWords((await import('./progress/ProgressToast.tsx')).ProgressToast),
  { failed: () => null },
)

/**
 * Runs after the part's own import, then fetches both word modules side by side; if either import
 * fails, the loader fails too.
 */
async function withWords<Props>(part: ComponentType<Props>): Promise<ComponentType<Props>> {
  const [paths, learning] = await Promise.all([
    import('./paths/pathWords.ts'),
    import('../words/learning.ts'),
  ])
  // Runs once for each part that loads, so registering has to bear repetition.
  paths.registerStepStrings()
  learning.registerLearningStrings()
  return part
}
