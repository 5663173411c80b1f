import { useEffect } from 'react'

import { Button } from '#renderer/kit/buttons/Button.tsx'
import { useStrings } from '#renderer/kit/language/useStrings.ts'
import { Section } from '#renderer/kit/pages/Section.tsx'
import type { SourceScreenProps } from '#renderer/shell/sources/sourceScreens.ts'
import type { ProgressAnswer } from '#shared/protocol/progressAnswer.ts'

import { levelName, pointsWords } from '../progress/challengeWords.ts'
import type { ProgressClient } from '../progress/progressClient.ts'
import { Challenges } from './Challenges.tsx'
import { Figures } from './Figures.tsx'
import { Milestones } from './Milestones.tsx'

interface ProgressProps extends Pick<SourceScreenProps, 'open'> {
  progress: ProgressClient
  answer: ProgressAnswer
}

/** Somebody's level, challenges and badges, which only they see. */
export function Progress({ progress, answer, open }: ProgressProps) {
  const { t } = useStrings()
  useEffect(() => progress.seen(), [progress, answer])
  const { number, next } = answer.level
  const points = pointsWords(answer.points, t)
  return (
    <>
      <div>
        <strong className="learn-page__level">
          {t('hosted.learn.page.levelLine', { number, name: levelName(number, t) })}
        </strong>
        <p>
          {next === undefined
            ? `${points}, ${t('hosted.progress.atTheTop')}`
            : t('hosted.learn.page.pointsLine', {
                points,
                count: next - answer.points,
                next: levelName(number + 1, t),
              })}
        </p>
        <p className="learn-page__quiet">{t('hosted.learn.page.named')}</p>
      </div>
      <Challenges challenges={answer.challenges ?? []} progress={progress} open={open} />
      <Milestones answer={answer} />
      <Figures progress={progress} points={answer.points} />
      <Section title={t('hosted.learn.page.aboutPoints')}>
        <p className="learn-page__text">{t('hosted.learn.page.aboutPointsText')}</p>
      </Section>
      <div>
        <Button size="small" data-guide="learn.hideScoring" onClick={() => void progress.hideScoring(true)}>
          {t('hosted.learn.page.hide')}
        </Button>
        <p className="learn-page__quiet">{t('hosted.learn.page.hideHint')}</p>
      </div>
    </>
  )
}
