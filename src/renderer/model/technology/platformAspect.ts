import { isStandIn } from '../elements/standIns.ts'
import type { AspectValue, Element } from '../kinds/element.ts'
import type { StoredModel } from '../kinds/workingModel.ts'
import { grouped } from '../lists/grouped.ts'
import { hasEnded } from './technologyLines.ts'

type Landscape = Pick<StoredModel, 'elements' | 'relations'>

/** Kept by their element, so that a card is drawn again only when its answer changes. */
const derived = new WeakMap<Element, Element>()

/**
 * How elements do on the platform aspect where nobody has said so: worked out from what they run on, with a day
 * only from what they have not left by then. An element to which nothing is added is the very same record.
 */
export function withDerivedAspects(model: Landscape, day?: string): (element: Element) => Element {
  const aspectOf = platformAspects(model, day)
  return (element) => {
    const value = aspectOf(element)
    if (!value) return element
    const known = derived.get(element)
    const before = known?.aspects?.['platform']
    if (known && before?.status === value.status && before.note === value.note) return known
    const next = { ...element, aspects: { ...element.aspects, platform: value } }
    derived.set(element, next)
    return next
  }
}

export function derivedPlatformAspect(
  element: Element,
  model: Landscape,
  day?: string,
): AspectValue | undefined {
  return platformAspects(model, day)(element)
}

/** Reads the model once for all its elements, since boards ask for every card. */
function platformAspects(
  { elements, relations }: Landscape,
  day: string | undefined,
): (element: Element) => AspectValue | undefined {
  const platforms = new Map(
    elements.flatMap((element) => (element.kind === 'platform' ? [[element.id, element] as const] : [])),
  )
  if (platforms.size === 0) return () => undefined

  const containers = grouped(elements, ({ kind, parentId }) =>
    kind === 'component' && parentId ? [parentId] : [],
  )
  const hostings = grouped(relations, (line) =>
    line.type === 'hostedOn' && (day === undefined || !hasEnded(line, day)) ? [line.sourceId] : [],
  )

  return (element) => {
    const { id, kind, aspects } = element
    if ((kind !== 'application' && kind !== 'component') || aspects?.['platform']) return undefined
    const inside = kind === 'application' ? containers.get(id)?.map((container) => container.id) : undefined
    const hosts = (inside ?? [id])
      .flatMap((each) => hostings.get(each) ?? [])
      .flatMap(({ targetId }) => platforms.get(targetId) ?? [])
    // Where a copy runs is said in the scope that defines it.
    if (hosts.length === 0 && isStandIn(element)) return undefined
    return aspectOn([...new Set(hosts)])
  }
}

function aspectOn(platforms: readonly Element[]): AspectValue {
  if (platforms.length === 0) return { status: 'none', note: '', derived: true }
  const inside = platforms.filter(({ outside }) => !outside)
  const named = inside.length > 0 ? inside : platforms
  return {
    status: inside.length > 0 ? 'managed' : 'partial',
    note: named.map(({ name }) => name).join(', '),
    derived: true,
  }
}
