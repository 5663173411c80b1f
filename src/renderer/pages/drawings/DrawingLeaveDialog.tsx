import { Dialog } from '#renderer/kit/dialogs/Dialog.tsx'
import { useStrings } from '#renderer/kit/language/useStrings.ts'

interface DrawingLeaveProps {
  readonly to: string | undefined
  readonly hasFailed: boolean
  readonly isSaving: boolean
  readonly onStay: () => void
  readonly onLeave: () => void
  readonly onSave: () => Promise<void>
}

export function DrawingLeaveDialog({ to, hasFailed, isSaving, onStay, onLeave, onSave }: DrawingLeaveProps) {
  const { t } = useStrings()
  return (
    <Dialog
      open
      title={t('drawing.leaveTitle')}
      working={isSaving}
      error={hasFailed ? t('drawing.saveFailed') : undefined}
      onClose={onStay}
      actions={{
        cancel: { label: t('drawing.leaveStay'), onClick: onStay },
        also: [{ label: t('drawing.leaveUnsaved'), danger: true, onClick: onLeave }],
        outcome: { label: t('drawing.leaveSave'), working: isSaving, onClick: () => void onSave() },
      }}
    >
      <p>
        {to !== undefined && `${t('drawing.leaveGoing', { name: to })} `}
        {t('drawing.leaveBody')}
      </p>
    </Dialog>
  )
}
