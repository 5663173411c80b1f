import { claimKey } from '#renderer/kit/keys/keyClaims.ts'

/** Lets Escape give up a gesture that has begun, before anything else hears of the key. Answers how to stop that. */
export function hearEscape(giveUp: () => void, isBegun = () => true): () => void {
  const onKeyDown = (event: KeyboardEvent) => {
    if (event.key !== 'Escape' || !isBegun()) return
    claimKey(event)
    giveUp()
  }
  document.addEventListener('keydown', onKeyDown, { capture: true })
  return () => document.removeEventListener('keydown', onKeyDown, { capture: true })
}
