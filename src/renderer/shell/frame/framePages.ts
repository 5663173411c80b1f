import { isFramePanel, type Place, samePlace } from '#shared/places/place.ts'

import { framePageOf, laidOver } from '../places/screenInFrame.ts'
import { placeOf, type Screen } from '../places/screenOf.ts'
import type { FrameStore } from './frameStore.ts'

/** The frame's own pages stand over whatever is shown, and close again as the person moves on. */
export interface FramePages {
  readonly frame: FrameStore
  readonly openPreferences: () => void
  readonly closePreferences: () => void
}

export function openInFrame(page: string, { frame, openPreferences }: FramePages): void {
  if (isFramePanel(page)) frame.set({ panel: page })
  else if (page === 'history') frame.set({ history: true })
  else openPreferences()
}

export function leaveFramePages(to: Place, { frame, closePreferences }: FramePages): void {
  const { preferences, history } = frame.get()
  if (preferences && to.page !== 'preferences') closePreferences()
  if (history && to.page !== 'history') frame.set({ history: undefined })
}

/** Whether only a page of the frame stands between the person and the place. */
export function isUnderFramePage(to: Place, under: Screen, frame: FrameStore): boolean {
  const state = frame.get()
  return framePageOf(state) !== undefined && samePlace(placeOf(laidOver(under, state)), to)
}
