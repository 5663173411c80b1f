import { useState } from 'react'

import { Button } from '#renderer/kit/buttons/Button.tsx'
import { useStrings } from '#renderer/kit/language/useStrings.ts'
import type { MenuEntry } from '#renderer/kit/surfaces/menuEntries.ts'
import { MoreMenu } from '#renderer/kit/surfaces/MoreMenu.tsx'
import { isAdrLocked, STATUS_LABEL } from '#renderer/model/decisions/decisionStatus.ts'
import type { RestoreSubject } from '#renderer/model/history/restoreCommand.ts'
import type { StoredModel } from '#renderer/model/kinds/workingModel.ts'
import type { HistoryEntry } from '#renderer/model/repositories/repositories.ts'
import { stateInSentence } from '#shared/words/labelForms.ts'

import { LabelDialog } from './LabelDialog.tsx'
import { RestoreQuestion } from './RestoreQuestion.tsx'
import { usePutBack } from './usePutBack.ts'
import { useRestore } from './useRestore.ts'
import { useSaveUnread } from './useSaveUnread.ts'
import type { ScopeNow } from './useScopeNow.ts'

interface FootProps {
  readonly now: ScopeNow
  readonly entry: HistoryEntry
  readonly subject: RestoreSubject | undefined
  /** The earlier state, once it is read. */
  readonly then: StoredModel | undefined
  readonly isChanged: boolean
  readonly onLabelled: () => void
}

/** What can be done with an earlier state. */
export function SnapshotFoot({ now, entry, subject, then, isChanged, onLabelled }: FootProps) {
  const { t } = useStrings()
  const [asking, ask] = useState<'label' | 'restore'>()
  const restore = useRestore(now)
  const putBack = usePutBack(now.path)
  const saveUnread = useSaveUnread(now.model.name)
  const locked = subject?.what === 'decision' && lockedDecision(now.model, subject.id)
  const close = () => ask(undefined)
  const unchanged = isChanged ? undefined : t(subject ? 'history.unchangedFor' : 'history.unchanged')
  const refused = now.writable ? unchanged : t('shell.readOnlyRefused')

  const more: MenuEntry[] = [
    ...(entry.unread && saveUnread
      ? [{ label: t('history.saveUnread'), onSelect: () => saveUnread(entry) }]
      : []),
    ...(then && !subject && !now.recovering
      ? [
          {
            label: t('history.restoreProject'),
            final: true,
            refused,
            onSelect: () => ask('restore'),
          },
        ]
      : []),
  ]
  return (
    <div className="past-foot">
      {locked && (
        <p>{t('history.lockedDecision', { status: stateInSentence(t(STATUS_LABEL[locked.status])) })}</p>
      )}
      {then && now.recovering && (
        <Button variant="primary" onClick={() => ask('restore')}>
          {t('history.putBack')}
        </Button>
      )}
      {then && subject && !now.recovering && !locked && (
        <Button reason={refused} onClick={() => ask('restore')}>
          {t('history.restore')}
        </Button>
      )}
      <Button onClick={() => ask('label')}>{t('history.label')}</Button>
      {more.length > 0 && <MoreMenu items={more} />}
      {asking === 'restore' && then && (
        <RestoreQuestion
          entry={entry}
          subject={subject}
          whole={now.recovering}
          models={[now.model, then]}
          onCancel={close}
          onConfirm={() => {
            close()
            void (now.recovering ? putBack(entry) : restore(entry, then, subject))
          }}
        />
      )}
      {asking === 'label' && <LabelDialog entry={entry} onClose={close} onLabelled={onLabelled} />}
    </div>
  )
}

function lockedDecision({ decisions = [] }: StoredModel, id: string) {
  const decision = decisions.find((each) => each.id === id)
  return decision && isAdrLocked(decision) ? decision : undefined
}
