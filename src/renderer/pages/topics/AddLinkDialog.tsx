import { useState } from 'react'

import { Dialog } from '#renderer/kit/dialogs/Dialog.tsx'
import { DateField } from '#renderer/kit/fields/DateField.tsx'
import { useStrings } from '#renderer/kit/language/useStrings.ts'
import { Picker } from '#renderer/kit/picker/Picker.tsx'
import { placeOptions } from '#renderer/records/topics/topicRows.ts'
import { useTopics } from '#renderer/records/topics/topicsContext.ts'
import { useLanding } from '#renderer/shell/notKept/useLanding.ts'

interface AddLinkDialogProps {
  readonly topic: string
  /** The paths to which it is relevant already. */
  readonly taken: readonly string[]
  readonly onClose: () => void
}

export function AddLinkDialog({ topic, taken, onClose }: AddLinkDialogProps) {
  const { t } = useStrings()
  const access = useTopics()
  const { relate, nameOfScope, today } = access
  const [picked, pick] = useState<string>()
  const [from, setFrom] = useState(today)
  const { land, working } = useLanding()
  const options = placeOptions(access, t).filter(({ id }) => !taken.includes(id))

  function save() {
    if (picked !== undefined) land(() => relate(topic, picked, from || today), onClose)
  }

  return (
    <Dialog
      open
      size="m"
      title={t('topics.addScopeTitle')}
      onClose={onClose}
      onSubmit={save}
      actions={{
        cancel: { label: t('common.cancel'), onClick: onClose },
        outcome: { label: t('topics.link'), working, disabled: picked === undefined, type: 'submit' },
      }}
    >
      {picked === undefined ? (
        <Picker autoFocus label={t('topics.pickScope')} options={options} onPick={({ id }) => pick(id)} />
      ) : (
        <p>{t('topics.pickedScope', { scope: nameOfScope(picked) })}</p>
      )}
      <DateField label={t('topics.from')} value={from} onChange={setFrom} />
    </Dialog>
  )
}
