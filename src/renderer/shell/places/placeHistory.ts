import { pageRow } from '#shared/places/pages.ts'
import { type Place, samePlace } from '#shared/places/place.ts'
import {
  oldPlaceForm,
  PLACE_STATE_KEY,
  placeInState,
  readPlace,
  unknownPlace,
  writePlace,
} from '#shared/places/placeAddress.ts'

/** How long the screen must stay on a place for it to count: what comes sooner is written over it. */
export const SETTLE_MS = 150
/** How long a screen may take to follow a move of the window itself. */
export const ARRIVAL_MS = 10_000
/** Under this key each entry keeps its number, which tells how far the window moved. */
export const STEP_STATE_KEY = 'tolmar.step'

interface PlaceHistoryOptions {
  /** Opens a place; calls `stay` instead when the person keeps to their work. */
  readonly open: (place: Place, stay: () => void) => void
  /** Where a place lands that may be gone. */
  readonly nearest: (place: Place) => Promise<Place>
  readonly failed: (cause: unknown) => void
  /** The address was meant as a place and is none. */
  readonly unknown: () => void
  /** The screen has stayed on a place. */
  readonly settled?: (place: Place) => void
  /** The screen still shows the place of this step, and is about to leave it. */
  readonly left?: (step: number) => void
  /** The screen has gone on to a place, by a new step. */
  readonly wentOn?: (place: Place) => void
  /** The screen is about to show the place of this step again. */
  readonly back?: (step: number) => void
}

interface Position {
  readonly place: Place | undefined
  readonly step: number
}

/** The window moved by itself, and its screen has yet to follow. */
interface WindowMove {
  /** The entry that the screen stood on. Moves on the way to another place do not change it. */
  readonly from: Position
  /** What the screen may show until it has followed. */
  readonly passing: readonly (Place | undefined)[]
  readonly until: number
}

/** Keeps the history of one window in step with the places that its screen shows. */
export class PlaceHistory {
  readonly #window: Window
  readonly #options: PlaceHistoryOptions
  /** The place that the current entry holds. */
  #entry: Place | undefined
  /** The place last looked at, written or not. */
  #seen: Place | undefined
  #pending: { readonly place: Place; readonly timer: ReturnType<typeof setTimeout> } | undefined
  /** The entry before the current one, while the screen may only be passing the place of that. */
  #before: Position | undefined
  #moving: WindowMove | undefined
  /** Counts the window's own moves: only what answers the latest one counts. */
  #pops = 0
  #step: number
  /** The app is opening a place: what the screen tells meanwhile is where it landed, be it where it was. */
  #opens = false
  /** The window's next move takes back one that the person refused. */
  #returning = false

  constructor(window: Window, options: PlaceHistoryOptions) {
    this.#window = window
    this.#options = options
    this.#step = stepIn(window.history.state) ?? 0
  }

