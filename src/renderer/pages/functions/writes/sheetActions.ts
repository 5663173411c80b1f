import { useMemo } from 'react'

import { useStrings } from '#renderer/kit/language/useStrings.ts'
import { tileLeft } from '#renderer/model/boards/boardCommands.ts'
import type { Command } from '#renderer/model/commands/command.ts'
import type { Patch } from '#renderer/model/commands/recordChanges.ts'
import { mayRemoveParent } from '#renderer/model/elements/mayRemoveParent.ts'
import { relationLiveAt } from '#renderer/model/elements/relationLiveAt.ts'
import type { DiagramDefinition, StoredDiagram } from '#renderer/model/kinds/diagram.ts'
import type { Element } from '#renderer/model/kinds/element.ts'
import type { Relation } from '#renderer/model/kinds/relation.ts'
import { rootsOfKind } from '#renderer/model/sheets/functionTree.ts'
import { moveAmongSiblings, nextOrder } from '#renderer/model/sheets/siblingMoves.ts'
import { landStep } from '#renderer/session/landStep.ts'
import type { ModelSession } from '#renderer/session/modelSession/modelSession.ts'
import { useScopeSession } from '#renderer/session/useScopeSession.ts'
import { given } from '#shared/given.ts'
import type { Translate } from '#shared/words/interpolate.ts'

export interface SheetGiven {
  readonly session: Pick<ModelSession, 'current' | 'dispatch' | 'ids' | 'indexed'>
  readonly s: Translate
  /** Absent beside a map, which has the same functions. */
  readonly sheetId?: string | undefined
}

export interface NewElement extends Pick<Element, 'lane' | 'outside' | 'parentId'> {
  readonly kind: 'actor' | 'function' | 'step'
  readonly name: string
}

interface Coverage extends Pick<Relation, 'sourceId'> {
  readonly type: 'assigned' | 'supports'
  readonly functionId: string
  /** Links of other days then count for nothing. */
  readonly day?: string | undefined
}

export type SheetActions = ReturnType<typeof sheetActions>

export function useSheetActions(sheetId?: string): SheetActions {
  const { t: s } = useStrings()
  const { current, dispatch, ids, indexed } = useScopeSession()
  return useMemo(
    () => sheetActions({ session: { current, dispatch, ids, indexed }, s, sheetId }),
    [current, dispatch, ids, indexed, s, sheetId],
  )
}

/** What people change in the functions, journeys and stakeholders of a scope; each call is one step of undo. */
export function sheetActions(at: SheetGiven) {
  const { session, sheetId } = at
  const updated = (patch: Patch<DiagramDefinition>): Command => ({
    type: 'diagram.update',
    id: sheetId,
    patch,
  })
  /** Answers the id of what was made, unless it was refused. */
  const made = (commands: readonly Command[], id: string) =>
    landStep(session, commands, firstStep(id)) ? id : undefined

  return {
    updateElement: (id: string, patch: Patch<Element>, coalesce?: string) =>
      landStep(session, updates(at, id, patch), given({ coalesce })),
    /** Names or places what was just made, which is undone together with making it. */
    updateNew: (id: string, patch: Patch<Element>) =>
      landStep(session, updates(at, id, patch), firstStep(id)),
    /** Moves an element among its siblings. */
    moveElement(id: string, by: number): void {
      const moves = moveAmongSiblings(session.current().elements, id, by)
      landStep(
        session,
        moves.map((move) => ({ type: 'element.update', id: move.id, patch: { order: move.order } })),
      )
    },
    updateSheet(patch: Patch<DiagramDefinition>): void {
      if (sheetId !== undefined) session.dispatch(updated(patch))
    },
    addElement(seed: NewElement): string | undefined {
      const element = newElement(at, seed)
      return made([{ type: 'element.create', element }], element.id)
    },
    addJourney(names: { readonly journey: string; readonly phase: string }): string | undefined {
      const journey = newElement(at, { kind: 'step', name: names.journey })
      const phase = newElement(at, { kind: 'step', name: names.phase, parentId: journey.id })
      const sheet = openSheet(at)
      const commands: readonly Command[] = [
        ...[journey, phase].map((element) => ({ type: 'element.create', element })),
        ...(sheet && sheet.journeyId === undefined ? [updated({ journeyId: journey.id })] : []),
      ]
      return made(commands, journey.id)
    },
    addArea(name: string): string | undefined {
      const area = newElement(at, { kind: 'function', name })
      const sheet = openSheet(at)
      const drawn = sheet?.areas ?? rootsOfKind(session.current().elements, 'function').map(({ id }) => id)
      const commands: readonly Command[] = [
        { type: 'element.create', element: area },
        ...(sheet ? [updated({ areas: [...drawn, area.id] })] : []),
      ]
      return made(commands, area.id)
    },
    /** Gives an actor, or somebody new, a first step in a phase. */
    addLane({ actorId, name = '', outside, stepName, phaseId }: LaneRequest): string | undefined {
      const actor =
        actorId === undefined
          ? newElement(at, { kind: 'actor', name, ...given({ outside }) }, { isNamed: true })
          : undefined
      const lane = actor?.id ?? actorId!
      const step = newElement(at, { kind: 'step', name: stepName, parentId: phaseId, lane })
      return made(
        [...(actor ? [actor] : []), step].map((element) => ({ type: 'element.create', element })),
        step.id,
      )
    },
    /**
     * Deletes an element that holds no others. With `via` somebody else lands the commands, together with what goes
     * beside it in other scopes, and says what becomes of those inside it.
     */
    removeElement(id: string, via?: (commands: readonly Command[]) => void): void {
      if (!via && !mayRemoveParent(session.indexed().elements, id).ok) return
      const sheet = openSheet(at)
      const commands: readonly Command[] = [
        { type: 'element.delete', id },
        ...(sheet ? leftBy(sheet, id).map(updated) : []),
      ]
      if (via) via(commands)
      else landStep(session, commands)
    },
    /** Answers whether anything was to be written, and has landed. */
    setCoverage({ on, ...asked }: Coverage & { readonly on: boolean }): boolean {
      const commands = on ? linked(at, asked) : unlinked(at, asked)
      return commands.length > 0 && landStep(session, commands)
    },
  }
}

