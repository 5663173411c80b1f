/*
 * Loads the feedback panel and its words on demand, and shows a busy placeholder until both are
 * there.
 */
import './feedback.css'
import { lazyPart } from '#renderer/kit/lazy/lazyPart.tsx'
import { Arriving } from '#renderer/kit/pages/Arriving.tsx'

import type { FeedbackPanelProps } from './reading/FeedbackPanel.tsx'

/** Fetched with its words once somebody opens feedback. */
export const LazyFeedbackPanel = lazyPart<FeedbackPanelProps>(
  async () => {
    const [panel, words] = await Promise.all([
      import('./reading/FeedbackPanel.tsx'),
      import('../words/feedbackPanel.ts'),
    ])
    // Has to come before the component is handed over, so that its first drawing finds the words.
    words.registerPanelStrings()
    return panel.FeedbackPanel
  },
  {
    fallback: () => (
      <div aria-busy className="hosted-feedback__arriving">
        <Arriving />
      </div>
    ),
  },
)
