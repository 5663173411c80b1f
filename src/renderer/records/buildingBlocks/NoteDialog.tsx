import { WritingDialog } from '#renderer/kit/dialogs/WritingDialog.tsx'
import { useMergedDraft } from '#renderer/kit/drafts/useMergedDraft.ts'
import { TextField } from '#renderer/kit/fields/TextField.tsx'
import { useStrings } from '#renderer/kit/language/useStrings.ts'
import { useLanding } from '#renderer/shell/notKept/useLanding.ts'

interface NoteDialogProps {
  /** As it stands now: somebody else may write it too. */
  readonly value: string
  readonly onClose: () => void
  /** Answers whether the note stands. */
  readonly onSave: (text: string) => Promise<boolean>
}

/** Says how an option covers a capability. */
export function NoteDialog({ value, onClose, onSave }: NoteDialogProps) {
  const { t } = useStrings()
  const { draft, round, write, over } = useMergedDraft({ value })
  const { error, land, working } = useLanding()
  function save() {
    const merged = over({ value })
    if (merged) land(() => onSave(merged.value.trim()), onClose)
  }
  return (
    <WritingDialog
      title={t('blocks.howTitle')}
      error={error ?? (round > 0 ? t('kit.draft.changedMeanwhile') : undefined)}
      working={working}
      onClose={onClose}
      onSubmit={save}
      outcome={{ label: t('blocks.save'), type: 'submit', working }}
    >
      <TextField
        autoFocus
        rows={2}
        label={t('blocks.note')}
        placeholder={t('blocks.howPlaceholder')}
        value={draft.value}
        onChange={(next) => write({ value: next })}
      />
    </WritingDialog>
  )
}
