/*
 * Carries out what agents ask of the visible editor or page, using the handles that these report
 * about themselves. A request for a certain view first makes it active in the session, then looks
 * repeatedly until a handle for that view turns up. Requests such as tidying go to whichever
 * editor is up. Refusals from the editor or the layout are turned into `RendererRefused`, and a
 * wait that runs out ends in one too.
 */
import { type RendererOperations, RendererRefused } from '#renderer/agent/session/rendererOperations.ts'
import { LayoutRefused } from '#renderer/diagram/layout/layoutRefused.ts'
import { type EditorHandle, EditorRefused } from '#renderer/diagram/requests/editorHandle.ts'
import { toDiagram } from '#renderer/model/kinds/workingBoard.ts'
import type { PageHandle } from '#renderer/records/views/pageHandle.ts'
import type { ModelSession } from '#renderer/session/modelSession/modelSession.ts'

export interface RenderedScope {
  readonly session: Pick<ModelSession, 'currentActiveId' | 'indexed' | 'setActiveDiagramId'>
  focusElement(elementId: string, at: { readonly view: string }): void
}

export interface RendererView {
  /** Of the editor that is up. */
  readonly editorHandle: { readonly current: EditorHandle | undefined }
  /**
   * Passing undefined withdraws the editor; requests that need one are then refused as `gone`.
   */
  onEditorHandle(handle: EditorHandle | undefined): void
  /** For the page of a view that is no board, while it shows that view. */
  onPageHandle(handle: PageHandle | undefined): void
  readonly operations: RendererOperations
}

const BOARD_MS = 10_000
const PAGE_MS = 5000
const LOOKS_MS = 50
/** A board that was just opened may begin to lay itself out a moment later. */
const SETTLES_MS = 150

/** Holds what the editor and the pages of views lend to menus and agents, and does through it what agents ask. */
export function rendererView(now: () => RenderedScope): RendererView {
  let editor: EditorHandle | undefined
  let page: PageHandle | undefined
  const session = () => now().session
  // A handle counts only for the view it names, so one left from the previous view is not taken
  // for the new one.
  const editorOf = (id: string) => (editor?.activeDiagramId === id ? editor : undefined)
  const pageOf = (id: string) => (page?.diagramId === id ? page : undefined)

  function bringUp(id: string): void {
    if (session().currentActiveId() !== id) session().setActiveDiagramId(id)
  }

  // A missing editor and a busy one both mean to keep waiting; `busy` is the reason if the time
  // runs out.
  const boardSettled = (id: string) =>
    soon(() => (editorOf(id)?.busy === false ? true : undefined), BOARD_MS, 'busy')

  const operations: RendererOperations = {
    async show(id) {
      bringUp(id)
      await boardSettled(id)
      // A board can look settled before its layout starts. If that begins 100 ms after the first
      // check, the second check still sees it and waits for its end.
      await pause(SETTLES_MS)
      await boardSettled(id)
    },
    tidy: (meta) => asked(editor, (board) => board.tidy(meta)),
    route: (meta) => asked(editor, (board) => board.routeEdges(meta)),
    async capture(piece) {
      const picture = await asked(editor, (board) => board.capture(piece))
      return new Uint8Array(await picture.arrayBuffer())
    },
    async sheet(id, size) {
      bringUp(id)
      // Waits for the page to report itself, since activating the view does not yet give a handle.
      const shown = await soon(() => pageOf(id), PAGE_MS, 'gone')
      return shown.capture(size)
    },
    focus: (id, view) => now().focusElement(id, { view }),
    selected() {
      const id = session().currentActiveId()
      // What is still selected on a board is not what a page over it shows.
      return pageOf(id) ? pageOf(id)?.selectedId : editorOf(id)?.selectedElementId
    },
    drawn(id) {
      const board = editorOf(id)
      // Undefined when the board is not up; when it is up but lends no drawn state, the diagram
      // comes from the session's model.
      return board && (board.drawn ? toDiagram(board.drawn) : session().indexed().diagrams.get(id))
    },
    colourBy: (id) =>
      pageOf(id)?.colourBy ?? editorOf(id)?.colourBy ?? session().indexed().diagrams.get(id)?.colourBy,
  }

  return {
    editorHandle: {
      // A getter, so whoever keeps this object reads the latest handle and not the one from when
      // it was made.
      get current() {
        return editor
      },
    },
    onEditorHandle(handle) {
      editor = handle
    },
    onPageHandle(handle) {
      page = handle
    },
    operations,
  }
}

async function asked<Answer>(
  board: EditorHandle | undefined,
  ask: (board: EditorHandle) => Promise<Answer>,
): Promise<Answer> {
  if (!board) throw new RendererRefused('gone')
  try {
    return await ask(board)
  } catch (cause) {
    // The layout's refusal stays attached as the cause.
    if (cause instanceof LayoutRefused) throw new RendererRefused(cause.reason, cause)
    throw cause instanceof EditorRefused
      ? new RendererRefused(cause.reason as RendererRefused['reason'])
      : cause
  }
}

async function soon<Thing>(
  look: () => Thing | undefined,
  withinMs: number,
  otherwise: RendererRefused['reason'],
): Promise<Thing> {
  const end = Date.now() + withinMs
  for (;;) {
    const thing = look()
    // Only undefined means not yet; a false or null would end the wait as a result.
    if (thing !== undefined) return thing
    // Tested after the look, so a thing that appears just at the deadline is still returned.
    if (Date.now() >= end) throw new RendererRefused(otherwise)
    await pause(LOOKS_MS)
  }
}

const pause = (ms: number) => new Promise((resolve) => setTimeout(resolve, ms))
