import type { ReactNode } from 'react'

import { Dialog } from './Dialog.tsx'

export interface ConfirmDialogProps {
  open: boolean
  title: ReactNode
  body: ReactNode
  confirmLabel: ReactNode
  cancelLabel: ReactNode
  confirmDisabled?: boolean
  tone?: 'danger' | 'primary'
  onCancel: () => void
  onConfirm: () => void
  children?: ReactNode
}

export function ConfirmDialog({
  open,
  title,
  body,
  confirmLabel,
  cancelLabel,
  confirmDisabled = false,
  tone = 'danger',
  onCancel,
  onConfirm,
  children,
}: ConfirmDialogProps) {
  return (
    <Dialog
      open={open}
      title={title}
      onClose={onCancel}
      actions={{
        cancel: { label: cancelLabel, onClick: onCancel },
        outcome: {
          label: confirmLabel,
          onClick: onConfirm,
          disabled: confirmDisabled,
          danger: tone === 'danger',
        },
      }}
    >
      <p>{body}</p>
      {children}
    </Dialog>
  )
}
