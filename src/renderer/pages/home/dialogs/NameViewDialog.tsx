import { Dialog } from '#renderer/kit/dialogs/Dialog.tsx'
import { TextField } from '#renderer/kit/fields/TextField.tsx'
import { useStrings } from '#renderer/kit/language/useStrings.ts'

interface NewBoardDialogProps {
  readonly name: string
  readonly onNameChange: (name: string) => void
  readonly onCancel: () => void
  readonly onCreate: () => void
}

export function NewBoardDialog({ name, onNameChange, onCancel, onCreate }: NewBoardDialogProps) {
  const { t } = useStrings()
  const isReady = name.trim() !== ''
  return (
    <Dialog
      open
      title={t('org.newLandscapeTitle')}
      onClose={onCancel}
      onSubmit={() => isReady && onCreate()}
      actions={{
        cancel: { label: t('common.cancel'), onClick: onCancel },
        outcome: {
          label: t('picker.create'),
          type: 'submit',
          reason: isReady ? undefined : t('picker.nameFirst'),
        },
      }}
    >
      <TextField
        label={t('org.boardName')}
        value={name}
        autoFocus
        onFocus={({ target }) => target.select()}
        onChange={onNameChange}
      />
    </Dialog>
  )
}
