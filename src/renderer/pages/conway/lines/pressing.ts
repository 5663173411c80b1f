import type { KeyboardEvent } from 'react'

import { claimKey } from '#renderer/kit/keys/keyClaims.ts'

/** Makes a button of what is drawn as something else. */
export function pressing(press: () => void) {
  return {
    role: 'button',
    tabIndex: 0,
    onClick: press,
    onKeyDown(pressed: KeyboardEvent) {
      if (pressed.key !== 'Enter' && pressed.key !== ' ') return
      claimKey(pressed)
      press()
    },
  }
}
