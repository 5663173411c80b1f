/*
 * Asks for a day and hands it to the caller, which does the duplicating; the field starts with the
 * day the view already has, or empty when it has none. The day lives only in this component until
 * it is submitted, and closing without submitting drops it.
 */
import { useId, useState } from 'react'

import { Dialog } from '#renderer/kit/dialogs/Dialog.tsx'
import { DateInput } from '#renderer/kit/fields/DateInput.tsx'
import { useStrings } from '#renderer/kit/language/useStrings.ts'
import type { StoredDiagram } from '#renderer/model/kinds/diagram.ts'

interface DuplicateAsOfProps {
  readonly view: StoredDiagram
  readonly onDuplicate: (day: string) => void
  readonly onClose: () => void
}

export function DuplicateAsOfDialog({ view, onDuplicate, onClose }: DuplicateAsOfProps) {
  const { t } = useStrings()
  const id = useId()
  const [day, setDay] = useState(view.asOf ?? '')
  const duplicate = () => {
    // An empty day leaves the dialog open and calls nobody, however the submit was raised.
    if (!day) return
    onDuplicate(day)
    onClose()
  }
  return (
    <Dialog
      open
      title={t('menu.duplicateDiagramAsOf')}
      onClose={onClose}
      onSubmit={duplicate}
      actions={{
        cancel: { label: t('common.cancel'), onClick: onClose },
        outcome: { label: t('menu.duplicateDiagram'), type: 'submit', disabled: !day },
      }}
    >
      <p>{t('toolbar.asOfHelp')}</p>
      <label htmlFor={id}>{t('toolbar.asOf')}</label>
      <DateInput id={id} autoFocus value={day} onChange={setDay} />
    </Dialog>
  )
}
