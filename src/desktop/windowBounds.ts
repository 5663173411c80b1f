import type { Session } from './pipe.ts'
import type { WindowOptions } from './runtime.ts'

const SETTLES_MS = 200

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

  async begin(targetId: string | undefined): Promise<void> {
    this.#windowId = (await this.#browser().send('Browser.getWindowForTarget', { targetId })).windowId
    // The engine gives every window the size of the first.
    this.set({ width: this.#options.width, height: this.#options.height })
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
