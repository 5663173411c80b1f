import '../dialogs/dialogs.css'
import './pageHosts.css'
import Modal from '@mui/material/Modal'

import { DraftArea, useDraftSurface } from '../drafts/DraftArea.tsx'
import { leaveWithDrafts } from '../drafts/leaveWithDrafts.ts'
import { keyClaimed } from '../keys/keyClaims.ts'
import { leavesFieldFirst } from './leavesFieldFirst.ts'
import type { PageDialogProps } from './PageDialog.tsx'

type Closing = Parameters<NonNullable<PageDialogProps['onClose']>>

/** A page over the whole window, but for the strip that the window keeps at its top. */
export function WindowPage({ open, ...page }: PageDialogProps) {
  return open ? <OpenWindowPage {...page} /> : null
}

function OpenWindowPage({
  topInset = 0,
  onClose,
  surface,
  className = '',
  children,
  ...given
}: Omit<PageDialogProps, 'open'>) {
  const own = useDraftSurface()
  const left = surface ?? own
  const inset = topInset > 0

  function close(...[asked, reason]: Closing) {
    const press = asked as KeyboardEvent
    if (keyClaimed(press) || (reason === 'escapeKeyDown' && leavesFieldFirst(press))) return
    leaveWithDrafts(() => onClose?.(asked, reason), { surface: left })
  }

  return (
    <Modal
      open
      className="kit-modal"
      style={{ top: topInset }}
      onClose={close}
      hideBackdrop={inset}
      disableEnforceFocus={inset}
      disableScrollLock={inset}
      slotProps={{ backdrop: { className: 'kit-dialog__scrim', transitionDuration: 0 } }}
    >
      <div {...given} role="dialog" aria-modal className={`kit-window kit-page ${className}`}>
        <DraftArea surface={left}>{children}</DraftArea>
      </div>
    </Modal>
  )
}
