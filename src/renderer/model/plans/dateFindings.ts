import { byName } from '#shared/order.ts'

import { ancestorPlatforms, type PlatformTree } from '../elements/hosting.ts'
import { impliedInterfacesOn } from '../elements/impliedInterfaces.ts'
import { type Liveness, livenessOf, phaseAt } from '../elements/liveness.ts'
import { isStandIn } from '../elements/standIns.ts'
import type { Element } from '../kinds/element.ts'
import { type Relation, type RelationType, relationWords } from '../kinds/relation.ts'
import { recordsById } from '../kinds/remembered.ts'
import { dayBefore, isDay } from '../kinds/storedDays.ts'
import type { StoredModel } from '../kinds/workingModel.ts'
import { grouped } from '../lists/grouped.ts'
import { elementsWithRole } from './planElements.ts'
import { isFinished } from './planStatus.ts'

/** In the order in which findings are told. */
const DATE_FINDING_KINDS = [
  'retiresWithDependants',
  'successorTooLate',
  'successorMissing',
  'lineOutlivesEnd',
  'platformRetiresFirst',
  'impliedInterface',
  'planOverdue',
] as const

/** Something that the dates of a scope leave open. */
export interface DateFinding {
  readonly kind: (typeof DATE_FINDING_KINDS)[number]
  readonly subject: 'element' | 'relation' | 'transition'
  readonly id: string
  readonly name: string
  /** A day or the name of another element, by kind. */
  readonly detail: string
  readonly count?: number
  readonly relationType?: RelationType
}

interface Dated {
  readonly model: Pick<StoredModel, 'elements' | 'relations' | 'transitions'>
  readonly today: string
  readonly platformTree?: PlatformTree | undefined
}

interface Reading extends Dated {
  readonly held: ReadonlyMap<string, Element>
  readonly liveness: Liveness
  /** The relations that begin or end at an element. */
  readonly linesAt: ReadonlyMap<string, readonly Relation[]>
  nameOf(id: string): string
}

export function findings(dated: Dated): readonly DateFinding[] {
  const { model, platformTree = {} } = dated
  const held = recordsById(model.elements)
  const reading: Reading = {
    ...dated,
    held,
    liveness: livenessOf(model, platformTree),
    linesAt: grouped(model.relations, ({ sourceId, targetId }) => [sourceId, targetId]),
    nameOf: (id) => held.get(id)?.name ?? id,
  }
  return [retirements, outlivingLines, earlyPlatforms, implied, overduePlans]
    .flatMap((find) => find(reading))
    .toSorted(
      (one, other) =>
        DATE_FINDING_KINDS.indexOf(one.kind) - DATE_FINDING_KINDS.indexOf(other.kind) ||
        byName(one.name, other.name),
    )
}

function retirements(reading: Reading): DateFinding[] {
  const { elements, transitions = [] } = reading.model
  const lifeOf = (element: Element) =>
    (isStandIn(element) && reading.platformTree?.lifeOf?.(element.id)) || element
  const components = grouped(elements, ({ kind, parentId }) =>
    kind === 'component' && parentId !== undefined ? [parentId] : [],
  )
  const plans = transitions.filter(({ status }) => status !== 'abandoned')
  return elements.flatMap((element): DateFinding[] => {
    const detail = element.lifecycleDates?.retired
    if (!isDay(detail)) return []

    const about = { subject: 'element', id: element.id, name: element.name } as const
    const ours = new Set([element.id, ...(components.get(element.id) ?? []).map(({ id }) => id)])
    const count = dependantsOn(reading, element.id, ours, detail)
    const dependants: DateFinding[] =
      count > 0 ? [{ kind: 'retiresWithDependants', ...about, detail, count }] : []

    const successors = element.successorId
      ? [element.successorId]
      : plans
          .filter((plan) => elementsWithRole(plan, 'retires').includes(element.id))
          .flatMap((plan) => elementsWithRole(plan, 'introduces'))
    if (successors.length === 0) return [...dependants, { kind: 'successorMissing', ...about, detail }]

    const known = successors.flatMap((id) => reading.held.get(id) ?? [])
    const [first] = known
    const isTooLate = first && known.every((successor) => phaseAt(lifeOf(successor), detail) === 'planned')
    return isTooLate
      ? [...dependants, { kind: 'successorTooLate', ...about, detail: first.name }]
      : dependants
  })
}