  listen(): () => void {
    const popped = ({ state }: PopStateEvent) => this.popped(state)
    const hashChanged = () => this.hashChanged()
    if (stepIn(this.#window.history.state) === undefined) this.#numberEntry()
    this.#window.addEventListener('popstate', popped)
    this.#window.addEventListener('hashchange', hashChanged)
    return () => {
      this.#window.removeEventListener('popstate', popped)
      this.#window.removeEventListener('hashchange', hashChanged)
      this.#dropPending()
      // A place still being resolved belongs to the source that is left.
      this.#pops += 1
    }
  }

  /** The screen is at this place, or at none yet. */
  look(place: Place | undefined): void {
    if (!place) return
    this.#seen = place
    if (this.#opens && this.#moving) this.#moving = { ...this.#moving, passing: [] }
    if (this.#pending && samePlace(this.#pending.place, place)) return
    if (this.#entry && !this.#underway) this.#stepTo(place, this.#entry)
    this.#dropPending()
    this.#pending = { place, timer: setTimeout(() => this.settle(), SETTLE_MS) }
  }

  /** A new entry is made at once, since the person may press Back at once. */
  #stepTo(place: Place, entry: Place): void {
    const before = this.#before
    if (before) {
      if (stepBetween(before.place, place) === 'push') return this.#write('replace', place)
      this.#before = undefined
      return this.#takeBack(before)
    }
    if (stepBetween(entry, place) !== 'push') return
    // How the place that is left was looked at last may still wait to be written.
    const left = this.#pending?.place
    if (left && stepBetween(entry, left) === 'replace') this.#write('replace', left)
    this.#before = { place: this.#entry, step: this.#step }
    this.#write('push', place)
    this.#options.wentOn?.(place)
  }

  /** Writes the place that the looks settled on. */
  settle(): void {
    const place = this.#pending?.place
    this.#dropPending()
    this.#before = undefined
    if (!place) return

    const move = this.#underway
    const isEntry = samePlace(place, this.#entry)
    if (!isEntry && move?.passing.some((passed) => samePlace(place, passed))) return

    this.#moving = undefined
    const step = move && !isEntry ? 'replace' : stepBetween(this.#entry, place)
    if (step !== 'none') this.#write(step, place)
    this.#options.settled?.(place)
  }

  /** The window moved to another entry. */
  popped(state: unknown): void {
    const from = this.#step
    if (!this.#underway && !this.#returning) this.#options.left?.(from)
    this.#takeNumber(state)
    if (this.#returning) {
      this.#returning = false
      this.#options.back?.(this.#step)
      return
    }
    const place = placeInState(state) ?? readPlace(this.#fragment)
    if (place) void this.#arrive(place, from)
  }

  /** The fragment changed, by the person's own hand or with a move that `popped` has told of. */
  hashChanged(): void {
    const fragment = this.#fragment
    if (unknownPlace(fragment)) {
      this.#options.unknown()
      const shown = this.#entry ?? this.#seen
      if (shown) this.#write('replace', shown)
      return
    }
    const place = readPlace(fragment)
    if (place && !samePlace(place, this.#entry)) void this.#arrive(place, this.#step)
  }

  async #arrive(place: Place, step: number): Promise<void> {
    this.#dropPending()
    this.#before = undefined
    const before = this.#underway
    this.#moving = {
      from: before?.from ?? { place: this.#entry, step },
      passing: [...(before ? [...before.passing, this.#entry] : []), this.#seen],
      until: Date.now() + ARRIVAL_MS,
    }
    const { from } = this.#moving
    this.#entry = place
    this.#pops += 1
    const move = this.#pops
    const stay = () => {
      if (move === this.#pops) this.#takeBack(from)
    }

    let near = place
    try {
      near = await this.#options.nearest(place)
    } catch (cause) {
      if (move === this.#pops) this.#options.failed(cause)
    }
    if (move !== this.#pops) return

    const kept = withoutSelect(near)
    const isWellWritten = !oldPlaceForm(this.#fragment) && placeInState(this.#window.history.state)
    if (!samePlace(near, place) || kept !== near || !isWellWritten) this.#write('replace', kept)
    this.#options.back?.(this.#step)
    this.#opens = true
    this.#options.open(near, stay)
    this.#opens = false
  }

  /** The window goes back to the entry that the screen shows: the person keeps to their work, or came straight back. */
  #takeBack({ place, step }: Position): void {
    this.#moving = undefined
    if (step !== this.#step) {
      this.#entry = place
      this.#returning = true
      this.#window.history.go(step - this.#step)
    } else if (place) {
      this.#write('replace', place)
    }
  }

  /** An entry without a number is one that the browser made just now, for an address typed or followed. */
  #takeNumber(state: unknown): void {
    const step = stepIn(state)
    this.#step = step ?? this.#step + 1
    if (step === undefined) this.#numberEntry()
  }

  #numberEntry(): void {
    this.#window.history.replaceState(this.#stateWith({}), '')
  }

  #stateWith(held: Readonly<Record<string, unknown>>): Record<string, unknown> {
    const state: unknown = this.#window.history.state
    return { ...(typeof state === 'object' && state), ...held, [STEP_STATE_KEY]: this.#step }
  }

  #write(how: 'push' | 'replace', place: Place): void {
    const { history, location } = this.#window
    const fragment = this.#fragment
    const isForeign = fragment.length > 1 && !readPlace(fragment) && !unknownPlace(fragment)
    const hash = !this.#entry && isForeign ? fragment : writePlace(place)

    if (how === 'push') {
      this.#options.left?.(this.#step)
      this.#step += 1
    }
    const state = this.#stateWith({ [PLACE_STATE_KEY]: place })
    const address = location.pathname + location.search + hash
    if (how === 'push') history.pushState(state, '', address)
    else history.replaceState(state, '', address)
    this.#entry = place
  }

  #dropPending(): void {
    clearTimeout(this.#pending?.timer)
    this.#pending = undefined
  }

  get #underway(): WindowMove | undefined {
    return this.#moving && Date.now() <= this.#moving.until ? this.#moving : undefined
  }

  get #fragment(): string {
    return this.#window.location.hash
  }
}

/** The number that an entry keeps; another program's entry has none. */
export function stepIn(state: unknown): number | undefined {
  if (typeof state !== 'object' || state === null) return undefined
  const step: unknown = Reflect.get(state, STEP_STATE_KEY)
  return typeof step === 'number' ? step : undefined
}

/** What the way from one place to the next makes of the history: a step that Back takes again, or none. */
export function stepBetween(from: Place | undefined, to: Place): 'push' | 'replace' | 'none' {
  if (!from) return 'replace'
  if (samePlace(from, to)) return 'none'

  const isSamePage = from.scope === to.scope && from.page === to.page && from.panel === to.panel
  if (isSamePage && pageRow(to.page).oneStep) return 'replace'
  if (from.focus !== to.focus) return 'push'
  if (from.page === 'blocks' && to.page === 'blocks' && from.look !== to.look) return 'push'
  return isSamePage && from.id === to.id && from.edit === to.edit ? 'replace' : 'push'
}

/** The place as an entry keeps it. Only a drawing in its editor is still being edited when one comes back. */
function withoutSelect(place: Place): Place {
  const { select, edit, ...kept } = place
  const isDrawing = place.page === 'drawing'
  if (!select && (!edit || isDrawing)) return place
  return edit && isDrawing ? { ...kept, edit } : kept
}
