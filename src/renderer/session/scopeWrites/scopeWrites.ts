import { changesClosable, closedMeanwhile } from '#renderer/model/allCommands/closedMeanwhile.ts'
import { putRight } from '#renderer/model/allCommands/putRight.ts'
import { modelAfter, stepsOver } from '#renderer/model/allCommands/stepsOver.ts'
import { fromArrays, type Model } from '#renderer/model/kinds/workingModel.ts'
import { same } from '#renderer/model/lists/sameData.ts'
import type { ScopeSnapshot } from '#renderer/model/repositories/readScopes.ts'
import { isScopeMoved, stepOf } from '#renderer/model/repositories/scopeWork.ts'
import type { HeldSteps } from '#renderer/model/scopes/heldSteps.ts'
import { printOf, touchedSince } from '#renderer/model/scopes/recordPrints.ts'
import type { Step } from '#renderer/model/scopes/scopeSteps.ts'

import type { JournalStep, ModelSession, RefusedStep } from '../modelSession/modelSession.ts'
import { descriptionSteps, laidOver, type ScopeSaid } from './descriptionSteps.ts'
import { type Began, mineOverTheirs, unlessRefused, writeOver } from './mineOverTheirs.ts'
import type { ScopeWriter } from './scopeWriter.ts'

/** What of the open scope is not written, and how it is. Its callers let no two of these run at once. */
export interface ScopeWrites {
  /** Keeps the unwritten steps where the next page finds them. */
  hold(): void
  /** Answers whether it landed over the work of others, which then stands in the session too. */
  write(options?: { readonly only?: 'steps' }): Promise<boolean>
  /** What is not written at this moment, for a person who gives it up. */
  standing(): StandingSteps
  /**
   * Puts the stored scope in place of what stands in the session, with all that is not written and not given up on
   * top. Answers false where nothing is stored, or where `may` says no once it is read.
   */
  takeTheirs(how?: {
    readonly givesUp?: StandingSteps | undefined
    readonly may?: (() => boolean) | undefined
  }): Promise<boolean>
  /** Makes the next write land over whatever was written elsewhere. */
  overTheirs(): void
  keepsMine(): boolean
  /** All that somebody would miss; which view opens first is nobody's change to keep. */
  unwritten(): readonly Step[]
  /** What those were made on. */
  began(): Began
  needsWrite(): boolean
}

export interface StandingSteps {
  readonly said: ScopeSaid
  readonly steps: readonly JournalStep[]
}

export interface ScopeWritesInput {
  readonly session: ModelSession
  readonly writer: ScopeWriter
  /** Puts a scope on the session, and the steps on top of it. */
  adopt(scope: ScopeSnapshot, keep: readonly JournalStep[]): void
  /** Gives up on steps that may not land on what others have written. */
  leave(steps: readonly RefusedStep[]): void
  readonly heldSteps?: HeldSteps | undefined
  /** The source sends the steps by itself. */
  readonly publishes: boolean
}

/** What of this session comes together with the stored scope. */
interface Ours {
  /** Not written yet. */
  readonly keep: readonly JournalStep[]
  /** What those were made on. */
  readonly began: Model
}

/** The stored scope, as this session wrote or read it last. */
interface Known {
  /** None at first: the first write lands on whatever is there. */
  readonly revision?: string | undefined
  readonly said: ScopeSaid
  readonly adopted: number
}

