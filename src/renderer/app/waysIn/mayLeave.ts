import { leaveWithDrafts } from '#renderer/kit/drafts/leaveWithDrafts.ts'

/** Whether the whole app may be left: where words are typed and not yet saved, the person says. */
export function mayLeave(): Promise<boolean> {
  return new Promise((answer) => leaveWithDrafts(() => answer(true), { stay: () => answer(false) }))
}
