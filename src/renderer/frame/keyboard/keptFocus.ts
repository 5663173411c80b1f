import { nextPaint } from '#renderer/kit/pictures/nextPaint.ts'

const REMEMBERED = 8
const TAKES_FOCUS = 'a[href], button, input, select, textarea, summary, [tabindex]'
/** Its list would lie unasked over what has come, but to somebody who goes from one such field to the next. */
const OPENS_ITSELF = 'input[role="combobox"]'
/** Beyond these nothing is near any more. */
const PARTS =
  'aside, main, nav, [role="dialog"], [data-place-page], .kit-frame__one, .kit-frame__panel, .kit-frame__pages'
/** It takes the keys that are pressed nowhere. */
const BOARD = '.react-flow'
const BOARD_ITEM = '.react-flow__node, .react-flow__edge, [data-group]'

interface Stop {
  /** Keeps its place in the document when what stood there goes. */
  readonly at: Range
  readonly control: Element
  readonly panel: Element | null
  /** Whether a press of the mouse led there from a board, whose keys are pressed nowhere. */
  readonly isFromBoard: boolean
}

/**
 * Whoever works by keys, or listens, is never nowhere. When what had the focus goes, it lands on what stood nearest, or
 * on what opened the surface that closed; `toHeading` puts it on the heading of a screen that has come. Whoever takes
 * the focus by itself goes first.
 */
export function keepFocus(): { toHeading(): void; stop(): void } {
  /** Where the focus was, the last first. */
  let stops: readonly Stop[] = []
  /** The cards and groups that had it, the last first. */
  let walked: readonly HTMLElement[] = []
  let byPointer = false
  let screens = 0
  let awaited: MutationObserver | undefined

  function came({ target, relatedTarget }: FocusEvent) {
    expect(undefined)
    if (!(target instanceof Element)) return
    const at = document.createRange()
    at.setStartBefore(target)
    const isFromBoard = !relatedTarget && byPointer && isBoardUp()
    const panel = target.closest('aside')
    // However far one goes in a panel, it stays known from where.
    const before = stops.filter((stop) => !panel || stop.panel !== panel)
    stops = [{ at, control: target, panel, isFromBoard }, ...before.slice(0, REMEMBERED - 1)]
    if (target instanceof HTMLElement && target.matches(BOARD_ITEM))
      walked = [target, ...walked.slice(0, REMEMBERED - 1)]
  }

  async function went({ target, relatedTarget }: FocusEvent) {
    if (relatedTarget || !(target instanceof Element)) return
    const before = screens
    await nextPaint()
    // A line can only have the focus while it, or its card, is selected.
    const isLeftLine = target.matches(BOARD_ITEM) && !target.matches(TAKES_FOCUS)
    if (awaited || !isNowhere() || (takesFocus(target) && !isLeftLine)) return
    // A screen that has read more may draw its heading anew.
    if (screens !== before || target.matches('h1')) return toHeading()

    const isBoard = isBoardUp()
    if (isBoard && !byPointer && target.matches(BOARD_ITEM)) {
      const last = walked.find(takesFocus)
      if (last) return last.focus({ preventScroll: true })
    }
    if (isBoard && (byPointer || isOnBoard(stops[0]?.at))) return
    const others = stops.filter(({ panel }) => panel?.isConnected !== false)
    for (const { at, control, isFromBoard } of [...others, ...stops]) {
      if (isBoard && (isFromBoard || isOnBoard(at)) && !takesFocus(control)) return
      const next = nearest(at, target.matches(OPENS_ITSELF))
      if (next) return next.focus({ preventScroll: true })
    }
  }

  function toHeading() {
    if (!isNowhere()) return
    const look = () => {
      const heading = [...document.querySelectorAll<HTMLElement>('main h1')].findLast(isShown)
      if (!heading || !isNowhere()) return
      heading.tabIndex = -1
      heading.focus({ preventScroll: true })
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

  const stop = new AbortController()
  const heard = { capture: true, signal: stop.signal }
  window.addEventListener('focusin', came, heard)
  window.addEventListener('focusout', (event) => void went(event), heard)
  window.addEventListener('keydown', () => (byPointer = false), heard)
  window.addEventListener('pointerdown', () => (byPointer = true), heard)
  return {
    toHeading() {
      screens += 1
      toHeading()
    },
    stop() {
      stop.abort()
      expect(undefined)
    },
  }
}

const isNowhere = () => document.activeElement === document.body

const isBoardUp = () => [...document.querySelectorAll(BOARD)].some(isShown)

const isShown = (element: Element) =>
  element.isConnected && element.checkVisibility({ visibilityProperty: true }) && !element.closest('[inert]')

const takesFocus = (element: Element) => isShown(element) && !element.matches(':disabled')

function elementAt(place: Range | undefined): Element | null {
  const node = place?.startContainer
  return node instanceof Element ? node : (node?.parentElement ?? null)
}

/** On the cards themselves, or on a note that lay over them. */
function isOnBoard(place: Range | undefined): boolean {
  const around = elementAt(place)
  return Boolean(around?.closest(BOARD) ?? around?.querySelector(`:scope > ${BOARD}`))
}

/** What follows the place, or else stands before it, in the smallest part of the screen that has something. */
function nearest(place: Range, mayOpen: boolean): HTMLElement | undefined {
  for (let around = elementAt(place); around && around !== document.body; around = around.parentElement) {
    const near = [...around.querySelectorAll<HTMLElement>(TAKES_FOCUS)].filter(
      (each) => each.tabIndex >= 0 && takesFocus(each) && (mayOpen || !each.matches(OPENS_ITSELF)),
    )
    const next = near.find((each) => place.comparePoint(each, 0) > 0) ?? near.at(-1)
    if (next || (around.matches(PARTS) && isShown(around))) return next
  }
  return undefined
}
