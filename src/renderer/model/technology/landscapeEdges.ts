import type { TechnologyLandscape } from './landscape.ts'
import { platformList, serviceList } from './landscapeLists.ts'
import { narrowRealisers } from './leverage.ts'

type CardKind = 'application' | 'service' | 'platform' | 'group'

export interface LandscapeEdge {
  /** The keys of the cards between which it runs. */
  readonly from: string
  readonly to: string
  readonly kind: 'binds' | 'hostedOn' | 'leverages' | 'realises' | 'uses'
  readonly count: number
  /** The services through which a platform is reached. */
  readonly via?: readonly string[]
  readonly implied?: true
}

export interface EdgeView {
  /** Services are drawn as cards of their own. */
  readonly services: boolean
  /** Leaves out that an application runs on what it reaches anyway. */
  readonly foldHosting: boolean
  /** The keys of the groups that are drawn as one card. */
  readonly folded: ReadonlySet<string>
}

/** What a card of the landscape is named by. */
export function nodeKey(kind: CardKind, id: string): string {
  return `${kind}:${id}`
}

/** The lines between the cards; those that run alike are one line, which counts them. */
export function landscapeEdges(
  landscape: TechnologyLandscape,
  { services, foldHosting, folded }: EdgeView,
): LandscapeEdge[] {
  const platforms = platformList(landscape)
  const chains = new Map(platforms.map(({ node, above }) => [node.id, [node, ...above].map(({ id }) => id)]))
  const realisers = new Map(serviceList(landscape).map(({ node }) => [node.id, node.realisedBy]))
  const behind = (service: string, hosts: readonly string[]) =>
    narrowRealisers(realisers.get(service) ?? [], hosts, (id) => chains.get(id) ?? [id])

  const edges = new Map<string, LandscapeEdge>()
  function draw(edge: Omit<LandscapeEdge, 'count'>): void {
    const key = [edge.from, edge.to, edge.kind, edge.implied].join('\0')
    const before = edges.get(key)
    const via = [...new Set([...(before?.via ?? []), ...(edge.via ?? [])])]
    edges.set(key, { ...edge, count: (before?.count ?? 0) + 1, ...(via.length > 0 && { via }) })
  }

  for (const { key, applications } of landscape.groups) {
    for (const { id, uses, implied, binds, hostedOn } of applications) {
      const from = folded.has(key) ? nodeKey('group', key) : nodeKey('application', id)
      for (const service of uses) {
        if (services) draw({ from, to: nodeKey('service', service), kind: 'uses' })
        else {
          for (const platform of behind(service, hostedOn)) {
            draw({ from, to: nodeKey('platform', platform), kind: 'leverages', via: [service] })
          }
        }
      }
      for (const service of services ? implied : []) {
        draw({ from, to: nodeKey('service', service), kind: 'uses', implied: true })
      }
      for (const platform of binds) draw({ from, to: nodeKey('platform', platform), kind: 'binds' })

      const reached = [...binds, ...[...uses, ...implied].flatMap((service) => behind(service, hostedOn))]
      for (const platform of hostedOn) {
        if (foldHosting && reached.includes(platform)) continue
        draw({ from, to: nodeKey('platform', platform), kind: 'hostedOn' })
      }
    }
  }
  for (const { node } of services ? platforms : []) {
    for (const service of node.realises) {
      draw({ from: nodeKey('service', service), to: nodeKey('platform', node.id), kind: 'realises' })
    }
  }
  return [...edges.values()]
}

/** The cards that light up with a chosen one. */
export function touchedBy(landscape: TechnologyLandscape, key: string, view: EdgeView): ReadonlySet<string> {
  const edges = landscapeEdges(landscape, view)
  const besides = (card: string) =>
    edges.flatMap(({ from, to }) => (from === card ? [to] : to === card ? [from] : []))
  const isPlatform = (card: string) => card.startsWith(nodeKey('platform', ''))

  const near = [key, ...besides(key)]
  if (key.startsWith(nodeKey('service', ''))) return new Set(near)
  // From an application on to the platforms, and from a platform back to the applications.
  const further = near
    .filter((card) => card.startsWith(nodeKey('service', '')))
    .flatMap(besides)
    .filter((card) => isPlatform(card) !== isPlatform(key))
  return new Set([...near, ...further])
}