/** How many interfaces and uses still lean on an element on the day on which it goes. */
function dependantsOn(
  { held, liveness, linesAt }: Reading,
  elementId: string,
  ours: ReadonlySet<string>,
  day: string,
): number {
  const eve = dayBefore(day)
  const lines = [...ours].flatMap((id) => linesAt.get(id) ?? [])
  const leaning = lines.filter((relation) => {
    const ends = endsOf(relation, elementId, ours)
    if (!ends || !liveness.windowHolds(relation, day) || liveness.goneOn(ends.far, day)) return false
    return held.get(ends.near)?.kind !== 'component' || !liveness.goneOn(ends.near, eve)
  })
  return new Set(leaning.map(({ id, refines = id }) => refines)).size
}

function endsOf({ type, sourceId, targetId }: Relation, elementId: string, ours: ReadonlySet<string>) {
  if (type === 'flow') {
    if (ours.has(sourceId) === ours.has(targetId)) return undefined
    return ours.has(sourceId) ? { near: sourceId, far: targetId } : { near: targetId, far: sourceId }
  }
  const leans = (type === 'uses' || type === 'hostedOn') && targetId === elementId && sourceId !== elementId
  return leans ? { near: targetId, far: sourceId } : undefined
}

function outlivingLines({ model, liveness, nameOf }: Reading): DateFinding[] {
  return model.relations.flatMap((relation): DateFinding[] => {
    const outlived = liveness.outlivedEnd(relation)
    const window = liveness.windowOf(relation)
    const isToldByItsInterface = window !== relation && liveness.outlivedEnd(window) !== undefined
    if (outlived === undefined || isToldByItsInterface) return []

    const { id, type } = relation
    return [
      {
        kind: 'lineOutlivesEnd',
        subject: 'relation',
        id,
        name: relationWords(relation, nameOf),
        detail: nameOf(outlived),
        relationType: type,
      },
    ]
  })
}

/** What stands on a platform that goes before it does. */
function earlyPlatforms({ model, platformTree, held, liveness, nameOf }: Reading): DateFinding[] {
  const firstToGo = (id: string) => {
    const above = held.get(id)?.kind === 'platform' ? ancestorPlatforms(model.elements, id, platformTree) : []
    return [id, ...above.map((platform) => platform.id)]
      .flatMap((platformId) => {
        const day = liveness.goneFrom(platformId)
        return day === undefined ? [] : [{ platformId, day }]
      })
      .reduce<{ platformId: string; day: string } | undefined>(
        (first, each) => (first && first.day <= each.day ? first : each),
        undefined,
      )
  }
  const known = new Map<string, ReturnType<typeof firstToGo>>()

  return model.relations.flatMap((relation): DateFinding[] => {
    const { type, sourceId, targetId } = relation
    const source = held.get(sourceId)
    if ((type !== 'uses' && type !== 'hostedOn') || !source || !held.has(targetId)) return []

    const first = known.has(targetId) ? known.get(targetId) : firstToGo(targetId)
    known.set(targetId, first)
    if (!first || !liveness.windowHolds(relation, first.day) || liveness.goneOn(sourceId, first.day))
      return []

    const platform = nameOf(first.platformId)
    const application = source.kind === 'component' ? source.parentId : undefined
    return [
      {
        kind: 'platformRetiresFirst',
        subject: 'element',
        id: application ?? sourceId,
        name: nameOf(application ?? sourceId),
        detail: application === undefined ? platform : `${platform} · ${source.name}`,
        relationType: type,
      },
    ]
  })
}

function implied({ model, today, nameOf }: Reading): DateFinding[] {
  return impliedInterfacesOn(model, today).flatMap(({ sourceId, targetId, relations }): DateFinding[] => {
    const [first] = relations
    if (!first) return []
    return [
      {
        kind: 'impliedInterface',
        subject: 'relation',
        id: first.id,
        name: nameOf(sourceId),
        detail: nameOf(targetId),
        count: relations.length,
        relationType: 'flow',
      },
    ]
  })
}

function overduePlans({ model, today }: Reading): DateFinding[] {
  return (model.transitions ?? []).flatMap((plan): DateFinding[] => {
    const { id, title, to } = plan
    if (isFinished(plan) || !isDay(to) || to >= today) return []
    return [{ kind: 'planOverdue', subject: 'transition', id, name: title, detail: to }]
  })
}
