import { type KeyboardEvent, type ReactNode, useEffect, useEffectEvent, useRef } from 'react'

import { halfDayIn } from '#renderer/kit/fields/halfDayIn.ts'
import { claimKey, keyClaimed } from '#renderer/kit/keys/keyClaims.ts'

interface PressedFormProps {
  readonly onClose: () => void
  /** Keeps what is written; false where it was not taken, and the form then stays. Escape closes without asking. */
  readonly onLeave?: () => boolean
  readonly children: ReactNode
}

/** What floats over the page belongs to the field that opened it. */
const SURFACES = '.kit-surface, .kit-modal, [role="dialog"], [role="menu"], [role="listbox"]'

/** A few fields in place of a row. Enter or a press elsewhere is enough to be done with them. */
export function PressedForm({ onClose, onLeave, children }: PressedFormProps) {
  const form = useRef<HTMLDivElement>(null)
  const leave = () => {
    if (halfDayIn(form.current)) return
    // What was not taken stays to be seen, with the reason.
    const isTaken = onLeave ? onLeave() : !form.current?.querySelector('[aria-invalid="true"]')
    if (isTaken) onClose()
  }
  const pressedElsewhere = useEffectEvent(({ target }: PointerEvent) => {
    const own = form.current
    if (!own || !(target instanceof Element) || own.contains(target)) return
    const surface = target.closest(SURFACES)
    // The page itself may stand in a dialog.
    if (!surface || surface.contains(own)) leave()
  })
  useEffect(() => {
    const hear = (press: PointerEvent) => pressedElsewhere(press)
    document.addEventListener('pointerdown', hear, true)
    return () => document.removeEventListener('pointerdown', hear, true)
  }, [])

  function pressKey(press: KeyboardEvent) {
    if (keyClaimed(press)) return
    if (press.key === 'Escape') {
      claimKey(press)
      onClose()
    } else if (press.key === 'Enter' && press.target instanceof HTMLInputElement) {
      claimKey(press)
      leave()
    }
  }
  return (
    <div ref={form} className="plan-form" onKeyDown={pressKey}>
      {children}
    </div>
  )
}
