import type { ListView } from '#renderer/kit/list/listView.ts'
import type { ScopeSnapshot } from '#renderer/model/repositories/readScopes.ts'
import { given } from '#shared/given.ts'
import { listeners } from '#shared/listeners.ts'
import type { Asked, PointedComment } from '#shared/places/heldPlace.ts'
import type { Place } from '#shared/places/place.ts'

import type { OpenSession } from '../parts/moves.ts'
import type { MovedBy } from '../sources/sourceScreens.ts'
import type { ScreenFacts } from './screenFacts.ts'

/** Where the person is, and what the screens tell of themselves. */
export interface FrameState {
  /** The window's address is written from it, and each page reads its own fields. */
  readonly place: Place
  /** The scope that is open; a page of the organisation may stand over it. */
  readonly open?: ScopeSnapshot
  /** Counts up whenever a scope is opened or read again, which makes its screen anew. */
  readonly opening: number
  /** Lent by the screen of the open scope. */
  readonly session?: OpenSession
  /** What the page that is up stands over, the nearest last: closing it comes back there. */
  readonly under?: readonly Place[]
  readonly asked?: Asked
  /** Stands until the next move. */
  readonly pointed?: PointedComment
  /** Who made the last move; absent is the person. */
  readonly movedBy?: MovedBy

  /** The scope tree stands open beside every screen. */
  readonly pinned: boolean
  readonly screen?: ScreenFacts
  readonly guard?: MoveGuard
  /** The search stands over the screen. */
  readonly searching?: true
  /** The open scope holds work that is not written yet. */
  readonly unsaved?: true
  /** The work of an editor that saves by itself, such as that of drawings. */
  readonly work?: OwnWork
  /** When the person asked to see their work, in milliseconds; the panel takes the focus once and clears it. */
  readonly workFocus?: number

  readonly lastViews?: Readonly<Record<string, LastView>>
  /** The scope of the newest of them. */
  readonly lastScope?: string
  /** How the list of people is looked at. No address tells for whom somebody searches. */
  readonly peopleView?: ListView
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

type Always = Pick<FrameState, 'opening' | 'pinned' | 'place'>

/** An undefined field is taken away. */
export type FramePatch = Partial<Always> & {
  readonly [Field in Exclude<keyof FrameState, keyof Always>]?: FrameState[Field] | undefined
}

export interface FrameStore {
  /** The same record until the next change. */
  get(): FrameState
  set(patch: FramePatch): void
  subscribe(listener: () => void): () => void
}

const AT_START: FrameState = { place: { scope: '', page: 'home' }, opening: 0, pinned: false }

export function frameStore(initial: FramePatch = {}): FrameStore {
  let state: FrameState = laidOver(AT_START, initial)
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
  return given({ ...state, ...patch }) as FrameState
}

/** The path of the scope that the screen is in. */
export function scopeUp({
  open,
  place,
}: {
  readonly open?: Pick<ScopeSnapshot, 'path'> | undefined
  readonly place: Place
}): string {
  return open?.path ?? place.scope
}