export function scopeWrites(input: ScopeWritesInput): ScopeWrites {
  const { session, writer, adopt, leave, heldSteps, publishes } = input
  const { journal } = session
  const openedAt = session.openedFrom()
  let known: Known = { said: saidNow(), adopted: journal.adopted() }
  let described: Step[] = []
  /** The adoption count when the person chose; another model in the session ends the choice. */
  let mineSince: number | undefined
  /** Written over the work of others, which does not stand in the session yet. */
  let landedOver: readonly Step[] = []
  /** The stored model, by which a later page tells what others have changed. */
  let base = { revision: openedAt, model: session.indexed() }

  function saidNow(): ScopeSaid {
    return {
      activeDiagramId: session.currentActiveId(),
      logoLibrary: session.currentLibrary(),
      images: session.currentImages(),
      unitTypeId: session.currentUnitType(),
    }
  }

  /** In work that is shared at once, which view somebody looks at is no change to the scope. */
  const saidToStore = (): ScopeSaid =>
    publishes ? { ...saidNow(), activeDiagramId: known.said.activeDiagramId } : saidNow()

  /** The same step for the same change until it is written: one that landed unheard is known when it comes again. */
  function describing(said: ScopeSaid): readonly Step[] {
    return descriptionSteps(known.said, said).map((command) => {
      const step = described.find((each) => same(each.command, command)) ?? stepOf(command)
      if (!described.includes(step)) described.push(step)
      return step
    })
  }

  function know(next: Known, model: Model): void {
    known = next
    described = []
    base = { revision: next.revision, model }
  }

  const unwritten = () => [
    ...journal.unwritten(),
    ...describing({ ...saidNow(), activeDiagramId: known.said.activeDiagramId }),
  ]
  const keepsMine = () => mineSince === journal.adopted()

  function hold(): void {
    if (!heldSteps) return
    const { id, path } = writer.scope
    const scope = { ...(id !== undefined && { id }), address: path }
    const revision = known.revision ?? openedAt
    if (revision === undefined) return heldSteps.clear(scope)

    const steps = unwritten()
    const isTold = steps.length > 0 && base.revision === revision
    const touched = isTold ? touchedSince(base.model, session.indexed(), steps) : undefined
    heldSteps.hold(scope, revision, steps, touched)
  }

  /** A scope was adopted by somebody else than these writes: what is stored has to be read before it is written. */
  async function knowStored(): Promise<void> {
    while (known.adopted !== journal.adopted()) {
      const adopted = journal.adopted()
      const stored = await writer.read()
      const said = stored ? saidBy(stored) : known.said
      know({ revision: stored?.revision, said, adopted }, stored ? fromArrays(stored.model) : base.model)
    }
  }

  async function write({ only }: { readonly only?: 'steps' } = {}): Promise<boolean> {
    await knowStored()
    const { adopted } = known
    const said = only ? known.said : saidToStore()
    const steps = bare([...journal.unwritten(), ...(only ? [] : describing(said))])
    const model = session.indexed()
    let isOverTheirs = keepsMine()
    if (steps.length > 0) {
      const landed = await land(steps, isOverTheirs)
      const { revision } = landed
      isOverTheirs = landed.isOverTheirs
      // Another scope stands in the session since: what is known of the stored one is for the next write to read.
      if (journal.adopted() !== adopted) return false
      journal.written(steps.map(({ stepId }) => stepId))
      know({ revision, said, adopted }, model)
      // The next step is mostly made on the same board, and is not to wait for the print that it is held with.
      if (heldSteps) printOf(model, { kind: 'diagram', id: session.currentActiveId() })
      hold()
    }
    return isOverTheirs && readBack(steps)
  }

  const began = (): Began => ({ model: base.model, logoLibrary: known.said.logoLibrary })

  async function land(steps: readonly Step[], isMine: boolean) {
    const madeOn = began()
    if (isMine) {
      const mine = session.snapshot()
      return landOver(steps, (open) => mineOverTheirs(writer, open, { began: madeOn, mine }))
    }
    try {
      return { revision: await writer.write(steps, known.revision ?? openedAt), isOverTheirs: false }
    } catch (cause) {
      // The first write lands on whatever is there. Where it does not fit, the person says which of both stays.
      if (known.revision !== undefined || !isScopeMoved(cause)) throw cause
      return landOver(steps, async (open) => {
        const revision = await unlessRefused(() => writeOver(writer, open, madeOn))
        if (revision === undefined) throw cause
        return revision
      })
    }
  }

  /** What others have closed meanwhile stays, also where mine is kept. */
  async function landOver(steps: readonly Step[], write: (open: readonly Step[]) => Promise<string>) {
    const stored = steps.some(changesClosable) ? await writer.read() : undefined
    const closed = stored ? closedMeanwhile(steps, base.model, fromArrays(stored.model)) : []
    const open = steps.filter((step) => !closed.some((each) => each.step === step))
    const revision = stored && open.length === 0 ? stored.revision : await write(open)
    leave(closed)
    return { revision, isOverTheirs: true }
  }

  /** Shows what others wrote beneath one's own; the choice holds until that is done. */
  async function readBack(written: readonly Step[]): Promise<boolean> {
    landedOver = [...landedOver, ...written]
    const stored = await writer.read().catch((cause: unknown) => {
      // The next write shows it then.
      mineSince = known.adopted
      throw cause
    })
    if (journal.adopted() !== known.adopted) return false
    if (stored) take(stored, known.said, { keep: journal.unwritten(), began: base.model })
    mineSince = undefined
    return stored !== undefined
  }

  function take(stored: ScopeSnapshot, since: ScopeSaid, { keep, began }: Ours): void {
    const now = fromArrays(stored.model)
    adopt(laidOver(stored, since, saidNow()), stepsOver(keep, began, now))
    const model = keep.length > 0 ? now : session.indexed()
    know({ revision: stored.revision, said: saidBy(stored), adopted: journal.adopted() }, model)
    hold()
    const met = [...landedOver, ...keep]
    landedOver = []
    if (publishes || session.readOnly) return
    const ours = met.map(({ command }) => command)
    const righting = putRight(session.indexed(), ours, {
      before: began,
      wasHere: (id) => began.elements.has(id),
      isUnseen: (id) => began.elements.get(id)?.parentId !== now.elements.get(id)?.parentId,
    })
    if (righting) session.dispatch(righting)
  }

  return {
    hold,
    write,
    standing: () => ({ said: saidNow(), steps: journal.unwritten() }),
    async takeTheirs({ givesUp, may = () => true } = {}) {
      const { said, steps } = givesUp ?? { said: known.said, steps: [] }
      const stored = await writer.read()
      if (!stored || !may()) return false
      const given = new Set(steps)
      const keep = journal.unwritten().filter((step) => !given.has(step))
      take(stored, said, { keep, began: modelAfter(base.model, steps) })
      return true
    },
    overTheirs() {
      mineSince = journal.adopted()
    },
    keepsMine,
    unwritten,
    began,
    needsWrite: () => keepsMine() || journal.unwritten().length > 0 || describing(saidToStore()).length > 0,
  }
}

/** Without the marks that only the session reads. */
function bare(steps: readonly Step[]): Step[] {
  return steps.map(({ stepId, command, at }) => ({ stepId, command, at }))
}

function saidBy({ activeDiagramId, logoLibrary, images, unitTypeId }: ScopeSnapshot): ScopeSaid {
  return { activeDiagramId, logoLibrary, images, unitTypeId }
}
