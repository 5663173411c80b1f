import { useCallback, useMemo } from 'react'

import { useStrings } from '#renderer/kit/language/useStrings.ts'
import { PageState } from '#renderer/kit/pages/PageState.tsx'
import { Preview, PreviewFact } from '#renderer/kit/recordPage/Preview.tsx'
import type { Change } from '#renderer/model/differences/change.ts'
import { diffModels } from '#renderer/model/differences/diffModels.ts'
import { mergedLines } from '#renderer/model/history/entrySubject.ts'
import type { RestoreSubject } from '#renderer/model/history/restoreCommand.ts'
import { pastScope } from '#renderer/model/repositories/pastScope.ts'
import type { HistoryEntry } from '#renderer/model/repositories/repositories.ts'
import { changeLine } from '#renderer/records/changes/changeLine.ts'
import { useParts } from '#renderer/shell/parts/useParts.ts'
import { useAnswer } from '#renderer/shell/places/useAnswer.ts'
import { useLatest } from '#renderer/shell/places/useLatest.ts'
import { useShell } from '#renderer/shell/sources/useShell.ts'
import { reasonIn } from '#shared/words/reasonOf.ts'

import { changesInWords, entryKey, entryMoment, entryText, entryTitle } from './entryWords.ts'
import { SnapshotFoot } from './SnapshotFoot.tsx'
import { isChangeOf } from './subjects.ts'
import type { ScopeNow } from './useScopeNow.ts'

interface SnapshotProps {
  readonly now: ScopeNow
  readonly entry: HistoryEntry
  readonly subject: RestoreSubject | undefined
  readonly onLabelled: () => void
}

interface SnapshotPreviewProps extends SnapshotProps {
  /** As the list shows them. */
  readonly entries: readonly HistoryEntry[]
  readonly onChoose: (key: string | undefined) => void
}

/** One earlier state: what has changed since, and the ways back to it. */
export function SnapshotPreview({ entries, onChoose, ...snapshot }: SnapshotPreviewProps) {
  const { t, language } = useStrings()
  const { now, entry, subject } = snapshot
  const { model, asking } = usePastModel(entry)
  const text = entryText(entry)
  const changes = useMemo(
    () => model && diffModels(model, now.model).filter((change) => !subject || isChangeOf(change, subject)),
    [model, now.model, subject],
  )
  return (
    <Preview
      ids={entries.map(entryKey)}
      currentId={entryKey(entry)}
      onSelect={onChoose}
      title={entryTitle(entry, language, t)}
      facts={<SnapshotFacts entry={entry} />}
      foot={
        <SnapshotFoot {...snapshot} then={model} isChanged={changes !== undefined && changes.length > 0} />
      }
    >
      {text && <p className="past-text">{text}</p>}
      {asking ? <PageState state="loading" compact /> : <SinceThen changes={changes} subject={subject} />}
    </Preview>
  )
}

function usePastModel(entry: HistoryEntry) {
  const { history, scopes } = useShell().repositories
  const { s, toasts } = useParts().services
  const latest = useLatest({ s, notify: toasts.notify })
  const { scope, id } = entry
  const read = useCallback(async () => {
    try {
      return (await pastScope({ history, scopes }, { scope, id }))?.model
    } catch (cause) {
      const { notify, s: said } = latest.current
      notify(said('history.readFailed', { message: reasonIn(cause, said) }), 'error')
      return undefined
    }
  }, [history, scopes, latest, scope, id])
  const { answer, asking } = useAnswer(read)
  return { model: answer, asking }
}

interface SinceProps extends Pick<SnapshotProps, 'subject'> {
  /** Absent where the state is gone. */
  readonly changes: readonly Change[] | undefined
}

function SinceThen({ changes, subject }: SinceProps) {
  const { t } = useStrings()
  if (!changes) return <p>{t('history.gone')}</p>
  if (changes.length === 0) return <p>{t(subject ? 'history.unchangedFor' : 'history.unchanged')}</p>
  const lines = changes.map((change) => changeLine(change, t))
  return (
    <section className="past-since">
      <h3>{changesInWords(changes, t)}</h3>
      <ul>
        {mergedLines(lines, t).map((line) => (
          <li key={line}>{line}</li>
        ))}
      </ul>
    </section>
  )
}

function SnapshotFacts({ entry }: Pick<SnapshotProps, 'entry'>) {
  const { t, language } = useStrings()
  return (
    <>
      <PreviewFact label={t('history.when')}>{entryMoment(entry, language)}</PreviewFact>
      <PreviewFact label={t('history.who')}>{t('history.by', { author: entry.by })}</PreviewFact>
      {entry.labels.length > 0 && (
        <PreviewFact label={t('history.labels')}>{entry.labels.join(', ')}</PreviewFact>
      )}
    </>
  )
}
