import { listeners } from '#shared/listeners.ts'

/** One part of the screen that can be left as a whole. */
export interface DraftSurface {
  readonly parent?: DraftSurface | undefined
}

/** Words typed and not yet saved, for one stretch of writing. */
export interface Draft {
  readonly surface: DraftSurface | undefined
  /** Called when the person leaves without the words. */
  readonly onLeft?: (() => void) | undefined
}

const held = new Set<Draft>()
/** Drafts that the person left, whose holder is still there with the words in it. */
const left = new Set<Draft>()
const changed = listeners<boolean>()

export const draftHeld = (): boolean => held.size > 0

/** Calls the listener at each change from now on; the answer stops that. */
export const watchDrafts = changed.add

export function holdDraft(surface?: DraftSurface, onLeft?: () => void): Draft {
  const draft = { surface, onLeft }
  held.add(draft)
  tell()
  return draft
}

/** Ends a draft: its words were saved, or its holder has gone. */
export function endDraft(draft: Draft): void {
  left.delete(draft)
  if (held.delete(draft)) tell()
}

/** The drafts held in the surface and below it, or every draft. */
export function draftsIn(surface?: DraftSurface): Draft[] {
  return [...held].filter((draft) => !surface || liesIn(draft.surface, surface))
}

export function leaveDrafts(drafts: readonly Draft[]): void {
  for (const draft of drafts) {
    if (!held.delete(draft)) continue
    left.add(draft)
    draft.onLeft?.()
  }
  if (left.size > 0) window.addEventListener('input', holdAgain, { capture: true, once: true })
  tell()
}

/** A panel that stays through a move keeps its words: once somebody writes on, they are guarded again. */
function holdAgain() {
  if (left.size === 0) return
  for (const draft of left) held.add(draft)
  left.clear()
  tell()
}

function tell() {
  changed.tell(draftHeld())
}

function liesIn(inner: DraftSurface | undefined, outer: DraftSurface): boolean {
  return inner !== undefined && (inner === outer || liesIn(inner.parent, outer))
}
