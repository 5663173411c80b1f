/** How long a screen may take to be there as far down as it was read. */
const DRAWN_WITHIN_MS = 10_000

/** One part of a screen that was scrolled, found again by its class and its place among those that bear it. */
interface ScrolledPart {
  readonly name: string
  readonly at: number
  readonly top: number
  readonly left: number
}

/** A step of the window's history, or the address of a place. */
type Read = number | string

/**
 * Remembers how far down the screens of a window were read. A screen that is drawn anew for somebody who comes back would
 * else begin at its top.
 */
export function readingPlaces(page: Document) {
  const scrolled = new Set<Element>()
  const read = new Map<Read, readonly ScrolledPart[]>()
  let bringing = new AbortController()
  let bringAll = () => {}
  const listening = new AbortController()
  const hear = ({ target }: Event) =>
    target instanceof Element && target.closest('main') && scrolled.add(target)
  page.addEventListener('scroll', hear, { capture: true, passive: true, signal: listening.signal })

  const shownNamed = (name: string) =>
    [...page.getElementsByClassName(name)].filter(
      (part) => part.checkVisibility({ visibilityProperty: true }) && !part.closest('[inert]'),
    )

  return {
    /** To be called while the screen that was read still stands. */
    leave(...names: readonly Read[]): void {
      bringing.abort()
      for (const part of scrolled) if (!part.isConnected) scrolled.delete(part)
      const parts = [...scrolled].map((part) => {
        const name = part.classList[0] ?? ''
        return { name, at: shownNamed(name).indexOf(part), top: part.scrollTop, left: part.scrollLeft }
      })
      const down = parts.filter(({ at, top, left }) => at >= 0 && top + left > 0)
      for (const each of names) read.set(each, down)
    },
    /** To be called before the screen is drawn. */
    comeBack(to: Read): void {
      bringing.abort()
      const parts = new Set(read.get(to))
      if (parts.size === 0) return
      // The screen that is left may have parts of the same names.
      const standing = new Set([...parts].flatMap(({ name }) => [...page.getElementsByClassName(name)]))
      const bring = () => {
        for (const part of parts) {
          const { top, left } = part
          const drawn = shownNamed(part.name).filter((each) => !standing.has(each))[part.at]
          drawn?.scrollTo({ top, left, behavior: 'instant' })
          if (drawn && Math.abs(drawn.scrollTop - top) < 2) parts.delete(part)
        }
        if (parts.size === 0) bringing.abort()
      }

      bringAll = () => {
        standing.clear()
        bring()
      }
      bringing = new AbortController()
      const { signal } = bringing
      const stop = () => bringing.abort()
      const drawing = new MutationObserver(bring)
      const late = setTimeout(stop, DRAWN_WITHIN_MS)
      drawing.observe(page.body, { childList: true, subtree: true })
      signal.addEventListener('abort', () => {
        drawing.disconnect()
        clearTimeout(late)
        bringAll = () => {}
      })
      // Whoever reads on by themselves is not taken away from there.
      for (const act of ['keydown', 'pointerdown', 'wheel'])
        page.addEventListener(act, stop, { capture: true, passive: true, signal })
    },
    /** The screen has come. It may have taken over parts of the one before. */
    arrived: () => bringAll(),
    stop(): void {
      bringing.abort()
      listening.abort()
    },
  }
}
