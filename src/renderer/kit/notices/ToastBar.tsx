/*
 * Puts the app's current notice into the live region, either as an undo toast or as a plain notice
 * with an optional action and a close button. The parent owns the toast and whether it is open; a
 * timeout or a button reports back through close.
 */
import { useTheme } from '@mui/material/styles'

import { IconButton } from '../buttons/IconButton.tsx'
import { CloseIcon } from '../icons/ActIcons.tsx'
import { useStrings } from '../language/useStrings.ts'
import { filledControl } from '../theme/filledControl.ts'
import { PassingToast, ToastPlace } from './PassingToast.tsx'
import { UndoToast } from './Toast.tsx'
import type { ToastRecord } from './toastRecord.ts'

/** How long a notice stays that cannot be taken back. */
const HIDE_AFTER_MS = { info: 5000, success: 5000, warning: 5000, error: 12_000 } as const

export interface ToastBarProps {
  toast?: ToastRecord | undefined
  open: boolean
  onClose: () => void
  /** The notice is off the screen and may be forgotten. */
  onExited: () => void
}

/** The one place where the app's own notices stand. */
export function ToastBar({ toast, open, onClose, onExited }: ToastBarProps) {
  // Both callbacks run in one go, as nothing is animated out in between.
  function close() {
    onClose()
    onExited()
  }
  // An undo wins over an action and brings its own 6 seconds, whatever the severity.
  const Shown = toast?.undo ? UndoToast : Notice
  return (
    <ToastPlace notice={open ? toast?.key : undefined} urgent={toast?.severity === 'error'}>
      {open && toast && <Shown key={toast.key} toast={toast} onClose={close} />}
    </ToastPlace>
  )
}

function Notice({ toast, onClose }: { toast: ToastRecord; onClose: () => void }) {
  const { t } = useStrings()
  const { severity = 'info', action } = toast
  const { fill, ink } = filledControl(useTheme(), severity)

  // Closing comes first, so it cannot hit a notice that the action itself raises.
  function act() {
    onClose()
    action?.onClick()
  }

  return (
    <PassingToast
      toast={toast}
      duration={HIDE_AFTER_MS[severity]}
      onClose={onClose}
      style={{ background: fill, color: ink }}
    >
      {action && (
        <button type="button" onClick={act}>
          {action.label}
        </button>
      )}
      <IconButton size="small" label={t('common.close')} onClick={onClose}>
        <CloseIcon size={14} />
      </IconButton>
    </PassingToast>
  )
}
