/*
 * Fills a `GuideCard` with the name of a path and two answers, `start` and `later`. Escape counts
 * as `later`, so putting the card away is told to the server as well. The card does not close
 * itself: it goes when the answer no longer offers the path.
 */
import { useStrings } from '#renderer/kit/language/useStrings.ts'

import type { LearningPath } from '../paths/learningPath.ts'
import { pathKey } from '../paths/pathWords.ts'
import type { ProgressClient } from '../progress/progressClient.ts'
import { GuideCard } from './GuideCard.tsx'
import { useAskedOnce } from './useAskedOnce.ts'
import { useResting } from './usePlaced.ts'

interface OfferDockProps {
  path: LearningPath
  progress: Pick<ProgressClient, 'move'>
}

/** Offers somebody new their first path. */
export function OfferDock({ path, progress }: OfferDockProps) {
  const { t } = useStrings()
  const once = useAskedOnce()
  const offset = useResting()
  // Both answers share one `once`, which gets the promise of the move and so can tell whether it
  // was heard.
  const answer = (move: 'later' | 'start') => once(() => progress.move({ move, path: path.id }))
  const name = t(pathKey(path.id, 'name'))
  return (
    <GuideCard
      offset={offset}
      name={t('hosted.learn.path')}
      title={name}
      why={`${t('hosted.account.newHere')}. ${t('hosted.learn.offer.why', { name })}`}
      other={{ word: t('hosted.learn.offer.later'), onPress: () => answer('later') }}
      onEscape={() => answer('later')}
      onNext={() => answer('start')}
      nextWord={t('hosted.learn.offer.start')}
    />
  )
}
