/*
 * Draws a page as a modal over the whole window, with its content in a draft area. Escape and a
 * press on the backdrop both arrive in close, which passes them to leaveWithDrafts together with
 * the surface that the draft area was given.
 */
import '../dialogs/dialogs.css'
import './pageHosts.css'
import Modal from '@mui/material/Modal'

import { Hindrance } from '../dialogs/Hindrance.tsx'
import { DraftArea, useDraftSurface } from '../drafts/DraftArea.tsx'
import { leaveWithDrafts } from '../drafts/leaveWithDrafts.ts'
import { keyClaimed } from '../keys/keyClaims.ts'
import { leavesFieldFirst } from './leavesFieldFirst.ts'
import type { PageDialogProps } from './PageDialog.tsx'

/** A page over the whole window. */
export function WindowPage({ onClose, className = '', children, ...given }: PageDialogProps) {
  const surface = useDraftSurface()

  function close(press: KeyboardEvent, reason: 'escapeKeyDown' | 'backdropClick') {
    // The claim is checked first, because leavesFieldFirst moves the focus when it answers true.
    // The backdrop skips that second check, so one press there is enough even while a field is
    // being typed in.
    if (keyClaimed(press) || (reason === 'escapeKeyDown' && leavesFieldFirst(press))) return
    leaveWithDrafts(() => onClose?.(), { surface })
  }

  return (
    <Modal
      open
      className="kit-modal"
      onClose={close}
      slotProps={{ backdrop: { className: 'kit-dialog__scrim', transitionDuration: 0 } }}
    >
      <div {...given} role="dialog" aria-modal className={`kit-window kit-page ${className}`}>
        <Hindrance />
        <DraftArea surface={surface}>{children}</DraftArea>
      </div>
    </Modal>
  )
}
