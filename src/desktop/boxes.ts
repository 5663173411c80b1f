import { homedir } from 'node:os'

import { listed, nextStep } from './folders.ts'
import type { ChooserOptions, MessageBox, RuntimeWords } from './runtime.ts'
import type { Order, Report } from './shellMessages.ts'

interface OpenBox {
  readonly show: () => void
  readonly hear: (report: Report) => void
  /** Ends it without an answer. */
  readonly drop: () => void
}

/** The questions that one window asks. They outlast its page: the next one shows them again. */
export class Boxes {
  readonly #tell: (order: Order) => void
  readonly #words: () => RuntimeWords
  readonly #open = new Map<number, OpenBox>()
  #last = 0

  constructor(tell: (order: Order) => void, words: () => RuntimeWords) {
    this.#tell = tell
    this.#words = words
  }

  message({ checkbox, ...box }: MessageBox, signal?: AbortSignal): Promise<number> {
    const id = ++this.#last
    const cancel = box.cancel ?? box.buttons.length - 1
    let checked = checkbox?.checked ?? false
    const show = () =>
      this.#tell({
        message: {
          ...box,
          id,
          cancel,
          default: box.default ?? 0,
          ...(checkbox && { checkbox: { label: checkbox.label, checked } }),
        },
      })
    return new Promise((settle) => {
      const finish = (button: number) => {
        signal?.removeEventListener('abort', drop)
        this.#close(id)
        settle(button)
      }
      const drop = () => finish(cancel)
      const hear = (report: Report) => {
        if ('answered' in report) finish(report.button)
        if ('ticked' in report) checkbox?.changed((checked = report.checked))
      }
      if (signal?.aborted) return drop()
      signal?.addEventListener('abort', drop)
      this.#ask(id, { show, hear, drop })
    })
  }

  /** With a name it asks where a file is to be saved, else for a folder. */
  choose({ title, folder = homedir(), name }: ChooserOptions): Promise<string | undefined> {
    const id = ++this.#last
    const words = this.#words()
    const named = name === undefined ? {} : { name }
    const list = (listing: object) => this.#tell({ listing: { id, ...listing } })
    const show = () => {
      this.#tell({ chooser: { id, title, words, ...named } })
      void listed(folder, { words, ...named }).then(list)
    }
    return new Promise((settle) => {
      const finish = (path?: string) => {
        this.#close(id)
        settle(path)
      }
      const hear = async (report: Report) => {
        if (!('asked' in report)) return
        const next = await nextStep(report, { words, ...named })
        if ('shown' in next) list(next.shown)
        else finish(next.chosen)
      }
      this.#ask(id, { show, hear, drop: finish })
    })
  }

  get isAsking(): boolean {
    return this.#open.size > 0
  }

  hear(report: Report): void {
    if ('answered' in report) this.#open.get(report.answered)?.hear(report)
    if ('ticked' in report) this.#open.get(report.ticked)?.hear(report)
    if ('asked' in report) this.#open.get(report.asked)?.hear(report)
  }

  showAgain(): void {
    for (const { show } of this.#open.values()) show()
  }

  dropAll(): void {
    for (const { drop } of this.#open.values()) drop()
  }

  #ask(id: number, box: OpenBox) {
    this.#open.set(id, box)
    box.show()
  }

  #close(id: number) {
    if (this.#open.delete(id)) this.#tell({ withdraws: id })
  }
}
