/*
 * A dialog in which one record of a given kind is picked. The picker reports a key, the key is
 * looked up among the options, and submitting hands the record found to onPick. The dialog does
 * not take itself away after a pick; that is left to the caller.
 */
import { useState } from 'react'

import { Dialog } from '#renderer/kit/dialogs/Dialog.tsx'
import { GroupedPicker } from '#renderer/kit/fields/GroupedPicker.tsx'
import { useStrings } from '#renderer/kit/language/useStrings.ts'
import type { Referable, ReferableKind } from '#renderer/model/references/referables.ts'

import { useOpenText } from '../editor/openText.ts'
import { KIND_WORD, MENU_WORD } from './referableWords.ts'

interface PickDialogProps {
  kind: ReferableKind
  options: readonly Referable[]
  onClose: () => void
  onPick: (referable: Referable) => void
}

/** Picks a record for a text to refer to. */
export function PickDialog({ kind, options, onClose, onPick }: PickDialogProps) {
  const { t } = useStrings()
  const { area } = useOpenText()
  const [key, choose] = useState<string>()
  // Looked up anew at each render, so a key whose record has left the options counts as no choice:
  // submitting does nothing, and the outcome button has its reason again.
  const chosen = options.find((option) => option.key === key)
  return (
    <Dialog
      open
      size="m"
      title={t(MENU_WORD[kind]).replace(/…$/, '')}
      onClose={onClose}
      onSubmit={() => chosen && onPick(chosen)}
      returnFocus={() => area.current}
      actions={{
        cancel: { label: t('common.cancel'), onClick: onClose },
        outcome: {
          label: t('doc.insertPicture'),
          type: 'submit',
          reason: chosen ? undefined : t(KIND_WORD[kind]),
        },
      }}
    >
      <GroupedPicker
        field={t(KIND_WORD[kind])}
        nothing={t('kit.picker.nothing')}
        options={options.map(({ label, detail, key: id }) => ({ id, label, note: detail }))}
        value={key}
        onPick={choose}
      />
    </Dialog>
  )
}
