import type { EngineEvents } from './protocol.ts'
import type { Shell } from './shell.ts'

export interface LeavingHost {
  readonly shell: Shell
  readonly tell: (method: string, params?: Record<string, unknown>) => void
  /** Somebody asks to close the window; true holds it. */
  readonly holds: () => boolean
  /** The page itself objects to being left; true overrides it. */
  readonly overrides: () => boolean
}

/**
 * Settles who may leave a page, and when. The shell objects whenever the page is to be left, so the engine asks each
 * time. Its answer is always no: the host decides, and then closes the window itself. An objection can be the page's
 * own only when the host has let the page go, or when the page is leaving by itself.
 */
export class Leaving {
  readonly #host: LeavingHost
  #isLetGo = false
  #isLoading = false
  #isLeavingItself = false

  constructor(host: LeavingHost) {
    this.#host = host
  }

  /** The page is about to load another one, or has given that up. */
  pageLeaves(leaves: boolean): void {
    this.#isLeavingItself = leaves
  }

  async close(): Promise<void> {
    if (this.#host.holds()) return
    this.#isLetGo = true
    await this.#guard(false)
    this.#host.tell('Page.close')
  }

  /** Puts another page in place of this one, which is not asked. */
  async replace(load: () => Promise<void>): Promise<void> {
    this.#isLoading = true
    try {
      await this.#guard(false)
      await load()
    } finally {
      this.#isLoading = false
      // It may have been another place in the same page.
      void this.#guard(true)
    }
  }

  answer(dialog: EngineEvents['Page.javascriptDialogOpening'][0]['type']): void {
    const answer = (accept: boolean) => this.#host.tell('Page.handleJavaScriptDialog', { accept })
    if (dialog !== 'beforeunload') return answer(dialog === 'alert')
    if (this.#isLoading) return answer(true)
    if (!this.#isLetGo && !this.#isLeavingItself) {
      answer(false)
      void this.close()
      return
    }
    const isOverridden = this.#host.overrides()
    answer(isOverridden)
    if (isOverridden) return
    this.#isLetGo = false
    void this.#guard(true)
  }

  #guard(guards: boolean): Promise<unknown> {
    return this.#host.shell.tell({ guards }).catch(() => {})
  }
}
