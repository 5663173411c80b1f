import { chordHeld } from '../keys/keyClaims.ts'
import type { ZoomHow } from './zoomTarget.ts'

type Press = Pick<KeyboardEvent, 'altKey' | 'code' | 'ctrlKey' | 'key' | 'metaKey' | 'shiftKey'>

/** The zoom keys that hold everywhere, in texts too. */
export function modZoomKey(press: Press): ZoomHow | undefined {
  const { key, code, altKey, shiftKey } = press
  if (!chordHeld(press) || altKey) return undefined
  if (key === '+' || key === '=' || code === 'NumpadAdd') return 'in'
  if (key === '-' || key === '_' || code === 'NumpadSubtract') return 'out'
  return (key === '0' || code === 'Numpad0') && !shiftKey ? 'home' : undefined
}

export function plainZoomKey(press: Press): ZoomHow | undefined {
  const { key, code, altKey, shiftKey } = press
  if (chordHeld(press) || altKey) return undefined
  // With Shift the digits write signs, other ones on each layout.
  if (shiftKey) return code === 'Digit1' ? 'fit' : code === 'Digit2' ? 'home' : undefined
  return key === '=' ? 'in' : key === '-' ? 'out' : undefined
}
