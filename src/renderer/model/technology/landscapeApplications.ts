import { byId, byName } from '#shared/order.ts'

import { applicationOwner } from '../elements/applicationOwner.ts'
import { phaseAt, phaseOn } from '../elements/liveness.ts'
import type { Element } from '../kinds/element.ts'
import type { LifecyclePhase } from '../kinds/lifecycle.ts'
import type { PersonReference } from '../kinds/personReference.ts'
import type { Relation } from '../kinds/relation.ts'
import { recordsById } from '../kinds/remembered.ts'
import type { StoredModel } from '../kinds/workingModel.ts'
import { grouped } from '../lists/grouped.ts'
import type {
  ElsewhereDescription,
  LandscapeApplication,
  LandscapeOptions,
  RecordFacts,
  PlatformUse,
} from './landscape.ts'
import type { Technology, WhatIsThere } from './landscapeRows.ts'
import { narrowRealisers } from './leverage.ts'

/** The applications of this scope, and others of which a line ends at a service or platform here. */
export function landscapeApplications(
  model: Pick<StoredModel, 'elements'>,
  { elements, relations, isGone }: WhatIsThere,
  technology: Technology,
  { describe = () => undefined, unitName, day }: LandscapeOptions,
): LandscapeApplication[] {
  const { serviceIds, platformIds } = technology
  const held = recordsById(model.elements)
  const applicationOf = (id: string) => {
    const { kind, parentId } = held.get(id) ?? describe(id) ?? {}
    return (kind === 'component' && parentId) || id
  }
  const reaching = relations.filter(
    ({ type, targetId }) =>
      (type === 'uses' && (serviceIds.has(targetId) || platformIds.has(targetId))) ||
      (type === 'hostedOn' && platformIds.has(targetId)),
  )
  const lines = grouped(reaching, ({ sourceId }) => [applicationOf(sourceId)])
  const own = elements.filter(({ kind }) => kind === 'application').map(({ id }) => id)
  const ids = new Set([...own, ...[...lines.keys()].filter((id) => !isGone(id))])
  return Array.from(ids, (id) =>
    applicationFrom(id, lines.get(id) ?? [], technology, {
      element: held.get(id),
      said: describe(id),
      unitName,
      day,
    }),
  ).toSorted((one, other) => byName(one.name, other.name) || byId(one.id, other.id))
}

interface Told {
  readonly element: Element | undefined
  /** The scope that keeps an application knows better than a stand-in here. */
  readonly said: ElsewhereDescription | undefined
  readonly unitName: LandscapeOptions['unitName']
  readonly day: string | undefined
}

function applicationFrom(
  id: string,
  lines: readonly Relation[],
  { serviceIds, platformIds, chainOf, realisesOf }: Technology,
  told: Told,
): LandscapeApplication {
  const { element, said } = told
  const own = lines.filter(({ sourceId }) => sourceId === id)
  const used = targetsOf(lines, 'uses')
  const uses = used.filter((target) => serviceIds.has(target))
  const hostedOn = targetsOf(lines, 'hostedOn')
  const saysHosted = targetsOf(own, 'hostedOn').at(-1)
  const comesWith = new Set(hostedOn.flatMap(chainOf).flatMap(realisesOf))
  return {
    id,
    name: element?.name ?? said?.name ?? id,
    known: element !== undefined || said !== undefined,
    // The organisation has an empty path, which as a key would mean the scope itself.
    ...(said?.where && { where: said.where, keeper: (said.master ?? said.where) || '/' }),
    uses,
    implied: [...comesWith].filter((service) => !uses.includes(service)),
    binds: used.filter((target) => platformIds.has(target)),
    hostedOn,
    saysUses: targetsOf(own, 'uses'),
    ...(saysHosted !== undefined && { saysHosted }),
    lifecycle: phaseTold(told),
    ...recordFacts({
      category: said?.category ?? element?.category,
      owner: ownerTold(said, told) ?? ownerTold(element, told),
      certainty: element?.certainty,
    }),
  }
}

function ownerTold(
  application: Pick<Element, 'owner' | 'partyId'> = {},
  { unitName }: Told,
): PersonReference | undefined {
  const owner = applicationOwner(application)
  if (owner.kind === 'unit') return unitName?.(owner.unitId) ?? owner.unitId
  return owner.kind === 'named' ? owner.name : undefined
}

/** How far something is in its life, here or in the scope that keeps it. */
export function phaseTold({ element, said, day }: Pick<Told, 'day' | 'element' | 'said'>): LifecyclePhase {
  if (said?.lifecycleDates && day !== undefined) {
    return phaseAt({ lifecycle: said.lifecycle ?? 'live', lifecycleDates: said.lifecycleDates }, day)
  }
  return said?.lifecycle ?? (element ? phaseOn(element, day) : 'live')
}

function targetsOf(lines: readonly Relation[], type: Relation['type']): string[] {
  return [...new Set(lines.filter((line) => line.type === type).map(({ targetId }) => targetId))]
}

export function recordFacts({
  category,
  owner,
  certainty,
}: { readonly [fact in 'category' | 'certainty' | 'owner']?: Element[fact] | undefined }): RecordFacts {
  return {
    ...(category && { category }),
    ...(owner !== undefined && { owner }),
    ...(certainty === 'assumed' && { assumed: true }),
  }
}

export function standingsOf(
  { id: applicationId, uses, binds, hostedOn }: LandscapeApplication,
  { realisersOf, chainOf }: Technology,
): PlatformUse[] {
  return [
    ...uses.flatMap((via) =>
      narrowRealisers(realisersOf(via), hostedOn, chainOf).map((on) => ({
        applicationId,
        how: 'through' as const,
        on,
        via,
      })),
    ),
    ...binds.map((on) => ({ applicationId, how: 'binds' as const, on })),
    ...hostedOn.map((on) => ({ applicationId, how: 'runs' as const, on })),
  ]
}
