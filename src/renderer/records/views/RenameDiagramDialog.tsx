import { useState } from 'react'

import { Dialog } from '#renderer/kit/dialogs/Dialog.tsx'
import { TextField } from '#renderer/kit/fields/TextField.tsx'
import { useStrings } from '#renderer/kit/language/useStrings.ts'

interface RenameDiagramProps {
  /** The view that gets another name; without one the dialog is closed. */
  readonly target: { readonly id: string; readonly name: string } | undefined
  readonly onRename: (id: string, name: string) => void
  readonly onClose: () => void
}

export function RenameDiagramDialog({ target, ...given }: RenameDiagramProps) {
  return target && <RenameDialog key={target.id} target={target} {...given} />
}

type OpenRename = RenameDiagramProps & { readonly target: object }

function RenameDialog({ target, onRename, onClose }: OpenRename) {
  const { t } = useStrings()
  const [name, setName] = useState(target.name)
  const typed = name.trim()
  const isNew = typed !== '' && typed !== target.name
  const save = () => {
    if (!isNew) return
    onRename(target.id, typed)
    onClose()
  }
  return (
    <Dialog
      open
      title={t('dialog.renameDiagram')}
      onClose={onClose}
      onSubmit={save}
      actions={{
        cancel: { label: t('common.cancel'), onClick: onClose },
        outcome: { label: t('common.save'), type: 'submit', disabled: !isNew },
      }}
    >
      <TextField
        label={t('field.name')}
        value={name}
        autoFocus
        onFocus={({ target: field }) => field.select()}
        onChange={setName}
      />
    </Dialog>
  )
}
