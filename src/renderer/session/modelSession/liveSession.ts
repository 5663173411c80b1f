import { apply } from '#renderer/model/allCommands/applyCommand.ts'
import { turnedOver } from '#renderer/model/allCommands/besideTheirs.ts'
import { type Answer, type Command, transaction } from '#renderer/model/commands/command.ts'
import { summariseCommands } from '#renderer/model/history/summariseCommands.ts'
import { type Model, storedForm } from '#renderer/model/kinds/workingModel.ts'
import { idPolicy } from '#renderer/model/lists/ids.ts'
import { resolveActive } from '#renderer/model/scopes/activeView.ts'
import type { SessionChange, SessionStep } from '#renderer/shell/sources/scopeSession.ts'
import { given } from '#shared/given.ts'
import { listeners } from '#shared/listeners.ts'

import type { AdoptedScope, JournalStep, ModelSession, Next, RefusedStep } from './modelSession.ts'
import { boardStillThere, orphanedBoards } from './orphanedBoards.ts'
import { putBackOn, putOn } from './rebase.ts'
import { type NoticesGiven, sessionNotices } from './sessionNotices.ts'
import { hasBoardOf, openedState, type SessionState, snapshotOf } from './sessionState.ts'
import { stepJournal } from './stepJournal.ts'
import {
  type AppliedFold,
  type AppliedStep,
  EMPTY_STACK,
  isOwn,
  newestOwn,
  settledBy,
  sinceUnsettled,
  marksOf,
  type CommandMarks,
  trimmed,
  type UndoStack,
  unsettledWith,
  withChange,
  withFolds,
  withoutSteps,
  writtenSince,
} from './undoStack.ts'

export interface SessionAsks extends NoticesGiven {
  /** The ids taken anywhere in the organisation, asked anew each time. */
  takenInTree(): Iterable<string>
  /** What an element of another scope is called. */
  nameInTree?(id: string): string | undefined
  /** Where the scope stands now, if it may be filed elsewhere while it is open. */
  readonly path?: string
  readonly readOnly?: boolean
  /** Lets a single change through although the scope is read-only. */
  letThrough?(command: Command, model: Model): boolean
}

/** The part of a session that stays the same while it is open. */
export type LiveSession = Omit<
  ModelSession,
  | 'activeDiagramId'
  | 'canRedo'
  | 'canUndo'
  | 'editorKey'
  | 'imageLibrary'
  | 'logoLibrary'
  | 'model'
  | 'readOnly'
  | 'unitTypeId'
> & {
  state(): SessionState
  subscribe(listener: () => void): () => void
  /** The scope is on the screen, until the answer is called. Nobody writes what is undone after that. */
  open(): () => void
}

interface Change {
  readonly model: Model
  readonly commands: readonly Command[]
  readonly inverses: readonly Command[]
}

