import { createContext, use, useCallback, useEffect, useEffectEvent, useSyncExternalStore } from 'react'

import { given } from '#shared/given.ts'
import type { Asked } from '#shared/places/heldPlace.ts'
import { type Place, samePlace } from '#shared/places/place.ts'

import { type FrameState, type FrameStore, scopeUp } from './frameStore.ts'

/** A page drawn in a dialog or a test gets a store of its own, and works the same. */
export const FrameStoreContext = createContext<FrameStore | undefined>(undefined)

export function useFrameStore(): FrameStore {
  const frame = use(FrameStoreContext)
  if (!frame) throw new Error('no frame store is around this part of the screen')
  return frame
}

/** All of the frame, for what is worked out of much of it. */
export function useFrameState(frame: FrameStore): FrameState {
  return useSyncExternalStore(frame.subscribe, frame.get)
}

/** One field of the frame; whoever reads it is drawn again when that field changes. */
export function useFrame<Field extends keyof FrameState>(frame: FrameStore, field: Field): FrameState[Field] {
  return useSyncExternalStore(frame.subscribe, () => frame.get()[field])
}

/** Where the person is. A page reads its record, its tab and its list here, and keeps no copy. */
export function usePlace(): Place {
  return useFrame(useFrameStore(), 'place')
}

/** The path of the scope that the screen is in. */
export function useScopeUp(): string {
  const frame = useFrameStore()
  return useSyncExternalStore(frame.subscribe, () => scopeUp(frame.get()))
}

/** What is chosen within a place; an undefined field is let go. */
export type PlaceChoice = {
  readonly [Field in Exclude<keyof Place, 'page' | 'scope'>]?: Place[Field] | undefined
}

/** Changes how the place is looked at: its record, its tab, its list. The address follows. */
export function useChoose(): (choice: PlaceChoice) => void {
  const frame = useFrameStore()
  return useCallback((choice) => choose(frame, choice), [frame])
}

export function choose(frame: FrameStore, choice: PlaceChoice): void {
  const { place } = frame.get()
  const chosen: Place = { ...given({ ...place, ...choice }), scope: place.scope }
  if (!samePlace(place, chosen)) frame.set({ place: chosen, movedBy: undefined })
}

/** Hands over once what was asked of the screen as its place opened, or since. */
export function useAsked(isUp: boolean, take: (asked: Asked) => void): void {
  const frame = useFrameStore()
  const asked = useFrame(frame, 'asked')
  const hand = useEffectEvent(take)
  useEffect(() => {
    if (!asked || !isUp) return
    frame.set({ asked: undefined })
    hand(asked)
  }, [frame, asked, isUp])
}
