import { useState } from 'react'

import { Dialog } from '#renderer/kit/dialogs/Dialog.tsx'
import { useStrings } from '#renderer/kit/language/useStrings.ts'
import { Picker } from '#renderer/kit/picker/Picker.tsx'
import type { Element } from '#renderer/model/kinds/element.ts'
import { kindLabel } from '#renderer/model/kinds/elementKinds.ts'
import { useScopeSession } from '#renderer/session/useScopeSession.ts'

interface PointDialogProps {
  readonly onCancel: () => void
  readonly onPoint: (element: Element) => void
}

const SHOWN_AT_FIRST = 8

/** Picks the element that a shape stands for. */
export function PointDialog({ onCancel, onPoint }: PointDialogProps) {
  const { t } = useStrings()
  const { elements } = useScopeSession().model
  const [id, choose] = useState<string>()
  const chosen = elements.find((element) => element.id === id)
  const options = elements.map(({ id: value, name, kind }) => ({
    id: value,
    label: name,
    detail: kindLabel(kind, t),
  }))
  return (
    <Dialog
      open
      size="m"
      title={t('drawing.pointTitle')}
      onClose={onCancel}
      onSubmit={() => chosen && onPoint(chosen)}
      actions={{
        cancel: { label: t('common.cancel'), onClick: onCancel },
        outcome: {
          label: chosen ? t('drawing.pointConfirm', { name: chosen.name }) : t('drawing.pointAt'),
          type: 'submit',
          disabled: !chosen,
        },
      }}
    >
      <Picker
        autoFocus
        label={t('drawing.pointTitle')}
        placeholder={t('drawing.pointFind')}
        options={options}
        recent={options.slice(0, SHOWN_AT_FIRST)}
        selected={id}
        onPick={(option) => choose(option.id)}
        onEscape={onCancel}
      />
      {chosen && <strong>{chosen.name}</strong>}
      <p>{t('drawing.pointNote')}</p>
    </Dialog>
  )
}
