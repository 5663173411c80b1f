import type { LandscapeApplication, TechnologyLandscape } from './landscape.ts'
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

type Line = Omit<LandscapeEdge, 'count'>

/** The lines between the cards; those that run alike are one line, which counts them. */
export function landscapeEdges(landscape: TechnologyLandscape, view: EdgeView): readonly LandscapeEdge[] {
  const platforms = platformList(landscape)
  const chains = new Map(platforms.map(({ node, above }) => [node.id, [node, ...above].map(({ id }) => id)]))
  const realisers = new Map(serviceList(landscape).map(({ node }) => [node.id, node.realisedBy]))
  const behind = (service: string, hosts: readonly string[]) =>
    narrowRealisers(realisers.get(service) ?? [], hosts, (id) => chains.get(id) ?? [id])

  const fromApplications = landscape.groups.flatMap(({ key, applications }) =>
    applications.flatMap((application) => {
      const from = view.folded.has(key) ? nodeKey('group', key) : nodeKey('application', application.id)
      return linesOf(application, view, behind).map((line) => ({ from, ...line }))
    }),
  )
  const fromServices = platforms.flatMap(({ node }) =>
    node.realises.map((service): Line => ({
      from: nodeKey('service', service),
      to: nodeKey('platform', node.id),
      kind: 'realises',
    })),
  )
  return counted(view.services ? [...fromApplications, ...fromServices] : fromApplications)
}

/** What an application uses and stands on. */
function linesOf(
  { uses, implied, binds, hostedOn }: LandscapeApplication,
  { services, foldHosting }: EdgeView,
  behind: (service: string, hosts: readonly string[]) => readonly string[],
): readonly Omit<Line, 'from'>[] {
  const toService = (id: string) => ({ to: nodeKey('service', id), kind: 'uses' as const })
  const toPlatform = (id: string, kind: LandscapeEdge['kind']) => ({ to: nodeKey('platform', id), kind })
  const through = (service: string) =>
    behind(service, hostedOn).map((id) => ({ ...toPlatform(id, 'leverages'), via: [service] }))

  const reached = new Set([
    ...binds,
    ...[...uses, ...implied].flatMap((service) => behind(service, hostedOn)),
  ])
  return [
    ...(services ? uses.map(toService) : uses.flatMap(through)),
    ...(services ? implied.map((id) => ({ ...toService(id), implied: true as const })) : []),
    ...binds.map((id) => toPlatform(id, 'binds')),
    ...hostedOn.filter((id) => !foldHosting || !reached.has(id)).map((id) => toPlatform(id, 'hostedOn')),
  ]
}

function counted(lines: readonly Line[]): readonly LandscapeEdge[] {
  const edges = new Map<string, LandscapeEdge>()
  for (const line of lines) {
    const key = [line.from, line.to, line.kind, line.implied].join('\0')
    const before = edges.get(key)
    const via = [...new Set([...(before?.via ?? []), ...(line.via ?? [])])]
    edges.set(key, { ...line, count: (before?.count ?? 0) + 1, ...(via.length > 0 && { via }) })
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
