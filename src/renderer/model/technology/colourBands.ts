import { byName } from '#shared/order.ts'
import { LIFECYCLE_ORDER } from '#shared/vocabulary.ts'

import { ancestorPlatforms, hostingOf, type PlatformTree, rootPlatformsOf } from '../elements/hosting.ts'
import { isGoneOn, phaseOn, WORST_FIRST, worstPhase } from '../elements/liveness.ts'
import type { StoredDiagram } from '../kinds/diagram.ts'
import type { AspectStatus, Element } from '../kinds/element.ts'
import { type LifecyclePhase } from '../kinds/lifecycle.ts'
import { recordsById } from '../kinds/remembered.ts'
import type { StoredModel } from '../kinds/workingModel.ts'
import { leverageOf } from './leverage.ts'
import { withDerivedAspects } from './platformAspect.ts'

/** What a board can be coloured by, beside one platform and an aspect. */
export const BOARD_COLOURS = [
  'platform',
  'technologyLifecycle',
  'lifecycle',
  'category',
  'owner',
  'vendor',
  'technology',
] as const

/** The applications of a board that have the same answer to what it is coloured by. */
export interface ColourBand {
  /** "none" where there is nothing of the kind, "unset" where nothing is said. */
  readonly key: string
  readonly name?: string
  readonly phase?: LifecyclePhase
  readonly status?: AspectStatus | 'unset'
  /** Steps back, so that the other bands stand out. */
  readonly faded?: boolean
  /** Its place among the bands. */
  readonly slot: number
  readonly memberIds: readonly string[]
}

export interface ColourReading {
  /** Absent is as recorded. */
  readonly day?: string | undefined
  readonly tree?: PlatformTree | undefined
  /** An element with all that is said of it; a copy says less than its own scope. */
  asDefined?(element: Element): Element
  /** The scope with what others say that its copied applications run on and use. */
  withLinesOfCopies?(model: Landscape): Landscape
  /** The owner of an application in words. */
  ownerOf?(application: Element): string | undefined
}

type Landscape = Pick<StoredModel, 'elements' | 'relations'>

/** Where one application falls, and after what its band is put in order. */
interface Place extends Pick<ColourBand, 'key' | 'name' | 'phase'> {
  readonly order: string
}

const STATUS_ORDER = ['managed', 'partial', 'none', 'atRisk', 'unset'] as const
const LAST = '\uffff'
const ON_NOTHING: Place = { key: 'none', order: LAST }

/** Sorts the applications that a landscape board shows on the day by what it is coloured by. */
export function overlayBands(
  model: Landscape,
  { kind, members }: Pick<StoredDiagram, 'kind' | 'members'>,
  colourBy: string | undefined,
  reading: ColourReading = {},
): ColourBand[] {
  const { day, asDefined = (element) => element } = reading
  if (!colourBy || kind !== 'layer7') return []
  const applications = members
    .flatMap(({ id }) => recordsById(model.elements).get(id) ?? [])
    .filter((element) => element.kind === 'application' && (day === undefined || !isGoneOn(element, day)))
    .map(asDefined)

  const [, question, asked = ''] = /^(one|aspect):(.*)$/s.exec(colourBy) ?? []
  if (question === 'aspect') return aspectBands(model, applications, asked, day)
  const around = () => reading.withLinesOfCopies?.(model) ?? model
  if (question === 'one') return onePlatformBands(around(), applications, asked, reading)
  switch (colourBy) {
    case 'platform':
    case 'technologyLifecycle': {
      const seen = around()
      const placeOf = colourBy === 'platform' ? rootPlace : worstPlace
      return banded(applications, (application) => placeOf(seen, application, reading))
    }
    case 'lifecycle':
    case 'category':
    case 'owner':
    case 'vendor':
    case 'technology':
      return valueBands(applications, colourBy, reading)
    default:
      // A stored board may hold any word.
      return []
  }
}

