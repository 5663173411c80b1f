import './activity.css'
import { useStrings } from '#renderer/kit/language/useStrings.ts'
import { Mark } from '#renderer/kit/marks/Mark.tsx'
import { formatMoment } from '#renderer/model/days/dayWords.ts'
import { stepWords } from '#renderer/model/history/stepWords.ts'
import { useAnswer } from '#renderer/shell/places/useAnswer.ts'
import type { SessionStep } from '#renderer/shell/sources/scopeSession.ts'
import type { SourceActivity } from '#renderer/shell/sources/sourceProvider.ts'

import { type ActivityEntry, mergeActivity, originWords } from './mergeActivity.ts'

interface ActivityLinesProps {
  readonly steps: readonly SessionStep[]
  /** Reads what the source keeps beside them. */
  readonly recent?: (() => Promise<readonly SourceActivity[] | undefined>) | undefined
}

/** What was done, the newest first. */
export function ActivityLines({ steps, recent }: ActivityLinesProps) {
  const { t } = useStrings()
  const { answer: kept, asking } = useAnswer(recent)
  const entries = mergeActivity(steps, kept)
  if (entries.length === 0) {
    return <p className="kit-activity__none">{t(asking ? 'shell.activityReading' : 'shell.activityEmpty')}</p>
  }
  return (
    <ol className="kit-activity" aria-label={t('shell.activity')}>
      {entries.map((entry, at) => <ActivityRow key={`${entry.at} ${at}`} entry={entry} />).toReversed()}
    </ol>
  )
}

function ActivityRow({ entry }: { readonly entry: ActivityEntry }) {
  const { t, language } = useStrings()
  const origin = originWords(entry, t)
  return (
    <li>
      {stepWords(entry.summary, t, language)}
      <small>
        {entry.origin === 'agent' && <Mark kind="agent" size={12} />}
        {origin && `${origin} · `}
        {formatMoment(entry.at, language)}
      </small>
    </li>
  )
}
