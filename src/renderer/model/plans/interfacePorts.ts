import { readOnce } from '#shared/readOnce.ts'

import type { Command } from '../commands/command.ts'
import { applicationAt, type ElementLookup, isFlow } from '../elements/landings.ts'
import type { Relation } from '../kinds/relation.ts'
import { recordsById } from '../kinds/remembered.ts'
import { dayBefore, isDay } from '../kinds/storedDays.ts'
import type { Transition } from '../kinds/transition.ts'
import type { StoredModel } from '../kinds/workingModel.ts'
import { grouped } from '../lists/grouped.ts'
import { elementsWithRole } from './planElements.ts'
import { type End, endAt, endsAt, idAt, type MovingInterface, otherEnd, pairTwins } from './twins.ts'

/** What a plan makes of an interface. It is read off the lines each time, never stored. */
export interface Port extends MovingInterface {
  /** The same interface at something that the plan introduces. */
  readonly to?: Relation
  /** The first day of the twin. */
  readonly on?: string
  /** The last day of an interface that has no twin. */
  readonly closedOn?: string
  readonly landings: readonly PortLanding[]
  readonly twinLandings: readonly PortLanding[]
}

interface PortLanding {
  readonly row: Relation
  /** The end that moves with the interface. */
  readonly end: End
  /** It lands on a container of the counterpart, so it says more than the interface does. */
  readonly follows: boolean
}

export function portsOf(
  { elements, relations }: Pick<StoredModel, 'elements' | 'relations'>,
  plan: Pick<Transition, 'elements'>,
): readonly Port[] {
  const leaving = new Set(elementsWithRole(plan, 'retires', 'changes'))
  const arriving = elementsWithRole(plan, 'introduces')
  if (leaving.size === 0 || arriving.length === 0) return []

  const held = recordsById(elements)
  const planned = new Set([...leaving, ...arriving])
  const { interfacesAt, landings } = linesIn(relations)
  const moving = interfacesAt(leaving).flatMap((from): MovingInterface[] => {
    const end = (['source', 'target'] as const).find((each) => leaving.has(idAt(from, each)))
    if (!end) return []
    const counterpartId = idAt(from, otherEnd(end))
    const staysOutside = held.has(counterpartId) && !planned.has(counterpartId)
    return staysOutside ? [{ from, fromElementId: idAt(from, end), counterpartId }] : []
  })

  // What takes over may run already, and then the lines without a first day are its own.
  const mayBeTwin = ({ sourceId, targetId, validFrom }: Relation) =>
    isDay(validFrom) ||
    [sourceId, targetId].some((id) => arriving.includes(id) && held.get(id)?.lifecycle === 'planned')
  const twins = pairTwins(moving, interfacesAt(arriving).filter(mayBeTwin), arriving, landings)
  return moving.map((port) => {
    const { from, fromElementId, counterpartId } = port
    const twin = twins.get(from.id)
    const landingsAt = (line: Relation, movingId: string) =>
      landingsOf(landings.get(line.id) ?? [], movingId, held)
    return {
      ...port,
      ...(twin && { to: twin }),
      ...(twin?.validFrom !== undefined && { on: twin.validFrom }),
      ...(!twin && from.validUntil !== undefined && { closedOn: from.validUntil }),
      landings: landingsAt(from, fromElementId),
      twinLandings: twin ? landingsAt(twin, idAt(twin, otherEnd(endAt(twin, counterpartId)!))) : [],
    }
  })
}

/** A roadmap asks the same lines for one plan after another. */
const linesIn = readOnce((relations: readonly Relation[]) => {
  const interfaces = relations.filter((relation) => isFlow(relation) && relation.refines === undefined)
  const places = new Map(interfaces.map((line, at) => [line, at]))
  const byEnd = grouped(interfaces, ({ sourceId, targetId }) => [sourceId, targetId])
  return {
    /** In the order of the model. */
    interfacesAt: (ids: Iterable<string>): readonly Relation[] =>
      [...new Set(Array.from(ids, (id) => byEnd.get(id) ?? []).flat())].toSorted(
        (one, other) => places.get(one)! - places.get(other)!,
      ),
    /** By the interface that they refine. */
    landings: grouped(relations, ({ refines }) => (refines === undefined ? [] : [refines])),
  }
})

function landingsOf(
  relations: readonly Relation[],
  movingId: string,
  elements: ElementLookup,
): PortLanding[] {
  return relations.map((row) => {
    const end = applicationAt(elements, row.sourceId) === movingId ? 'source' : 'target'
    const staying = idAt(row, otherEnd(end))
    return { row, end, follows: applicationAt(elements, staying) !== staying }
  })
}

