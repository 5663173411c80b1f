import type { ScopeSnapshot } from '#renderer/model/repositories/readScopes.ts'
import { isScopeMoved } from '#renderer/model/repositories/scopeWork.ts'
import type { HeldSteps } from '#renderer/model/scopes/heldSteps.ts'
import type { Step } from '#renderer/model/scopes/scopeSteps.ts'
import { listeners } from '#shared/listeners.ts'
import { reasonOf } from '#shared/words/reasonOf.ts'
import { ShellError } from '#shared/words/shellError.ts'

import type { JournalStep, ModelSession, RefusedStep } from '../modelSession/modelSession.ts'
import type { Began } from '../scopeWrites/mineOverTheirs.ts'
import type { ScopeWriter } from '../scopeWrites/scopeWriter.ts'
import { scopeWrites, type StandingSteps } from '../scopeWrites/scopeWrites.ts'
import { type DocumentEvent, documentSession, type DocumentState, openedDocument } from './documentState.ts'
import { holdsUnsavedWork, mayWrite } from './saveRule.ts'

/** For a source that does not say when it wants to be written. */
const AUTOSAVE_IDLE_MS = 1000

const FIRST_WAIT_MS = 1000
const LONGEST_WAIT_MS = 30_000

export interface SavingInput {
  readonly session: ModelSession
  readonly writer: ScopeWriter
  readonly writeAfterMs?: number | undefined
  readonly heldSteps?: HeldSteps | undefined
  /** The source sends the steps by itself, and settles with others by itself. */
  readonly publishes: boolean
  tells(): SavingTold
}

interface SavingTold {
  onSaved?(at: number): void
  /** Told of every write but one that met a change from elsewhere. */
  onResult?(landed: boolean, cause?: unknown): void
  /** Gives up on steps, the first of which was made on `began`. */
  onLeftUnwritten?(steps: readonly Step[], cause: unknown, began: Began): void
}

/** Decides when the open scope is written, and settles with what others write meanwhile. */
export interface DocumentSaving {
  state(): DocumentState
  subscribe(listener: () => void): () => void
  /** Answers how to close: what is not written then is written, or handed over to be tried again. */
  open(): () => void
  /** The person has changed something; to be told before it is drawn. */
  changed(): void
  /** Keeps what is no edit by itself from getting lost. */
  hold(): void
  changedElsewhere(): void
  /** The scope was filed elsewhere: the same work stands there, and nobody has to choose. */
  moved(): void
  /** Takes the stored scope where nobody would lose anything by that. */
  follow(): Promise<void>
  forceSave(): Promise<void>
  /** Holds what is not written right away, and writes everything or fails. */
  flush(): Promise<void>
  /** The page is no longer seen, and may go without a word. */
  hidden(): void
  /** The page is about to go; answers whether the person should be asked first. */
  leaving(): boolean
  takeTheirs(): Promise<boolean>
  keepMine(): void
}