/** An open scope without a screen. It writes nothing; `asks` answers for this moment. */
export function liveSession(opened: AdoptedScope, journaling: boolean, asks: () => SessionAsks): LiveSession {
  let state: SessionState = {
    ...openedState(opened),
    editorKey: 0,
    canUndo: false,
    canRedo: false,
    revision: 0,
  }
  let stack = EMPTY_STACK
  let turns = 0
  /** The turn of the newest change that undo leaves alone. */
  let besideUndo = 0
  let isLeft = false
  const notices = sessionNotices(asks)
  const journal = stepJournal(journaling)
  const moved = listeners()
  const changes = listeners<SessionChange>()
  const published = listeners<SessionChange>()
  const renamings = listeners<Readonly<Record<string, string>>>()
  const adoptions = listeners()
  const ids = idPolicy(() => {
    const { elements, relations, diagrams } = state.model.order
    return [...asks().takenInTree(), ...elements, ...relations, ...diagrams]
  })

  function set(next: Partial<SessionState>, nextStack = stack): void {
    stack = nextStack
    const canUndo = newestOwn(stack) !== undefined
    state = { ...state, ...next, canUndo, canRedo: stack.future.length > 0 }
    moved.tell()
  }

  function setModel(model: Model, nextStack: UndoStack, before = state.model): void {
    const activeDiagramId = boardStillThere(state.activeDiagramId, before, model)
    set({ model, activeDiagramId, revision: state.revision + 1 }, nextStack)
  }

  function mayChange(command?: Command): boolean {
    const { readOnly, letThrough } = asks()
    if (!readOnly || (command && letThrough?.(command, state.model))) return true
    notices.readOnly(command)
    return false
  }

  function foldOf({ commands, inverses }: Omit<Change, 'model'>, changeId = freshId()): AppliedFold {
    turns += 1
    if (commands.some(({ undoable }) => undoable === false)) besideUndo = turns
    return { changeId, commands: [...commands], inverses: [...inverses], turn: turns }
  }

  function stacked(fold: AppliedFold, marks: CommandMarks, before: Model) {
    const summary = () => summariseCommands(fold.commands, before, asks().nameInTree)
    return withChange(stack, fold, { stepId: freshId(), ...marks }, summary)
  }

  function record(change: Change, marks: CommandMarks): void {
    const { at, movedUnder, unattended } = marks
    const before = state.model
    const fold = foldOf(change)
    const { changeId } = fold
    if (isOwn(marks)) {
      journal.keep({ stepId: changeId, commands: fold.commands, at, ...(unattended && { unattended }) })
    }
    const told = {
      kind: 'step' as const,
      changeId,
      commands: fold.commands,
      inverses: fold.inverses,
      ...(unattended && { unattended }),
      ...(movedUnder && { movedUnder }),
    }

    if (marks.undoable === false) {
      setModel(change.model, stack)
      const { origin, by } = marks
      published.tell({ ...told, ...given({ origin, by }), stepId: changeId, at, revision: state.revision })
      return
    }

    const { step, stack: next } = stacked(fold, marks, before)
    const held = isOwn(marks) && published.any() ? unsettledWith(next, changeId) : next
    const endsRedo = isOwn(marks) && !unattended
    setModel(change.model, trimmed(endsRedo ? { ...held, future: [] } : held))
    const { stepId, origin, by } = step
    announce({ ...told, ...given({ origin, by }), stepId, at: step.at, revision: state.revision })
  }

  function announce(change: SessionChange): void {
    changes.tell(change)
    published.tell(change)
  }

  function dispatch(command: Command, options: { readonly activeDiagramId?: string } = {}) {
    if (!mayChange(command)) return undefined
    const before = state.model
    const answer = apply(before, command, { guarded: true })
    if (!answer.ok) return notices.refused('session.dispatch', answer.reason, command)

    if (options.activeDiagramId !== undefined) set({ activeDiagramId: options.activeDiagramId })
    if (answer.model === before) return storedForm(before)

    const { unattended: _, ...kept } = command
    record({ model: answer.model, commands: [kept as Command], inverses: [answer.inverse] }, marksOf(command))
    notices.boardsWent(orphanedBoards(command, before, answer.model))
    return storedForm(state.model)
  }

  /** Undoes or repeats a step, and tells of it. What others have written since stays. */
  function turn(
    kind: 'undo' | 'redo',
    step: AppliedStep,
    stackAfter: (fold: AppliedFold) => UndoStack,
  ): boolean {
    const [back, made] = kind === 'undo' ? [step.inverses, step.commands] : [step.commands, step.inverses]
    const others = { theirs: writtenSince(stack, step), now: state.model }
    const { commands, passed } = turnedOver(back, made, others)
    const answer = apply(state.model, transaction(commands))
    const isAllPassed = passed.length > 0 && answer.ok && answer.model === state.model
    const tried = isAllPassed ? apply(state.model, transaction(passed)) : answer
    if (!tried.ok) notices.refused(`session.${kind}`, tried.reason)
    else if (passed.length > 0) notices.passed()
    if (!answer.ok || isAllPassed) return false

    const at = Date.now()
    const fold = foldOf({ commands, inverses: [answer.inverse] })
    const { changeId } = fold
    journal.keep({ stepId: changeId, commands, at })
    setModel(answer.model, stackAfter(fold))
    const { stepId, origin, by } = step
    const told = { kind, changeId, stepId, commands: fold.commands, inverses: fold.inverses }
    announce({ ...told, at, revision: state.revision, ...given({ origin, by }) })
    return true
  }

  /** As one step, for which there is one redo. */
  function takeBack(run: readonly AppliedStep[]): boolean {
    const folds = run.flatMap((step) => step.folds)
    const whole = withFolds(run.at(-1)!, folds)
    const isAlone = writtenSince(stack, whole).length === 0 && folds.every((fold) => fold.turn > besideUndo)
    return turn('undo', whole, (fold) => {
      // What has stayed beside the work of others is not to be made again, and what came beside undo is not to be lost.
      const commands = isAlone ? whole.commands : fold.inverses
      const again = withFolds(whole, [{ ...fold, commands, inverses: fold.commands }])
      return { ...withoutSteps(stack, run), future: [...stack.future, again] }
    })
  }

  function undo(): void {
    if (isLeft || !mayChange()) return
    const step = newestOwn(stack)
    if (!step) return
    if (step.barrier !== undefined) return notices.barred(step.barrier)
    if (!takeBack([step])) set({}, withoutSteps(stack, [step]))
  }

  function redo(): void {
    if (!mayChange()) return
    const step = stack.future.at(-1)
    if (!step) return
    const without = { ...stack, future: stack.future.slice(0, -1) }
    // What undoes it is worked out anew: others may have changed the same fields since it was made.
    const isRedone = turn('redo', step, (fold) => {
      const back = { ...without, past: [...without.past, withFolds(step, [fold])] }
      return published.any() ? unsettledWith(back, fold.changeId) : back
    })
    if (!isRedone) set({}, without)
  }

  function undoRun(steps: readonly SessionStep[]): boolean {
    if (!mayChange() || steps.length === 0) return false
    const { past } = stack
    const isNewest = steps.every((step, at) => step === past.at(-1 - at))
    return isNewest && takeBack(past.slice(-steps.length))
  }

  const steps: ModelSession['steps'] = {
    onChange: changes.add,
    onPublish: published.add,
    onTurned: (listener) =>
      changes.add(({ kind }) => {
        if (kind !== 'step') listener()
      }),
    onRenamed: renamings.add,
    renamed: renamings.tell,
    settled(changeIds) {
      stack = settledBy(stack, changeIds)
    },

    applyExternal(command, { by, at = Date.now(), stepId, via }) {
      const { model: before, activeDiagramId } = state
      const answer = apply(before, command)
      if (!answer.ok) return notices.refused('session.external', answer.reason, command)
      if (answer.model === before) return storedForm(before)

      record(
        { model: answer.model, commands: [command], inverses: [answer.inverse] },
        { origin: 'remote', by, at, ...given({ stepId, via }) },
      )
      ids.refresh()
      const shown = before.diagrams.get(activeDiagramId)
      if (shown && !answer.model.diagrams.has(activeDiagramId)) notices.viewDeleted(shown.name, by)
      return storedForm(state.model)
    },

    rebase({ ours, leave = [], beneath, between }) {
      const before = state.model
      const held = sinceUnsettled(stack)
      set({ model: beneath }, withoutSteps(stack, held))
      let landed: readonly AppliedFold[] = []
      try {
        between?.()
      } finally {
        // Whatever became of the step from elsewhere, the person's own changes come back.
        const staying = ours.filter(({ changeId }) => !leave.includes(changeId))
        const { model, folds } = putOn(state.model, staying)
        landed = folds.map((fold) => foldOf(fold, fold.changeId))
        setModel(model, trimmed(putBackOn(stack, held, ours, landed)), before)
      }
      return landed.map(({ changeId }) => changeId)
    },
  }

  function adopt(scope: AdoptedScope, relayout: boolean, keep: readonly JournalStep[] = []): RefusedStep[] {
    const next = openedState(scope)
    const remounts = relayout || !hasBoardOf(state.model, next.model)
    set({ ...next, editorKey: state.editorKey + Number(remounts), revision: state.revision + 1 }, EMPTY_STACK)
    const refused: RefusedStep[] = []
    for (const step of keep) {
      const answer = apply(state.model, step.command)
      if (answer.ok) stackKept(step, answer)
      else refused.push({ step, reason: answer.reason })
    }
    if (!state.model.diagrams.has(state.activeDiagramId)) {
      set({ activeDiagramId: resolveActive(storedForm(state.model)) })
    }
    journal.adopt(keep.filter((step) => !refused.some((each) => each.step === step)))
    adoptions.tell()
    return refused
  }

  /** Can be undone like any step, but is neither told nor journalled: it was when it was made. */
  function stackKept({ stepId, command, at, unattended }: JournalStep, { model, inverse }: Landed): void {
    if (model === state.model) return
    const marks = { ...marksOf(command), at, ...given({ unattended }) }
    const fold = foldOf({ commands: [command], inverses: [inverse] }, stepId)
    setModel(model, marks.undoable === false ? stack : stacked(fold, marks, state.model).stack)
  }

  return {
    state: () => state,
    subscribe: moved.add,
    open() {
      isLeft = false
      return () => void (isLeft = true)
    },
    ids,
    mayChange,
    dispatch,
    undo,
    redo,
    undoRun,
    steps,
    history: () => stack.past,
    revision: () => state.revision,
    current: () => storedForm(state.model),
    indexed: () => state.model,
    currentActiveId: () => state.activeDiagramId,
    currentLibrary: () => state.logoLibrary,
    currentImages: () => state.imageLibrary,
    currentUnitType: () => state.header.unitTypeId,
    openedFrom: () => state.openedFrom,
    setActiveDiagramId: (activeDiagramId) => set({ activeDiagramId }),
    setLogoLibrary(next) {
      if (mayChange()) set({ logoLibrary: following(state.logoLibrary, next) })
    },
    setImageLibrary(next) {
      if (mayChange()) set({ imageLibrary: following(state.imageLibrary, next) })
    },
    setUnitType(unitTypeId) {
      const { kind: _, ...header } = state.header
      if (mayChange()) set({ header: { ...header, unitTypeId } })
    },
    onLayoutSettled(diagramId) {
      if (!state.model.diagrams.get(diagramId)?.needsLayout) return
      dispatch({ type: 'board.set', diagramId, patch: { needsLayout: undefined }, undoable: false })
    },
    snapshot: () => snapshotOf({ ...opened, ...given({ path: asks().path }) }, state),
    adopt,
    onAdopted: adoptions.add,
    journal,
  }
}

type Landed = Extract<Answer, { readonly ok: true }>

const freshId = (): string => crypto.randomUUID()

function following<T>(current: T, next: Next<T>): T {
  return typeof next === 'function' ? (next as (current: T) => T)(current) : next
}
