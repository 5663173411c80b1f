import { nextPaint } from '#renderer/kit/pictures/nextPaint.ts'

const CONTROL = 'a[href], button, input, select, textarea, summary, [tabindex]'
/** Its list would lie unasked over what has come, but to somebody who goes from one such field to the next. */
const OPENS_ITSELF = 'input[role="combobox"]'
/** It takes the keys that are pressed nowhere. */
const BOARD = '.bk-board'
const CARD = '.react-flow__node, [data-group]'
/** It can have the focus only while it, or its card, is selected, and is no place to come back to. */
const LINE = '.react-flow__edge'
const LETS_GO = `${BOARD}, ${LINE}:not([tabindex]), :disabled`
/** Beyond these nothing is near any more. */
const PARTS = `${BOARD}, aside, main, nav, [role="dialog"], [data-learn-card], [data-place-page], .kit-frame__one, .kit-frame__panel, .kit-frame__pages`

/** Where somebody was last in one part of the screen. */
interface Stop {
  readonly part: Element
  readonly control: Element
  /** Keeps its place in the document when what stood there goes. */
  readonly at: Range
}

/**
 * Whoever works by keys, or listens, is never nowhere. When a screen has come, `toHeading` puts the focus on its heading.
 * When what had the focus goes, it lands on what stood nearest in the same part of the screen, or with the whole part gone
 * in the one before. Whoever takes the focus by itself goes first.
 */
export function keepFocus(): { toHeading(): void; stop(): void } {
  /** One for each part, the last first. */
  let stops: readonly Stop[] = []
  let byPointer = false
  /** A heading is on its way, and whoever is nowhere waits for it. */
  let awaited: MutationObserver | undefined
  let held: Element | undefined
  // Chromium alone tells that the focus is gone when what had it is taken away.
  const taken = new MutationObserver(() => {
    if (held && !held.isConnected) void went({ target: held, relatedTarget: null })
  })

  function reach(control: Element) {
    const part = control.closest(PARTS) ?? document.body
    const at = document.createRange()
    at.setStartBefore(control)
    stops = [{ part, control, at }, ...stops.filter((stop) => stop.part !== part && stop.part.isConnected)]
  }

  function came({ target }: FocusEvent) {
    if (!(target instanceof Element)) return
    held = target
    // A screen that has read more may draw its heading anew.
    if (!target.matches('h1')) expect(undefined)
    if (!target.matches(LINE)) reach(target)
  }

  async function went({ target, relatedTarget }: Pick<FocusEvent, 'relatedTarget' | 'target'>) {
    held = undefined
    if (relatedTarget || !(target instanceof Element)) return
    await nextPaint()
    if (awaited || !isNowhere() || takesFocus(target) || (byPointer && isBoardUp())) return

    for (const { part, control, at } of stops.filter((stop) => stop.part.isConnected)) {
      if (part.matches(BOARD) && !control.matches(CARD) && !takesFocus(control)) return
      const next = nearest(at, target.matches(OPENS_ITSELF))
      if (next) return focus(next)
    }
    toHeading()
  }

  function toHeading() {
    const look = () => {
      const heading = isNowhere() && [...document.querySelectorAll('main h1')].findLast(isShown)
      if (!heading) return
      heading.setAttribute('tabindex', '-1')
      focus(heading)
    }
    // The script of the screen may be on its way.
    expect(new MutationObserver(look))
    awaited?.observe(document.body, { childList: true, subtree: true })
    look()
  }

  function expect(next: MutationObserver | undefined) {
    awaited?.disconnect()
    awaited = next
  }

  function pressed({ type, target }: Event) {
    byPointer = type === 'pointerdown'
    if (!isNowhere()) expect(undefined)
    const board = byPointer && target instanceof Element && target.closest(BOARD)
    if (board) reach(board)
  }

  const stop = new AbortController()
  const heard = { capture: true, signal: stop.signal }
  window.addEventListener('focusin', came, heard)
  window.addEventListener('focusout', (event) => void went(event), heard)
  window.addEventListener('keydown', pressed, heard)
  window.addEventListener('pointerdown', pressed, heard)
  taken.observe(document.body, { childList: true, subtree: true })
  return {
    toHeading,
    stop() {
      stop.abort()
      taken.disconnect()
      expect(undefined)
    },
  }
}

const isNowhere = () => document.activeElement === document.body

const isBoardUp = () => [...document.querySelectorAll(BOARD)].some(isShown)

const isShown = (element: Element) =>
  element.isConnected && element.checkVisibility({ visibilityProperty: true }) && !element.closest('[inert]')

const takesFocus = (element: Element) => isShown(element) && !element.matches(LETS_GO)

const focus = (element: Element) => (element as HTMLElement | SVGElement).focus({ preventScroll: true })

/** What follows the place, or else stands before it, in the smallest piece of the screen that has something. */
function nearest(place: Range, mayOpen: boolean): Element | undefined {
  const { startContainer: start } = place
  let around = start instanceof Element ? start : start.parentElement
  for (; around && around !== document.body; around = around.parentElement) {
    const near = [...around.querySelectorAll<HTMLElement>(CONTROL)].filter(
      (each) => each.tabIndex >= 0 && takesFocus(each) && (mayOpen || !each.matches(OPENS_ITSELF)),
    )
    const next = near.find((each) => place.comparePoint(each, 0) > 0) ?? near.at(-1)
    if (next || (around.matches(PARTS) && isShown(around))) return next
  }
  return undefined
}
