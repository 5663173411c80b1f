import { type FrameState, type FrameStore, scopeUp } from '#renderer/shell/frame/frameStore.ts'
import type { ShellMoves } from '#renderer/shell/parts/moves.ts'
import { heldPlace } from '#shared/places/heldPlace.ts'
import { pageRow } from '#shared/places/pages.ts'
import { isFramePanel, type Place } from '#shared/places/place.ts'

/** An agent waits for its answer meanwhile, which must come within a minute. */
const ARRIVES_MS = 15_000

/** Moves the app for an agent; answers whether the screen shows the place before the time is up. */
export function goAsAgent(frame: FrameStore, go: ShellMoves['go'], to: Place): Promise<boolean> {
  return new Promise((resolve) => {
    const done = (arrived: boolean) => {
      clearTimeout(late)
      leave()
      resolve(arrived)
    }
    const look = () => hasArrived(frame.get(), to) && done(true)
    const late = setTimeout(() => done(false), ARRIVES_MS)
    const leave = frame.subscribe(look)
    go(to, { by: 'agent', stay: () => done(false) })
    look()
  })
}

function hasArrived(state: FrameState, to: Place): boolean {
  const { open, place, session } = state
  // A panel opens beside what stands there.
  if (isFramePanel(to.page)) return scopeUp(state) === to.scope && place.panel === to.page
  const { place: held } = heldPlace(to)
  const { on } = pageRow(held.page)
  if (on !== 'frame' && place.scope !== held.scope) return false
  const isInScope = held.page === undefined || on === 'scope' || on === 'view'
  // The screen of a scope is there once it lends its session.
  if (isInScope && (open?.path !== held.scope || session?.scope !== held.scope)) return false
  // A list may open its first record at once.
  const isOnPage = held.page === place.page || pageRow(place.page).withoutId === held.page
  return (
    (held.page === undefined || isOnPage) &&
    (['id', 'tab', 'panel'] as const).every(
      (field) => held[field] === undefined || place[field] === held[field],
    )
  )
}