export interface LaneRequest {
  readonly actorId?: string
  /** Of somebody new. */
  readonly name?: string
  readonly outside?: boolean
  readonly stepName: string
  readonly phaseId: string
}

const firstStep = (id: string) => ({ coalesce: `sheet.made:${id}` })

/** An element that comes under another parent stands last there, and leaves the cell that it had as a tile. */
function updates({ session }: SheetGiven, id: string, patch: Patch<Element>): readonly Command[] {
  const held = session.indexed().elements.get(id)
  if (!held || !('parentId' in patch)) return [{ type: 'element.update', id, patch }]
  const isPlaced = 'order' in patch || held.kind === 'application'
  const order = nextOrder(session.current().elements, held.kind, patch.parentId)
  return [
    { type: 'element.update', id, patch: isPlaced ? patch : { ...patch, order } },
    ...tileLeft(session.indexed(), id),
  ]
}

export function openSheet({ session, sheetId }: SheetGiven): StoredDiagram | undefined {
  return session.current().diagrams.find(({ id }) => id === sheetId)
}

/** One that is named only after it was made gets an id like no other: somebody else may make one at the same moment. */
export function newElement(
  { session, s }: SheetGiven,
  { name, ...seed }: NewElement,
  { isNamed = false } = {},
): Element {
  const called = name.trim() || s('sheet.untitled')
  const order = nextOrder(session.current().elements, seed.kind, seed.parentId)
  return {
    id: session.ids.element(isNamed ? called : `${called} ${crypto.randomUUID().slice(0, 8)}`),
    name: called,
    lifecycle: 'live',
    isManaged: false,
    aspects: {},
    ...given({ ...seed, order }),
  }
}

/** Links a function once, however often it is asked. */
export function linked({ session }: SheetGiven, asked: Coverage): readonly Command[] {
  if (linksOf(session.current().relations, asked).length > 0) return []
  const { type, sourceId, functionId } = asked
  const relation: Relation = { id: session.ids.connection(), type, sourceId, targetId: functionId }
  return [{ type: 'relation.create', relation }]
}

function unlinked({ session }: SheetGiven, asked: Coverage): readonly Command[] {
  return linksOf(session.current().relations, asked).map(({ id }) => ({ type: 'relation.delete', id }))
}

function linksOf(relations: readonly Relation[], { type, sourceId, functionId, day }: Coverage) {
  return relations.filter(
    (relation) =>
      relation.type === type &&
      relation.sourceId === sourceId &&
      relation.targetId === functionId &&
      (day === undefined || relationLiveAt(relation, day)),
  )
}

/** What a sheet no longer says once an element is gone. */
function leftBy({ journeyId, areas, lanes }: StoredDiagram, id: string): readonly Patch<DiagramDefinition>[] {
  const without = (ids: readonly string[]) => ids.filter((each) => each !== id)
  return [
    ...(journeyId === id ? [{ journeyId: undefined }] : []),
    ...(areas?.includes(id) ? [{ areas: without(areas) }] : []),
    ...(lanes?.includes(id) ? [{ lanes: without(lanes) }] : []),
  ]
}
