import { type MouseEvent, useLayoutEffect, useRef } from 'react'

import { pressStaysHere } from '../floating/pressStaysHere.ts'
import { type PressPoint, dropSecondPress } from './secondPress.ts'

type Close = ((event: MouseEvent, reason: 'backdropClick') => void) | undefined

/**
 * The handlers of a menu or popover. Its closing press acts once: not a second time on what lies under the surface. A
 * popover that its owner takes away as it closes lets the next press through; a menu does not (`alsoGone`).
 */
export function useModalSurface(open: boolean, onClose: Close, { alsoGone = false } = {}) {
  const pressed = useRef<PressPoint>(undefined)
  useLayoutEffect(() => {
    if (!open && pressed.current) dropSecondPress(pressed.current)
    pressed.current = undefined
  }, [open])
  useLayoutEffect(
    () => () => {
      if (alsoGone && pressed.current) dropSecondPress(pressed.current)
    },
    [alsoGone],
  )

  return {
    ...pressStaysHere,
    onClickCapture(press: MouseEvent) {
      if (!open) return press.stopPropagation()
      const byPointer = press.detail > 0
      pressed.current = byPointer ? { x: press.clientX, y: press.clientY } : undefined
    },
    onContextMenu(press: MouseEvent) {
      press.stopPropagation()
      const target = press.target instanceof Element ? press.target : undefined
      if (!target?.closest('input, textarea, [contenteditable="true"]')) press.preventDefault()
      if (open && target?.classList.contains('MuiBackdrop-root')) onClose?.(press, 'backdropClick')
    },
  }
}
