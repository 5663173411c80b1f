import type { DraftSurface } from '#renderer/kit/drafts/heldDrafts.ts'
import { leaveWithDrafts } from '#renderer/kit/drafts/leaveWithDrafts.ts'
import { oneCommand } from '#renderer/model/commands/command.ts'
import type { StoredDiagram } from '#renderer/model/kinds/diagram.ts'
import type { StoredModel } from '#renderer/model/kinds/workingModel.ts'
import type { ModelSession } from '#renderer/session/modelSession/modelSession.ts'
import { listeners } from '#shared/listeners.ts'

import type { BoardEdit } from '../edits/boardEdit.ts'
import { type BoardSelection, EMPTY_SELECTION, pruneSelection } from '../edits/boardSelection.ts'
import { NO_TOKENS, tokenFor, type UndoTokens } from './undoToken.ts'

interface EditorMoment {
  readonly selection: BoardSelection
  /** Counts up whenever things moved, came or went. */
  readonly geometryVersion: number
  readonly tokens: UndoTokens
}

export type NextSelection = BoardSelection | ((current: BoardSelection) => BoardSelection)

export interface LiveEditor {
  state(): EditorMoment
  subscribe(listener: () => void): () => void
  /** The model as the last change left it, also before the screen has drawn it. */
  model(): StoredModel
  board(): StoredDiagram | undefined
  select(next: NextSelection): void
  /** Does what takes away the record in the inspector, once the person gives up the words typed there. */
  leaveWords(go: () => void): void
  /** Makes an edit, and selects what it says once it has landed. Takes over the token of the newest step when that is to be amended. */
  make(edit: BoardEdit | undefined, amend?: string): Made
  /** How many undos and redos there were so far. */
  turns(): number
  turned(): void
}

interface Made {
  /** The session did not refuse it. */
  readonly landed: boolean
  /** That of the step, when the model changed. */
  readonly token?: string
}

/** One mounted editor: what is selected in it, and its way to the session. Its inspector is the surface. */
export function liveEditor(session: () => ModelSession, surface: DraftSurface): LiveEditor {
  let state: EditorMoment = { selection: EMPTY_SELECTION, geometryVersion: 0, tokens: NO_TOKENS }
  let turns = 0
  const changed = listeners()

  function set(next: Partial<EditorMoment>): void {
    state = { ...state, ...next }
    changed.tell()
  }

  const model = () => session().current()

  function select(next: NextSelection): void {
    const selection = typeof next === 'function' ? next(state.selection) : next
    if (selection !== state.selection) set({ selection })
  }

  const leaveWords = (go: () => void) => leaveWithDrafts(go, { surface })

  /** What an edit has made takes the place of what somebody may be writing about, and asks as a press on it would. */
  function pick(next: BoardSelection): void {
    const isGone = pruneSelection(state.selection, model(), session().currentActiveId()) !== state.selection
    if (isGone) select(next)
    else leaveWords(() => select(next))
  }

  function send({ commands, step = {}, movesThings }: BoardEdit, amend?: string): Made {
    const { readOnly, dispatch } = session()
    if (readOnly || commands.length === 0) return { landed: false }

    const before = model()
    const { token, given } = tokenFor(state.tokens, { coalesce: step.coalesce, amend })
    set({ tokens: { ...state.tokens, given } })
    const next = dispatch(oneCommand(commands, { ...step, coalesce: token }))
    if (!next || next === before) return { landed: next !== undefined }

    set({
      tokens: { current: token, given },
      geometryVersion: state.geometryVersion + Number(movesThings ?? false),
    })
    return { landed: true, token }
  }

  return {
    state: () => state,
    subscribe: changed.add,
    model,
    board: () => model().diagrams.find(({ id }) => id === session().currentActiveId()),
    select,
    leaveWords,
    make(edit, amend) {
      if (!edit) return { landed: false }
      const made = send(edit, amend)
      if (made.landed && edit.selection) pick(edit.selection)
      return made
    },
    turns: () => turns,
    turned() {
      turns += 1
      set({ tokens: { ...state.tokens, current: '' } })
    },
  }
}
