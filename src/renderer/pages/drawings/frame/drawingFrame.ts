import { asFile } from '#renderer/model/drawings/drawingPages.ts'
import { drawsSame, EMPTY_DRAWING_XML, newerDrawing } from '#renderer/model/drawings/savedDrawing.ts'
import { withElementNames } from '#renderer/model/drawings/withElementNames.ts'
import type { Element } from '#renderer/model/kinds/element.ts'
import type { OwnWork } from '#renderer/shell/frame/frameStore.ts'
import { listeners } from '#shared/listeners.ts'

import type { DrawingKeeper } from './drawingKeeper.ts'
import type { FrameEvent, FrameMessage } from './frameMessages.ts'
import { numberedSaves, type SaveEnd } from './numberedSaves.ts'

/** The editor is given up when it has not said a word by then. */
export const FRAME_SILENCE_MS = 15_000

export interface FrameState {
  readonly stage: 'opening' | 'ready' | 'silent'
  /** Each attempt has a frame of its own. */
  readonly attempt: number
  readonly work: OwnWork
  /** The text key that says why the last save was refused. */
  readonly refusal?: string | undefined
  /** What somebody else changed has come into the drawing since the last save. */
  readonly merged: boolean
  /** Some of it was about shapes that were changed here too: the next save puts these in place of theirs. */
  readonly isMet: boolean
  readonly selected?: SelectedShape | undefined
}

export interface SelectedShape {
  readonly shape: string
  readonly element?: string | undefined
}

export interface FrameGiven {
  readonly dark: boolean
  readonly elements: readonly Pick<Element, 'id' | 'name'>[]
  readonly config: object
  /** The text key that says why nothing can be saved now. */
  readonly refused: string | undefined
  post(message: FrameMessage): void
  exit(): void
  /** Takes what the person exports, or prints, inside the editor. */
  handOver(event: FrameEvent): void
  print(event: FrameEvent): void
  /** Follows a link of the drawing. */
  follow(address: string): void
}

export type DrawingFrame = ReturnType<typeof drawingFrame>

/** Speaks with the drawing editor in its frame, for as long as a drawing is edited. */
export function drawingFrame(keeper: DrawingKeeper, now: () => FrameGiven) {
  let state: FrameState = {
    stage: 'opening',
    attempt: 0,
    work: { state: 'clean' },
    merged: false,
    isMet: false,
  }
  const changed = listeners()
  const tell = (patch: Partial<FrameState>) => {
    state = { ...state, ...patch }
    changed.tell()
  }
  const post = (message: FrameMessage) => now().post(message)
  /** The text that the editor was last given, or that was last stored from it. */
  let written = keeper.xml() ?? ''
  let isReloading = false
  let silence: ReturnType<typeof setTimeout> | undefined

  const saves = numberedSaves({
    keeper: {
      put: keeper.put,
      update(drawing) {
        const before = written
        // The change comes back, and is none of somebody else's.
        written = drawing.xml
        const hasLanded = keeper.update(drawing)
        if (!hasLanded) written = before
        return hasLanded
      },
    },
    post,
    exit: () => now().exit(),
    tell: (to, refusal) =>
      tell({
        work: to === 'saved' ? { state: to, savedAt: Date.now() } : { state: to === 'met' ? 'dirty' : to },
        refusal,
        ...(to === 'saved' && { merged: false, isMet: false }),
      }),
  })

  const load = (xml: string) =>
    post({
      action: 'load',
      xml: asFile(xml, written),
      dark: now().dark,
      exportProtocol: 1,
      autosave: 1,
    })
  const listen = () => {
    clearTimeout(silence)
    silence = setTimeout(() => tell({ stage: 'silent' }), FRAME_SILENCE_MS)
  }

  /** Tells why nothing can be saved now, where that is so. */
  function isRefused(): boolean {
    const { refused } = now()
    if (refused !== undefined) tell({ work: { state: 'failed' }, refusal: refused })
    return refused !== undefined
  }

  function exported(event: FrameEvent): void {
    const { format, save } = event.asked
    if (save !== undefined) return saves.answered(event)
    if (format === 'svg') return now().print(event)
    if (format !== 'xml') return now().handOver(event)
    if (!isReloading || !event.xml) return
    isReloading = false
    load(event.xml)
    if (event.xml !== written) post({ action: 'status', modified: true })
  }

  /** Brings in what somebody else has stored. */
  function merge(): void {
    const stored = keeper.xml()
    const newer = stored ? newerDrawing(stored, written) : undefined
    if (newer === undefined || state.stage !== 'ready') return
    post({
      action: 'merge',
      xml: asFile(newer, written),
      base: asFile(written || EMPTY_DRAWING_XML, written),
    })
    written = newer
    const { state: work } = state.work
    tell({ merged: true })
    // Where nothing was drawn here, what somebody else has saved is all there is.
    if (saves.again() || ((work === 'clean' || work === 'saved') && keeper.isPictured())) return
    tell({ work: { state: 'dirty' } })
    // What was saved here met what somebody else saved, and only an editor can draw both.
    if (work === 'saved' && !isRefused()) void saves.ask()
  }

  const HEARD: Readonly<Record<string, (event: FrameEvent) => unknown>> = {
    configure: () => post({ action: 'configure', config: now().config }),
    init() {
      clearTimeout(silence)
      written = keeper.xml() ?? ''
      load(withElementNames(written || EMPTY_DRAWING_XML, now().elements))
      tell({ stage: 'opening' })
    },
    // A large drawing takes its time, and others may have stored another one meanwhile.
    load() {
      tell({ stage: 'ready' })
      merge()
    },
    autosave({ xml }) {
      if (!saves.drawn() && !drawsSame(xml, written)) tell({ work: { state: 'dirty' } })
    },
    save({ xml, exit }) {
      if (xml !== undefined && !isRefused()) saves.take({ xml, exit })
    },
    export: exported,
    exit: () => now().exit(),
    bkMet() {
      saves.met()
      tell({ isMet: true })
    },
    bkSelection: ({ shape, element }) =>
      tell({ selected: shape === undefined ? undefined : { shape, element } }),
    bkPrint: () => post({ action: 'export', format: 'svg' }),
    openLink: ({ href }) => href !== undefined && now().follow(href),
  }

  return {
    subscribe: changed.add,
    state: () => state,
    /** The answer ends it. */
    open() {
      listen()
      return () => {
        clearTimeout(silence)
        saves.close()
      }
    },
    hear(event: FrameEvent) {
      if (Object.hasOwn(HEARD, event.event)) HEARD[event.event]!(event)
    },
    retry() {
      tell({ stage: 'opening', attempt: state.attempt + 1, selected: undefined })
      listen()
    },
    async save(): Promise<SaveEnd> {
      return isRefused() ? 'failed' : saves.ask()
    },
    merge,
    /** Loads the drawing again in the look that the app has now. */
    dress() {
      if (state.stage !== 'ready') return
      isReloading = true
      post({ action: 'export', format: 'xml' })
    },
    /** Without an element the shape stands for none. */
    point(element?: Pick<Element, 'id' | 'name'>) {
      const { selected } = state
      if (!selected) return
      post({
        action: 'bkPoint',
        shape: selected.shape,
        element: element?.id ?? null,
        ...(element && { name: element.name }),
      })
    },
  }
}
