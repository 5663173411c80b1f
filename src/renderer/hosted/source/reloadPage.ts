import { leaveWithDrafts } from '#renderer/kit/drafts/leaveWithDrafts.ts'
import type { SourceScreenProps } from '#renderer/shell/sources/sourceScreens.ts'
import type { Translate } from '#shared/words/interpolate.ts'
import { reasonOf } from '#shared/words/reasonOf.ts'

const STILL_HERE_MS = 2000

export interface PageToReload extends Pick<SourceScreenProps, 'flush' | 'notify'> {
  readonly s: Translate
  /** How many changes were sent that a reload would lose. */
  notKept(): number
  readonly reload?: () => void
}

/** Whether nothing of what is typed or unwritten would be lost now; else the person stays, and knows why. */
export async function mayLeave({ flush, notify }: Pick<PageToReload, 'flush' | 'notify'>): Promise<boolean> {
  const areDraftsLeft = await new Promise<boolean>((settle) =>
    leaveWithDrafts(() => settle(true), { stay: () => settle(false) }),
  )
  if (!areDraftsLeft) return false
  try {
    await flush()
    return true
  } catch (cause) {
    notify(reasonOf(cause), 'error')
    return false
  }
}

/** Loads the page again once all in it is safe. Answers false where it stays, of which the person then knows why. */
export async function reloadPage(
  { flush, notify, s, notKept, reload = () => location.reload() }: PageToReload,
  before: () => void,
): Promise<boolean> {
  if (!(await mayLeave({ flush, notify }))) return false
  const count = notKept()
  if (count > 0) {
    notify(s(count === 1 ? 'hosted.work.notKept.one' : 'hosted.work.notKept.other', { count }), 'warning')
    return false
  }
  before()
  reload()
  // The browser may ask the person, who then stays.
  await new Promise((over) => setTimeout(over, STILL_HERE_MS))
  return false
}
