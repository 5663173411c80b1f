import { createContext, use } from 'react'

import { useLeaveSurface } from '../drafts/leaveWithDrafts.ts'

/** Controls that grow with their text have all the room in a focused window. */
export const InFocusedWindow = createContext(false)
export const useInFocusedWindow = (): boolean => use(InFocusedWindow)

/** Leaves by closing the window first. */
export const LeaveThrough = createContext<((go: () => void) => void) | undefined>(undefined)

/** Runs what leads elsewhere, once nothing that is written holds it back. */
export function useLeaveThrough(): (go: () => void) => void {
  const leaveSurface = useLeaveSurface()
  return use(LeaveThrough) ?? leaveSurface
}
