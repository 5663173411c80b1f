import { WritingDialog } from '#renderer/kit/dialogs/WritingDialog.tsx'
import { TextField } from '#renderer/kit/fields/TextField.tsx'
import { useStrings } from '#renderer/kit/language/useStrings.ts'

/** The kinds of view that are named before they are there. */
export type NamedFirst = 'drawing' | 'layer7'

const WORDS = {
  drawing: { title: 'org.newDrawingTitle', name: 'newView.name' },
  layer7: { title: 'org.newLandscapeTitle', name: 'org.boardName' },
} as const satisfies Readonly<Record<NamedFirst, object>>

interface NameViewDialogProps {
  readonly view: NamedFirst
  readonly name: string
  readonly onNameChange: (name: string) => void
  readonly onCancel: () => void
  readonly onCreate: () => void
}

/** Asks for the name of a view before it is made. */
export function NameViewDialog({ view, name, onNameChange, onCancel, onCreate }: NameViewDialogProps) {
  const { t } = useStrings()
  const isReady = name.trim() !== ''
  return (
    <WritingDialog
      title={t(WORDS[view].title)}
      onClose={onCancel}
      onSubmit={() => isReady && onCreate()}
      outcome={{
        label: t('picker.create'),
        type: 'submit',
        reason: isReady ? undefined : t('picker.nameFirst'),
      }}
    >
      <TextField
        label={t(WORDS[view].name)}
        value={name}
        autoFocus
        onFocus={({ target }) => target.select()}
        onChange={onNameChange}
      />
    </WritingDialog>
  )
}
