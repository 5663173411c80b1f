import { useEffect, useState } from 'react'

import { Tooltip } from '#renderer/kit/buttons/Tooltip.tsx'
import { useStrings } from '#renderer/kit/language/useStrings.ts'
import { Section } from '#renderer/kit/pages/Section.tsx'
import type { ProgressFigures } from '#shared/protocol/progressAnswer.ts'

import { pointsWords } from '../progress/challengeWords.ts'
import type { ProgressClient } from '../progress/progressClient.ts'

interface FiguresProps {
  progress: ProgressClient
  /** With new ones the figures are read again. */
  points: number
}

const SOURCES = ['findings', 'loops', 'paths'] as const

/** Where somebody's points came from, and when. */
export function Figures({ progress, points }: FiguresProps) {
  const { t } = useStrings()
  const figures = useFigures(progress, points)
  if (!figures) return null
  return (
    <Section title={t('hosted.progress.page.sources')}>
      <dl className="learn-page__sources">
        {SOURCES.map((source) => {
          const { count, points: earned } = figures.sources[source]
          return (
            <div key={source}>
              <dt>{t(`hosted.progress.page.source.${source}`)}</dt>
              <dd>
                {count === 0
                  ? t('hosted.learn.page.noneYet')
                  : t('hosted.learn.page.sourceLine', { count, points: pointsWords(earned, t) })}
              </dd>
            </div>
          )
        })}
      </dl>
      <Weeks weeks={figures.weeks} />
    </Section>
  )
}

function Weeks({ weeks }: Pick<ProgressFigures, 'weeks'>) {
  const { t } = useStrings()
  if (weeks.filter(({ points }) => points > 0).length < 2) {
    return <p className="learn-page__quiet">{t('hosted.learn.page.weeklyLater')}</p>
  }
  const most = Math.max(...weeks.map(({ points }) => points))
  const total = weeks.reduce((sum, { points }) => sum + points, 0)
  return (
    <>
      <h3>{t('hosted.progress.page.weekly')}</h3>
      <div
        role="img"
        aria-label={t('hosted.progress.page.weeklyChart', { total })}
        className="learn-page__weeks"
      >
        {weeks.map(({ from, points }) => (
          <Tooltip key={from} title={pointsWords(points, t)}>
            <i style={{ height: `${Math.round((points / most) * 100)}%` }} />
          </Tooltip>
        ))}
      </div>
    </>
  )
}

/** The newest that could be read. */
function useFigures(progress: ProgressClient, points: number): ProgressFigures | undefined {
  const [figures, setFigures] = useState<ProgressFigures>()
  useEffect(() => {
    let isHere = true
    void progress.figures().then((read) => {
      if (isHere && read) setFigures(read)
    })
    return () => {
      isHere = false
    }
  }, [progress, points])
  return figures
}
