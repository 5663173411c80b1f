import { ConfirmDialog } from '#renderer/kit/dialogs/ConfirmDialog.tsx'
import { useStrings } from '#renderer/kit/language/useStrings.ts'
import type { RestoreSubject } from '#renderer/model/history/restoreCommand.ts'
import type { StoredModel } from '#renderer/model/kinds/workingModel.ts'
import type { HistoryEntry } from '#renderer/model/repositories/repositories.ts'
import type { Translate } from '#shared/words/interpolate.ts'

import { entryMoment } from './entryWords.ts'
import { nameOfSubject } from './subjects.ts'

interface RestoreQuestionProps {
  readonly entry: HistoryEntry
  readonly subject: RestoreSubject | undefined
  /** The scope did not read, and the whole state takes its place. */
  readonly whole: boolean
  /** In which the subject may have a name. */
  readonly models: readonly StoredModel[]
  readonly onCancel: () => void
  readonly onConfirm: () => void
}

/** Asks before an earlier state comes back. */
export function RestoreQuestion({ entry, subject, whole, models, ...answers }: RestoreQuestionProps) {
  const { t, language } = useStrings()
  const date = entryMoment(entry, language)
  const name = subject && nameOfSubject(subject, models)
  return (
    <ConfirmDialog
      open
      cancelLabel={t('common.cancel')}
      tone={whole || name === undefined ? 'danger' : 'primary'}
      {...wordsOf({ whole, name, date }, t)}
      {...answers}
    />
  )
}

interface Asked {
  readonly whole: boolean
  readonly name: string | undefined
  readonly date: string
}

function wordsOf({ whole, name, date }: Asked, t: Translate) {
  if (whole) {
    return {
      title: t('history.putBackTitle', { date }),
      body: t('history.putBackBody'),
      confirmLabel: t('history.putBackConfirm'),
    }
  }
  const confirmLabel = t('history.restoreConfirm')
  return name === undefined
    ? {
        title: t('history.restoreProjectTitle', { date }),
        body: t('history.restoreProjectBody'),
        confirmLabel,
      }
    : {
        title: t('history.restoreTitle', { name, date }),
        body: t('history.restoreBody', { name }),
        confirmLabel,
      }
}
