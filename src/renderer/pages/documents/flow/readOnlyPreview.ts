import { type KeyboardEvent, type MouseEvent, type RefObject, useLayoutEffect } from 'react'

const PRESSABLE = 'a, button, [role="link"], [role="button"], [tabindex]'
/** Some browsers lead Tab to whatever scrolls. */
const SCROLLS = 'pre, :has(> table)'

/** Keeps what is pressed in a preview from happening: it belongs to a text that is still being written. */
function refusePress(press: MouseEvent | KeyboardEvent): void {
  const { target, currentTarget } = press
  const pressed = target instanceof Element ? target.closest(PRESSABLE) : null
  if (!pressed || pressed === currentTarget || !currentTarget.contains(pressed)) return
  if ('key' in press && press.key !== 'Enter' && press.key !== ' ') return
  press.preventDefault()
  press.stopPropagation()
}

/** They stand on the preview itself and come before what was pressed. */
export const refusesPresses = {
  onClickCapture: refusePress,
  onAuxClickCapture: refusePress,
  onKeyDownCapture: refusePress,
}

/** Keeps Tab out of all that a preview holds, also of what is drawn in it later. */
export function useReadOnlyPreview(box: RefObject<HTMLElement | null>): void {
  useLayoutEffect(() => {
    const preview = box.current!
    const keepOut = () => {
      for (const element of preview.querySelectorAll<HTMLElement>(`${PRESSABLE}, ${SCROLLS}`)) {
        element.tabIndex = -1
      }
    }
    keepOut()
    const watch = new MutationObserver(keepOut)
    watch.observe(preview, { childList: true, subtree: true })
    return () => watch.disconnect()
  }, [box])
}
