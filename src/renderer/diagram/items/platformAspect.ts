import type { AspectValue, Element } from '#renderer/model/elements/element.ts'
import type { StoredModel } from '#renderer/model/lists/workingModel.ts'

/** Kept by their element, so that a card is drawn again only when its answer changes. */
const derived = new WeakMap<Element, Element>()

/**
 * How elements do on the platform aspect where nobody has said so: worked out from what they run on. An element to
 * which nothing is added is the very same record.
 */
export function withDerivedAspects({ elements, relations }: StoredModel): (element: Element) => Element {
  const byId = new Map(elements.map((element) => [element.id, element]))
  if (!elements.some(({ kind }) => kind === 'platform')) return (element) => element

  const containers = new Map<string, string[]>()
  for (const { id, kind, parentId } of elements) {
    if (kind === 'component' && parentId) containers.set(parentId, [...(containers.get(parentId) ?? []), id])
  }
  const hosts = new Map<string, Element[]>()
  for (const { type, sourceId, targetId } of relations) {
    const platform = type === 'hostedOn' ? byId.get(targetId) : undefined
    if (platform?.kind === 'platform') hosts.set(sourceId, [...(hosts.get(sourceId) ?? []), platform])
  }

  return (element) => {
    const { id, kind, aspects } = element
    if ((kind !== 'application' && kind !== 'component') || aspects?.['platform']) return element
    const runs = kind === 'application' ? (containers.get(id) ?? [id]) : [id]
    const value = platformAspect([...new Set(runs.flatMap((each) => hosts.get(each) ?? []))])
    const known = derived.get(element)
    const before = known?.aspects?.['platform']
    if (known && before?.status === value.status && before.note === value.note) return known
    const next = { ...element, aspects: { ...aspects, platform: value } }
    derived.set(element, next)
    return next
  }
}

function platformAspect(platforms: readonly Element[]): AspectValue {
  if (platforms.length === 0) return { status: 'none', note: '', derived: true }
  const inside = platforms.filter(({ outside }) => !outside)
  const named = inside.length > 0 ? inside : platforms
  return {
    status: inside.length > 0 ? 'managed' : 'partial',
    note: named.map(({ name }) => name).join(', '),
    derived: true,
  }
}
