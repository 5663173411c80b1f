import { use, useCallback } from 'react'

import { listeners } from '#shared/listeners.ts'

import { DraftSurfaceContext } from './DraftArea.tsx'
import { type Draft, type DraftSurface, draftsIn, leaveDrafts } from './heldDrafts.ts'

interface LeaveRequest {
  readonly drafts: readonly Draft[]
  readonly go: () => void
  readonly stay?: (() => void) | undefined
}

let open: LeaveRequest | undefined
const asked = listeners()

/**
 * The one way to leave a part of the screen, or all of it: what would lose typed words asks first.
 * Without a question on the page the request waits for one, so that nothing is lost unasked.
 */
export function leaveWithDrafts(
  go: () => void,
  { stay, surface }: { stay?: (() => void) | undefined; surface?: DraftSurface | undefined } = {},
): void {
  const drafts = draftsIn(surface)
  if (drafts.length === 0) return go()

  open?.stay?.()
  ask({ drafts, go, stay })
}

/** The question takes the focus. A field that writes when it loses that keeps its words until there is an answer. */
export const leaveAsked = (): boolean => open !== undefined

export const watchLeaveAsked = asked.add

export function answerLeave(leave: boolean): void {
  const request = open
  ask(undefined)
  if (!request) return
  if (!leave) return request.stay?.()

  leaveDrafts(request.drafts)
  request.go()
}

function ask(request: LeaveRequest | undefined) {
  open = request
  asked.tell()
}

/** Leaves the part of the screen in which the caller stands. */
export function useLeaveSurface(): (go: () => void) => void {
  const surface = use(DraftSurfaceContext)
  return useCallback((go) => leaveWithDrafts(go, { surface }), [surface])
}
