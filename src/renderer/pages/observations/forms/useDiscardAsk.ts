import { useLeaveSurface } from '#renderer/kit/drafts/leaveWithDrafts.ts'
import { useDraft } from '#renderer/kit/drafts/useDraft.ts'

interface Discarding {
  /** Cancels the form; what was typed asks first. */
  cancel(): void
  /** What was typed has landed. Called before the person is led elsewhere, so that nothing asks any more. */
  landed(): void
}

/** Guards the words of a form, which stands in a `DraftArea` of its own. */
export function useDiscardAsk(written: boolean, onCancel: () => void): Discarding {
  const landed = useDraft(written)
  const leave = useLeaveSurface()
  return { landed, cancel: () => leave(onCancel) }
}
