import { useState } from 'react'

import { Dialog } from '#renderer/kit/dialogs/Dialog.tsx'
import { DateField } from '#renderer/kit/fields/DateField.tsx'
import { useStrings } from '#renderer/kit/language/useStrings.ts'
import type { RelevantLink } from '#renderer/model/scopes/relevantTo.ts'
import { useTopics } from '#renderer/records/topics/topicsContext.ts'
import { useLanding } from '#renderer/shell/notKept/useLanding.ts'
import { given } from '#shared/given.ts'

export interface DaysDialogProps {
  readonly topic: string
  /** As it stood when the dialog was asked for. */
  readonly link: RelevantLink
  /** Whether the link is ended, or only given other days. */
  readonly ends: boolean
  readonly onClose: () => void
}

export function DaysDialog({ topic, link, ends, onClose }: DaysDialogProps) {
  const { t } = useStrings()
  const access = useTopics()
  const [from, setFrom] = useState(link.from ?? '')
  const [until, setUntil] = useState(link.until ?? (ends ? access.today : ''))
  const { land, working } = useLanding()
  const isReversed = !ends && from !== '' && until !== '' && until < from

  function save() {
    if (isReversed || (ends && until === '')) return
    const days = given({ from: from || undefined, until: until || undefined })
    land(() => (ends ? access.endLink(topic, link, until) : access.setLink(topic, link, days)), onClose)
  }

  return (
    <Dialog
      open
      title={t(ends ? 'topics.endTitle' : 'topics.daysTitle')}
      onClose={onClose}
      onSubmit={save}
      actions={{
        cancel: { label: t('common.cancel'), onClick: onClose },
        outcome: {
          label: t(ends ? 'topics.endSave' : 'topics.save'),
          disabled: ends && until === '',
          reason: isReversed ? t('command.datesOutOfOrder') : undefined,
          working,
          type: 'submit',
        },
      }}
    >
      {!ends && <DateField label={t('topics.from')} value={from} onChange={setFrom} />}
      {(ends || link.until !== undefined) && (
        <DateField label={t('topics.until')} value={until} onChange={setUntil} />
      )}
    </Dialog>
  )
}
