import type { Session } from './pipe.ts'
import type { WindowOptions } from './runtime.ts'

const SETTLES_MS = 200
/** What the system puts on top of a window is seldom higher. */
const TITLE_BAR = 40

/** The size of a window on the screen. */
export class WindowBounds {
  readonly #browser: () => Session
  readonly #options: WindowOptions
  #windowId = 0
  #settling: NodeJS.Timeout | undefined

  constructor(browser: () => Session, options: WindowOptions) {
    this.#browser = browser
    this.#options = options
  }

  async begin(page: Session): Promise<void> {
    const asked = { targetId: page.target?.targetId }
    this.#windowId = (await this.#browser().send('Browser.getWindowForTarget', asked)).windowId
    const { width, height } = this.#options
    const expression = `screen.availWidth >= ${width} && screen.availHeight >= ${height + TITLE_BAR}`
    const { result } = await page.send('Runtime.evaluate', { expression })
    // The engine gives every window the size of the first, and lets it reach past the edges of a small screen.
    this.set(result.value === true ? { width, height } : { windowState: 'maximized' })
  }

  set(bounds: Record<string, unknown>): void {
    this.#browser().tell('Browser.setWindowBounds', { windowId: this.#windowId, bounds })
  }

  /** The engine knows no smallest size: a window made smaller goes back once the person has let go of its edge. */
  keepMinimum(): void {
    clearTimeout(this.#settling)
    this.#settling = setTimeout(async () => {
      const { minWidth = 0, minHeight = 0 } = this.#options
      const asked = { windowId: this.#windowId }
      const now = await this.#browser()
        .send('Browser.getWindowBounds', asked)
        .catch(() => undefined)
      if (now?.bounds.windowState !== 'normal') return
      const { width, height } = now.bounds
      if (width < minWidth || height < minHeight)
        this.set({ width: Math.max(width, minWidth), height: Math.max(height, minHeight) })
    }, SETTLES_MS)
  }

  end(): void {
    clearTimeout(this.#settling)
  }
}
