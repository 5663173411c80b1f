import { DraftArea, useDraftSurface } from '../drafts/DraftArea.tsx'
import { leaveWithDrafts } from '../drafts/leaveWithDrafts.ts'
import { useStrings } from '../language/useStrings.ts'
import { Dialog, type DialogProps } from './Dialog.tsx'
import type { DialogActs } from './DialogFooter.tsx'

export interface WritingDialogProps
  extends Omit<DialogProps, 'actions' | 'open'>, Omit<DialogActs, 'cancel'> {
  /** Where leaving the dialog goes back to what is being written below it. */
  cancelLabel?: string | undefined
  cancelTestId?: string | undefined
}

/** A dialog in which a person writes: closing and cancelling ask before their words go. */
export function WritingDialog(writing: WritingDialogProps) {
  const { onClose, cancelLabel, cancelTestId, aside, also, outcome, ...dialog } = writing
  const { t } = useStrings()
  const surface = useDraftSurface()
  const leave = () => leaveWithDrafts(onClose, { surface })
  const cancel = {
    label: cancelLabel ?? t('common.cancel'),
    onClick: leave,
    disabled: dialog.working,
    'data-testid': cancelTestId,
  }
  return (
    <DraftArea surface={surface}>
      <Dialog {...dialog} open onClose={leave} actions={{ aside, cancel, also, outcome }} />
    </DraftArea>
  )
}
