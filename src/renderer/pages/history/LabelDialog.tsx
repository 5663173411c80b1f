import { useState } from 'react'

import { WritingDialog } from '#renderer/kit/dialogs/WritingDialog.tsx'
import { TextField } from '#renderer/kit/fields/TextField.tsx'
import { useStrings } from '#renderer/kit/language/useStrings.ts'
import type { HistoryEntry, Labelled } from '#renderer/model/repositories/repositories.ts'
import { useParts } from '#renderer/shell/parts/useParts.ts'
import { useShell } from '#renderer/shell/sources/useShell.ts'
import { reasonIn } from '#shared/words/reasonOf.ts'

interface LabelDialogProps {
  readonly entry: HistoryEntry
  readonly onClose: () => void
  readonly onLabelled: () => void
}

const REFUSALS: { readonly [Answer in Exclude<Labelled, 'done'>]: string } = {
  exists: 'history.labelExists',
  gone: 'history.gone',
  unnamed: 'history.labelUnnamed',
}

/** Gives a snapshot a name to find it by. A name that cannot be stays in the field, with the reason. */
export function LabelDialog({ entry, onClose, onLabelled }: LabelDialogProps) {
  const { t } = useStrings()
  const { history } = useShell().repositories
  const { notify } = useParts().services.toasts
  const [text, setText] = useState('')
  const [isWorking, setWorking] = useState(false)
  const [error, setError] = useState<string>()
  const name = text.trim()

  async function label(): Promise<string | undefined> {
    try {
      const answer = await history.label(entry.scope, entry.id, name)
      return answer === 'done' ? undefined : t(REFUSALS[answer])
    } catch (cause) {
      return t('history.labelFailed', { reason: reasonIn(cause, t) })
    }
  }
  async function submit() {
    if (name === '') return
    setWorking(true)
    const refused = await label()
    setWorking(false)
    setError(refused)
    if (refused !== undefined) return
    notify(t('history.labelled'), 'success')
    onLabelled()
    onClose()
  }
  return (
    <WritingDialog
      title={t('history.labelTitle')}
      working={isWorking}
      error={error}
      onClose={onClose}
      onSubmit={() => void submit()}
      outcome={{ label: t('history.labelConfirm'), type: 'submit', disabled: name === '' }}
    >
      <p>{t('history.labelBody')}</p>
      <TextField autoFocus label={t('history.labelField')} value={text} onChange={setText} />
    </WritingDialog>
  )
}
