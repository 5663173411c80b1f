/*
 * Shows the closing card of a path: what the person can do now, what it earned, and the next path
 * if one is left. Showing it reports nothing. The move 'done' goes out on a press, and going on to
 * another path sends that first and then the 'start' of the next.
 */
import { useStrings } from '#renderer/kit/language/useStrings.ts'
import { formatDayOf } from '#renderer/model/days/dayWords.ts'

import { requiredSteps } from '../paths/learningPath.ts'
import { offeredPaths, PATH_POINTS } from '../paths/pathList.ts'
import { canKeys, pathKey } from '../paths/pathWords.ts'
import { nextOf } from '../progress/pathOrder.ts'
import type { ProgressClient } from '../progress/progressClient.ts'
import { type RunningStep, stepWords } from '../progress/runningStep.ts'
import { GuideCard } from './GuideCard.tsx'
import { useAskedOnce } from './useAskedOnce.ts'
import { useResting } from './usePlaced.ts'

interface RecapDockProps {
  running: RunningStep
  progress: Pick<ProgressClient, 'move' | 'now'>
}

/** Sums up a path at its end, and leads on to the next. */
export function RecapDock({ running, progress }: RecapDockProps) {
  const { path, where, index } = running
  const { t, language } = useStrings()
  const once = useAskedOnce()
  const offset = useResting()
  const answer = progress.now()
  // The running path is taken out by identity, since its own end is not reported until a button is
  // pressed. With nothing left, next is undefined and the card has only its close button.
  const next = nextOf(offeredPaths(answer).filter((each) => each.path !== path))?.path
  const end = () => progress.move({ move: 'done', path: path.id, step: index })
  const close = () => once(end)

  return (
    <GuideCard
      offset={offset}
      name={t(pathKey(path.id, 'name'))}
      position={t('hosted.learn.finishedShort')}
      title={t('hosted.learn.youCanNow')}
      more={stepWords(running, false, t).why}
      {...(next
        ? {
            other: { word: t('hosted.learn.close'), onPress: close },
            // The next path begins also where the end of this one did not get through.
            onNext: () => void end().then(() => progress.move({ move: 'start', path: next.id })),
            nextWord: t('hosted.learn.startNext'),
          }
        : { onNext: close, nextWord: t('hosted.learn.close') })}
    >
      <ul>
        {canKeys(path).map((key) => (
          <li key={key}>
            <span aria-hidden>✓ </span>
            {t(key)}
          </li>
        ))}
      </ul>
      {next && (
        <p>
          {t('hosted.learn.nextPath', {
            name: t(pathKey(next.id, 'name')),
            count: requiredSteps(next).length,
          })}
        </p>
      )}
      {reward() && <p>{reward()}</p>}
    </GuideCard>
  )

  // The order of the checks matters: skipped steps of a first run are told even where scoring is
  // hidden, while badge, points and replay date are not. An answer that is still undefined counts
  // as scoring shown.
  function reward(): string | undefined {
    // Whoever has finished it before has its badge, whatever they skip now.
    if (where.finished === undefined && (where.skipped ?? []).length > 0)
      return t('hosted.learn.skippedRecap')
    if (answer?.scoringHidden) return undefined
    // A replay names the day of the first finish instead of giving badge and points again.
    return where.replay && where.finished !== undefined
      ? t('hosted.learn.replayRecap', { date: formatDayOf(where.finished, language) })
      : t('hosted.learn.reward', { badge: t(pathKey(path.id, 'badge')), points: PATH_POINTS })
  }
}