function banded(applications: readonly Element[], placeOf: (application: Element) => Place): ColourBand[] {
  const bands = new Map<string, Place & { readonly memberIds: readonly string[] }>()
  for (const application of applications) {
    const place = placeOf(application)
    const memberIds = bands.get(place.key)?.memberIds ?? []
    bands.set(place.key, { ...place, memberIds: [...memberIds, application.id] })
  }
  return [...bands.values()]
    .toSorted((one, other) => byName(one.order, other.order))
    .map(({ order: _order, ...band }, slot) => ({ ...band, slot }))
}

function aspectBands(
  model: Landscape,
  applications: readonly Element[],
  aspect: string,
  day: string | undefined,
): ColourBand[] {
  const asShown = withDerivedAspects(model, day)
  const statusOf = (application: Element) => asShown(application).aspects?.[aspect]?.status ?? 'unset'
  return STATUS_ORDER.map((status) => ({
    status,
    memberIds: applications.filter((each) => statusOf(each) === status).map(({ id }) => id),
  }))
    .filter(({ memberIds }) => memberIds.length > 0)
    .map((band, slot) => ({ ...band, key: band.status, slot }))
}

type ValueQuestion = 'category' | 'owner' | 'vendor' | 'technology'

function valueBands(
  applications: readonly Element[],
  question: ValueQuestion | 'lifecycle',
  reading: ColourReading,
): ColourBand[] {
  return banded(applications, (application) => {
    if (question === 'lifecycle') return phasePlace(phaseOn(application, reading.day), LIFECYCLE_ORDER)
    const value = valueOf(application, question, reading)
    if (!value) return { key: 'unset', order: LAST }
    return { key: `value:${value}`, name: value, order: value.toLowerCase() }
  })
}

function valueOf(application: Element, question: ValueQuestion, { ownerOf }: ColourReading) {
  return (question === 'owner' ? ownerOf?.(application) : application[question])?.trim()
}

function phasePlace(phase: LifecyclePhase, order: readonly LifecyclePhase[]): Place {
  return { key: phase, phase, order: String(order.indexOf(phase)) }
}

function onePlatformBands(
  model: Landscape,
  applications: readonly Element[],
  id: string,
  reading: ColourReading,
): ColourBand[] {
  const name = model.elements.find((element) => element.id === id)?.name ?? id
  const on = new Set(applications.filter((each) => standsOn(model, each.id, id, reading)))
  const off = applications.filter((each) => !on.has(each))
  return [
    { key: id, name, slot: 0, memberIds: Array.from(on, (each) => each.id) },
    ...(off.length > 0 ? [{ key: 'none', faded: true, slot: 1, memberIds: off.map((each) => each.id) }] : []),
  ]
}

/** Whether an application runs on a platform or below it, or uses it or its services. */
function standsOn(
  model: Landscape,
  applicationId: string,
  id: string,
  { day, tree }: ColourReading,
): boolean {
  const isUnder = (host: string) =>
    host === id || ancestorPlatforms(model.elements, host, tree).some((above) => above.id === id)
  if (hostingOf(model, applicationId, day).platformIds.some(isUnder)) return true
  const { services, platformIds } = leverageOf(model, applicationId, { tree })
  return (
    platformIds.includes(id) ||
    services.some((service) => service.id === id || service.platformIds.includes(id))
  )
}

function hostsOf(model: Landscape, { id }: Element, day: string | undefined): Element[] {
  return hostingOf(model, id, day).platformIds.flatMap((host) => recordsById(model.elements).get(host) ?? [])
}

function rootPlace(model: Landscape, application: Element, reading: ColourReading): Place {
  const [host] = hostsOf(model, application, reading.day)
  if (!host) return ON_NOTHING
  const [root = host.id] = rootPlatformsOf(model, application.id, reading)
  const { id, name } = recordsById(model.elements).get(root) ?? host
  return { key: id, name, order: name }
}

function worstPlace(
  model: Landscape,
  application: Element,
  { day, tree, asDefined = (element) => element }: ColourReading,
): Place {
  const hosts = hostsOf(model, application, day)
  if (hosts.length === 0) return ON_NOTHING
  const chains = hosts.flatMap((host) => [host, ...ancestorPlatforms(model.elements, host.id, tree)])
  return phasePlace(worstPhase(chains.map((each) => phaseOn(asDefined(each), day))) ?? 'live', WORST_FIRST)
}
