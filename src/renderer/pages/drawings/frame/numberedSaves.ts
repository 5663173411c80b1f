import { savedDrawing, savedXml } from '#renderer/model/drawings/savedDrawing.ts'

import type { DrawingKeeper } from './drawingKeeper.ts'
import { svgBytes } from './exportedBytes.ts'
import type { FrameEvent, FrameMessage } from './frameMessages.ts'

export const SAVE_LIMIT_MS = 30_000

/**
 * How a save ended: in "dirty" when the person went on drawing meanwhile, in "met" when others changed the same shapes
 * and the person is to see that first.
 */
export type SaveEnd = 'dirty' | 'failed' | 'met' | 'saved'

interface Save {
  readonly number: number
  /** The text to keep, once the editor has told it. */
  readonly xml?: string | undefined
  /** The editor is left with it. */
  readonly exit: boolean
  readonly drawnSince: boolean
}

interface SaveDoors {
  readonly keeper: Pick<DrawingKeeper, 'put' | 'update'>
  post(message: FrameMessage): void
  /** Hears of each beginning and end, and the text key of a refusal. */
  tell(state: SaveEnd | 'saving', refusal?: string): void
  exit(): void
}

/**
 * Saves a drawing in two questions to its editor: for its text, then for its picture. Only answers to the newest save
 * count, so that one that was lost is never taken for another.
 */
export function numberedSaves({ keeper, post, tell, exit }: SaveDoors) {
  let last = 0
  let save: Save | undefined
  let waiting: ((end: SaveEnd) => void)[] = []
  let limit: ReturnType<typeof setTimeout> | undefined

  function begin(from: Pick<Save, 'exit' | 'xml'>): void {
    last += 1
    save = { ...from, number: last, drawnSince: false }
    clearTimeout(limit)
    limit = setTimeout(() => end('failed'), SAVE_LIMIT_MS)
    ask()
    tell('saving')
  }
  function ask(): void {
    if (save) post({ action: 'export', format: save.xml === undefined ? 'xml' : 'xmlsvg', save: save.number })
  }
  function end(how: SaveEnd, refusal?: string): void {
    save = undefined
    clearTimeout(limit)
    const heard = waiting
    waiting = []
    tell(how, refusal)
    for (const hear of heard) hear(how)
  }

  async function keep(
    { xml: exported, data }: FrameEvent,
    { number, xml, exit: leaves }: Save,
  ): Promise<void> {
    const text = savedXml(exported, xml)
    const picture = svgBytes(data)
    if (text === undefined || !picture) return end('failed')
    const put = await keeper.put(picture).catch(() => undefined)
    // A newer save decides, or this one took too long.
    if (save?.number !== number) return
    if (!put || 'refused' in put) return end('failed', put?.refused)
    if (!keeper.update(savedDrawing(text, put.contentAddress))) return end('failed')

    const { drawnSince } = save
    post({ action: 'status', modified: drawnSince })
    end(drawnSince ? 'dirty' : 'saved')
    if (leaves) exit()
  }

  return {
    /** Saves what is drawn; whoever asks while that is under way hears of the same end. */
    ask: () =>
      new Promise<SaveEnd>((hear) => {
        waiting.push(hear)
        if (!save) begin({ exit: false })
      }),
    /** The person saved inside the editor. */
    take: begin,
    /** What was stored has changed, and is now part of the drawing. Answers whether a save is under way. */
    again(): boolean {
      if (save) begin({ exit: save.exit })
      return save !== undefined
    },
    /** Something was drawn. Answers whether a save is under way. */
    drawn(): boolean {
      if (save?.xml !== undefined) save = { ...save, drawnSince: true }
      return save !== undefined
    },
    answered(event: FrameEvent): void {
      if (!save || event.asked.save !== save.number) return
      if (event.asked.format === 'xmlsvg') return void keep(event, save)
      const xml = event.xml ?? event.data
      if (!xml) return end('failed')
      save = { ...save, xml }
      ask()
    },
    met() {
      if (save) end('met')
    },
    close() {
      clearTimeout(limit)
      save = undefined
    },
  }
}
