import type { AspectValue, Element } from '../elements/element.ts'
import type { StoredModel } from '../lists/workingModel.ts'

type Landscape = Pick<StoredModel, 'elements' | 'relations'>

/** Kept by their element, so that a card is drawn again only when its answer changes. */
const derived = new WeakMap<Element, Element>()

/**
 * How elements do on the platform aspect where nobody has said so: worked out from what they run on. An element to
 * which nothing is added is the very same record.
 */
export function withDerivedAspects(model: Landscape): (element: Element) => Element {
  const aspectOf = platformAspects(model)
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

export function derivedPlatformAspect(element: Element, model: Landscape): AspectValue | undefined {
  return platformAspects(model)(element)
}

/** Reads the model once for all its elements, since boards ask for every card. */
function platformAspects({ elements, relations }: Landscape): (element: Element) => AspectValue | undefined {
  const platforms = new Map(
    elements.flatMap((element) => (element.kind === 'platform' ? [[element.id, element] as const] : [])),
  )
  if (platforms.size === 0) return () => undefined

  const containers = new Map<string, string[]>()
  for (const { id, kind, parentId } of elements) {
    if (kind === 'component' && parentId) containers.set(parentId, [...(containers.get(parentId) ?? []), id])
  }
  const hosts = new Map<string, Element[]>()
  for (const { type, sourceId, targetId } of relations) {
    const platform = type === 'hostedOn' ? platforms.get(targetId) : undefined
    if (platform) hosts.set(sourceId, [...(hosts.get(sourceId) ?? []), platform])
  }

  return ({ id, kind, aspects }) => {
    if ((kind !== 'application' && kind !== 'component') || aspects?.['platform']) return undefined
    const runs = kind === 'application' ? (containers.get(id) ?? [id]) : [id]
    return aspectOn([...new Set(runs.flatMap((each) => hosts.get(each) ?? []))])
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