/** The ports that still need a day. */
export function unplannedPorts(ports: readonly Port[]): Port[] {
  return ports.filter(({ on, closedOn }) => on === undefined && closedOn === undefined)
}

/** How many ports move on a day. One that only ends does not move. */
export function portProgress(ports: readonly Port[]): { readonly done: number; readonly total: number } {
  return { done: ports.filter(({ on }) => on !== undefined).length, total: ports.length }
}

/** Moves an interface to something that arrives, on a day. A twin that was drawn already is dated, not doubled. */
export function portCommands(
  port: Port,
  arrivingId: string,
  day: string,
  newId: () => string,
): readonly Command[] {
  const close = update(port.from, { validUntil: dayBefore(day) })
  if (!port.to) {
    const id = newId()
    const following = followingLandings(port, arrivingId, id, newId)
    const twin = {
      ...twinOf(port, arrivingId, id, day),
      ...(following.length === 0 && spokenBy(port.landings)),
    }
    return [...[twin, ...following].map(create), close]
  }

  const end = endAt(port.from, port.fromElementId)!
  if (idAt(port.to, end) === arrivingId) return [update(port.to, { validFrom: day }), close]
  const spoken = port.twinLandings.some(({ follows }) => follows) ? {} : spokenBy(port.twinLandings)
  const moved = update(port.to, { validFrom: day, ...endsAt(end, arrivingId), ...spoken })
  return [moved, ...carriedLandings(port, arrivingId), close]
}

/** The protocol of an interface whose landings stay behind; several are one text, as they are read on the line. */
function spokenBy(landings: readonly PortLanding[]): Partial<Pick<Relation, 'protocol'>> {
  const spoken = new Set(landings.flatMap(({ row }) => row.protocol || []))
  return spoken.size === 0 ? {} : { protocol: [...spoken].join(', ') }
}

function twinOf(
  { from, fromElementId }: Pick<Port, 'from' | 'fromElementId'>,
  arrivingId: string,
  id: string,
  day: string,
): Relation {
  const { validFrom: _from, validUntil: _until, ...fields } = from
  return { ...fields, ...endsAt(endAt(from, fromElementId)!, arrivingId), id, validFrom: day }
}

function followingLandings(
  { landings }: Pick<Port, 'landings'>,
  arrivingId: string,
  twinId: string,
  newId: () => string,
): Relation[] {
  const following = landings.filter(({ follows }) => follows)
  return eachOnce(following, arrivingId).map(({ row, end }) => {
    const { validFrom: _from, validUntil: _until, ...fields } = row
    return { ...fields, ...endsAt(end, arrivingId), id: newId(), refines: twinId }
  })
}

/** The landings of a twin that goes elsewhere go along; those that would then say nothing more go away. */
function carriedLandings({ twinLandings }: Port, arrivingId: string): Command[] {
  const carried = new Set(
    eachOnce(
      twinLandings.filter(({ follows }) => follows),
      arrivingId,
    ),
  )
  return twinLandings.map((landing) =>
    carried.has(landing)
      ? update(landing.row, endsAt(landing.end, arrivingId))
      : { type: 'relation.delete', id: landing.row.id },
  )
}

/** Containers of what leaves are not yet there at what arrives, so several landings may come to say the same. */
function eachOnce(landings: readonly PortLanding[], arrivingId: string): readonly PortLanding[] {
  const byMeaning = grouped(landings, ({ row, end }) => {
    const { sourceId, targetId, protocol, technology, isBidirectional } = {
      ...row,
      ...endsAt(end, arrivingId),
    }
    return [JSON.stringify([sourceId, targetId, protocol, technology, isBidirectional])]
  })
  return Array.from(byMeaning.values(), ([first]) => first)
}

/** Takes a port back: the twin goes with all that lands on it, and the old interface stays. */
export function unportCommands({ from, to, twinLandings }: Port): readonly Command[] {
  const going = to ? [...twinLandings.map(({ row }) => row), to] : []
  return [
    ...going.map(({ id }) => ({ type: 'relation.delete', id })),
    update(from, { validUntil: undefined }),
  ]
}

const create = (relation: Relation): Command => ({ type: 'relation.create', relation })

const update = ({ id }: Relation, patch: { readonly [field in keyof Relation]?: unknown }): Command => ({
  type: 'relation.update',
  id,
  patch,
})
