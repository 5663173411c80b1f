import { useState } from 'react'

import { Button } from '#renderer/kit/buttons/Button.tsx'
import { useStrings } from '#renderer/kit/language/useStrings.ts'
import { Section } from '#renderer/kit/pages/Section.tsx'
import { Preview } from '#renderer/kit/recordPage/Preview.tsx'

import { PathQuestion } from '../guide/PathQuestion.tsx'
import { CHECKS } from '../paths/checks.ts'
import { practisedIn, requiredSteps } from '../paths/learningPath.ts'
import type { OfferedPath } from '../paths/pathList.ts'
import { canKeys, pathKey, stepKey } from '../paths/pathWords.ts'
import { heldBack } from '../progress/pathOrder.ts'
import { isUnderWay, minutesOf } from './pathStatus.ts'

interface PathReaderProps {
  offered: OfferedPath
  all: readonly OfferedPath[]
  ids: readonly string[]
  onSelect: (id: string | undefined) => void
  onMove: (move: 'leave' | 'restart' | 'start') => void
}

/** What a path teaches, and the way onto it. */
export function PathReader({ offered, all, ids, onSelect, onMove }: PathReaderProps) {
  const { t } = useStrings()
  const { path } = offered
  const steps = requiredSteps(path)
  const held = heldBack(offered, all)
  const note = noteKey()
  return (
    <Preview
      size="compact"
      dataGuide="learn.reader"
      ids={ids}
      currentId={path.id}
      onSelect={onSelect}
      title={t(pathKey(path.id, 'name'))}
      foot={<Ways key={path.id} offered={offered} mayStart={!held || 'after' in held} onMove={onMove} />}
    >
      <p className="learn-page__quiet">
        {t('hosted.learn.page.about', { count: steps.length, minutes: minutesOf(steps.length) })}
      </p>
      <Section title={t('hosted.learn.page.youCan')}>
        <ul className="learn-page__marked">
          {canKeys(path).map((key) => (
            <li key={key}>
              <span aria-hidden>✓</span>
              {t(key)}
            </li>
          ))}
        </ul>
      </Section>
      {note && <p className="learn-page__note">{t(note)}</p>}
      <Section title={t('hosted.learn.page.stepsHeading')}>
        <ol className="learn-page__steps">
          {steps.map((index) => (
            <li key={index}>{t(stepKey(path.id, index, 'title'))}</li>
          ))}
        </ol>
      </Section>
    </Preview>
  )

  function noteKey(): string | undefined {
    if (held && 'needs' in held) return 'hosted.learn.page.needsWrite'
    if (practisedIn(path)) return 'hosted.learn.page.practice'
    return path === CHECKS ? 'hosted.learn.page.real' : undefined
  }
}

function Ways({
  offered,
  mayStart,
  onMove,
}: Pick<PathReaderProps, 'offered' | 'onMove'> & { mayStart: boolean }) {
  const { t } = useStrings()
  const [asks, ask] = useState<'leave' | 'restart'>()
  const { path, where } = offered
  const name = t(pathKey(path.id, 'name'))
  const underWay = isUnderWay(offered)
  const wasFinished = where.finished !== undefined
  const main = underWay ? RESUME : wasFinished || where.state === 'closed' ? AGAIN : START
  return (
    <div className="learn-page__row">
      {(underWay || mayStart) && (
        <Button variant="primary" aria-label={t(main.named, { name })} onClick={() => onMove(main.move)}>
          {t(main.word)}
        </Button>
      )}
      {underWay && (
        <Button onClick={() => (wasFinished ? onMove('restart') : ask('restart'))}>
          {t('hosted.learn.restart')}
        </Button>
      )}
      {underWay && !wasFinished && <Button onClick={() => ask('leave')}>{t('hosted.learn.leave')}</Button>}
      {asks && (
        <PathQuestion {...offered} asks={asks} onClose={() => ask(undefined)} onYes={() => onMove(asks)} />
      )}
    </div>
  )
}

const RESUME = {
  word: 'hosted.progress.path.resume',
  named: 'hosted.progress.path.resumeNamed',
  move: 'start',
} as const
const AGAIN = {
  word: 'hosted.learn.walkAgain',
  named: 'hosted.learn.walkAgainNamed',
  move: 'restart',
} as const
const START = {
  word: 'hosted.progress.path.start',
  named: 'hosted.progress.path.startNamed',
  move: 'start',
} as const