export function documentSaving(input: SavingInput): DocumentSaving {
  const { session, writer, heldSteps, publishes, tells, writeAfterMs = AUTOSAVE_IDLE_MS } = input
  const writes = scopeWrites({ session, writer, adopt, leave, heldSteps, publishes })
  const changes = listeners()
  let state = openedDocument(writer.scope.path)
  let refusal: { readonly cause: unknown } | undefined
  let timer: ReturnType<typeof setTimeout> | undefined
  let last: Promise<unknown> = Promise.resolve()
  let underway = 0
  let reports = 0
  let isFollowing = false
  let isClosed = false

  function send(event: DocumentEvent): void {
    const before = state
    state = documentSession(state, event)
    if (state === before) return
    const isDecided = before.status === 'saving' || before.status === 'conflict'
    if (state.status === 'dirty' && isDecided && state.lastError === undefined) saveSoon()
    changes.tell()
  }

  function saveSoon(): void {
    clearTimeout(timer)
    if (!isClosed) timer = setTimeout(() => void save(), writeAfterMs)
  }

  /** One after another: no write starts while another runs, or while the stored scope is being taken. */
  function inTurn<Answer>(run: () => Promise<Answer>): Promise<Answer> {
    underway += 1
    const turn = last.then(run).finally(() => (underway -= 1))
    last = turn.catch(() => undefined)
    return turn
  }

  function adopt(scope: ScopeSnapshot, keep: readonly JournalStep[]): void {
    leave(session.adopt(scope, false, keep))
  }

  function leave(steps: readonly RefusedStep[]): void {
    for (const { step, reason } of steps) {
      tells().onLeftUnwritten?.([step], new ShellError(reason), writes.began())
    }
  }

  /** Answers why it failed, where it did. */
  async function save(): Promise<{ readonly cause: unknown } | undefined> {
    if (!mayWrite(state)) return undefined
    clearTimeout(timer)
    send({ type: 'saveRequested' })
    let isOverTheirs = false
    const seen = reports
    try {
      isOverTheirs = await inTurn(() => writes.write())
    } catch (cause) {
      failed(cause)
      return { cause }
    }
    refusal = undefined
    send({ type: 'saveSucceeded' })
    tells().onSaved?.(Date.now())
    tells().onResult?.(true)
    if (isOverTheirs && reports !== seen) {
      // That is what the write has landed over, and nothing is left to choose.
      if (state.status === 'conflict') standsHere()
      // It may also have come after the scope was read back.
      void follow()
    }
    return undefined
  }

  function failed(cause: unknown): void {
    if (!isScopeMoved(cause)) {
      refusal = { cause }
      send({ type: 'saveFailed', reason: reasonOf(cause) })
      tells().onResult?.(false, cause)
      return
    }
    if (!publishes && !writes.keepsMine()) return send({ type: 'externalChangeDetected' })
    // It is settled already, by the source or by the person: the next write lands on what stands now.
    send({ type: 'edited' })
    send({ type: 'saveSucceeded' })
    if (publishes) void catchUp()
  }

  function changed(): void {
    writes.hold()
    const steps: readonly JournalStep[] = writes.unwritten()
    if (steps.length === 0) return
    if (state.status === 'clean' && steps.every(({ unattended }) => unattended)) {
      inTurn(() => writes.write({ only: 'steps' })).catch(edited)
      return
    }
    edited()
  }

  function edited(): void {
    send({ type: 'edited' })
    saveSoon()
  }

  const losesNothing = () => !holdsUnsavedWork(state) && writes.unwritten().length === 0

  async function take(how?: Parameters<typeof writes.takeTheirs>[0]): Promise<boolean> {
    if (!(await writes.takeTheirs(how))) return false
    refusal = undefined
    standsHere()
    return true
  }

  /** The stored scope stands in the session. What was typed while it was read is on top, still to be written. */
  function standsHere(): void {
    send({ type: 'reloadAccepted' })
    if (writes.unwritten().length > 0) edited()
  }

  /** Takes the stored scope, and again when it was changed while it was read. */
  async function takeNow(may?: () => boolean): Promise<boolean> {
    try {
      // Only what stood here when the person chose, and not what is typed while that has to wait.
      for (let givesUp: StandingSteps | undefined = writes.standing(); ; givesUp = undefined) {
        const seen = reports
        const how = { givesUp, may }
        const isTaken = await inTurn(() => take(how))
        if (!isTaken || reports === seen) return isTaken
      }
    } catch (cause) {
      tells().onResult?.(false, cause)
      return false
    }
  }

  /** Lays what is not written over what is stored, until that was read after the last report. */
  async function catchUp(): Promise<void> {
    reports += 1
    if (isFollowing) return
    isFollowing = true
    let wait = FIRST_WAIT_MS
    for (let seen = 0; seen !== reports && !isClosed;) {
      const now = reports
      try {
        await inTurn(() => take())
        seen = now
        wait = FIRST_WAIT_MS
      } catch {
        const waited = wait
        await new Promise((resolve) => setTimeout(resolve, waited))
        wait = Math.min(2 * wait, LONGEST_WAIT_MS)
      }
    }
    isFollowing = false
  }

  async function follow(): Promise<void> {
    if (publishes) return catchUp()
    if (!losesNothing()) return undefined
    const isTaken = await takeNow(losesNothing)
    if (!isTaken && !losesNothing()) send({ type: 'externalChangeDetected' })
    return undefined
  }

  function close(): void {
    isClosed = true
    clearTimeout(timer)
    const { onLeftUnwritten, onResult } = tells()
    const leave = (cause: unknown) => {
      const steps = writes.unwritten()
      if (steps.length > 0) onLeftUnwritten?.(steps, cause, writes.began())
    }
    if (!writes.needsWrite() && underway === 0) return
    if (refusal) return leave(refusal.cause)
    const writeAll = async () => {
      // One that meets the work of others may have to part what is new from theirs.
      do await writes.write()
      while (writes.unwritten().length > 0)
    }
    inTurn(writeAll).catch((cause: unknown) => {
      onResult?.(false, cause)
      leave(cause)
    })
  }

  return {
    state: () => state,
    subscribe: changes.add,
    open() {
      isClosed = false
      return close
    },
    changed,
    hold: writes.hold,
    changedElsewhere() {
      if (publishes) return void catchUp()
      reports += 1
      // The write that keeps mine lands on that change too, and then shows it.
      if (!writes.keepsMine()) send({ type: 'externalChangeDetected' })
    },
    moved() {
      if (!publishes) void catchUp()
    },
    follow,
    async forceSave() {
      await save()
    },
    async flush() {
      writes.hold()
      do await last
      while (underway > 0)
      const { status } = state
      const isOpenQuestion =
        status === 'conflict' || (status === 'external-changed' && writes.unwritten().length > 0)
      if (isOpenQuestion) throw new ShellError('shell.unsettledFirst')
      if (status === 'clean' && writes.needsWrite()) send({ type: 'edited' })
      const refused = await save()
      if (refused) throw refused.cause
    },
    hidden() {
      if (writes.unwritten().length > 0) send({ type: 'edited' })
      void save()
    },
    leaving() {
      const wouldLose = underway > 0 || !losesNothing()
      if (writes.needsWrite()) inTurn(() => writes.write()).catch(() => {})
      return wouldLose
    },
    takeTheirs: () => takeNow(),
    keepMine() {
      writes.overTheirs()
      send({ type: 'edited' })
      send({ type: 'mineKept' })
    },
  }
}
