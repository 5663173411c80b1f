import { given } from '#shared/given.ts'
import { listeners } from '#shared/listeners.ts'
import type { FramePanel, Place, ViewFacets, WalkedFinding } from '#shared/places/place.ts'

import type { ScreenFacts } from './screenFacts.ts'

/** What the frame holds for the screen in it. The place layer reads the screen again when a part of it moves. */
export interface FrameState {
  /** The scope tree stands open beside every screen. */
  readonly pinned: boolean
  readonly screen?: ScreenFacts
  readonly panel?: FramePanel
  /** The history page is open. */
  readonly history?: boolean
  /** The preferences page is open. */
  readonly preferences?: true
  readonly guard?: MoveGuard
  /** The work of an editor that saves by itself, such as that of drawings. */
  readonly work?: OwnWork

  readonly tab?: string
  readonly look?: string
  /** The page that the tab and the look are of. */
  readonly tabOf?: string
  readonly record?: string
  readonly recordOf?: string
  readonly list?: string
  readonly pick?: string
  readonly listOf?: string
  readonly facets?: ViewFacets
  readonly colour?: string
  readonly day?: string
  /** The view whose colouring and day these are. */
  readonly readingOf?: string
  readonly finding?: WalkedFinding

  /** The view looked at on another day than its own. */
  readonly lookOf?: string
  readonly lookDay?: string
  /** A look that an address asked for; the workspace takes it and clears it. */
  readonly asksLook?: { readonly view?: string; readonly day: string }
  /** When the person asked to see their work, in milliseconds; the panel takes the focus once and clears it. */
  readonly workFocus?: number

  readonly lastViews?: Readonly<Record<string, LastView>>
  /** The scope of the newest of them. */
  readonly lastScope?: string
}

export interface OwnWork {
  readonly state: 'clean' | 'dirty' | 'saving' | 'failed' | 'saved'
  readonly savedAt?: number
}

/** The view last worked in, in one scope. */
export interface LastView {
  readonly scope: string
  /** The name of the scope. */
  readonly in: string
  readonly page: string
  readonly id: string
  readonly name: string
}

/** Answers true when it takes the move over; it then calls `go` or `stay` itself. */
type MoveGuard = (to: Place, go: () => void, stay?: () => void) => boolean

/** An undefined field is taken away. */
export type FramePatch = { readonly [Field in keyof FrameState]?: FrameState[Field] | undefined }

export interface FrameStore {
  /** The same record until the next change. */
  get(): FrameState
  set(patch: FramePatch): void
  subscribe(listener: () => void): () => void
}

export function frameStore(initial: FramePatch = {}): FrameStore {
  let state: FrameState = laidOver({ pinned: false }, initial)
  const changed = listeners()

  return {
    get: () => state,
    set(patch) {
      const next = laidOver(state, patch)
      if (next === state) return
      state = next
      changed.tell()
    },
    subscribe: changed.add,
  }
}

function laidOver(state: FrameState, patch: FramePatch): FrameState {
  const fields = Object.keys(patch) as (keyof FrameState)[]
  if (fields.every((field) => patch[field] === state[field])) return state
  return { pinned: state.pinned, ...given({ ...state, ...patch }) }
}
