import type {
  LandscapeApplication,
  PlatformNode,
  ServiceNode,
  TechnologyLandscape,
} from '#renderer/model/technology/landscape.ts'
import { nodeKey } from '#renderer/model/technology/landscapeEdges.ts'
import { applicationList, platformList, serviceList } from '#renderer/model/technology/landscapeLists.ts'
import { readOnce } from '#shared/readOnce.ts'

/** The records of a landscape by their ids. */
export interface CardRecords {
  readonly applications: ReadonlyMap<string, LandscapeApplication>
  readonly services: ReadonlyMap<string, ServiceNode>
  readonly platforms: ReadonlyMap<string, PlatformNode>
}

export const cardRecords = readOnce((landscape: TechnologyLandscape): CardRecords => ({
  applications: new Map(applicationList(landscape).map((each) => [each.id, each])),
  services: new Map(serviceList(landscape).map(({ node }) => [node.id, node])),
  platforms: new Map(platformList(landscape).map(({ node }) => [node.id, node])),
}))

/** Which kind of card a key names, and of what. */
export function cardAt(key: string): { readonly kind: string; readonly id: string } {
  const colon = key.indexOf(':')
  return { kind: key.slice(0, colon), id: key.slice(colon + 1) }
}

/** The card that shows an element. */
export function cardOf(landscape: TechnologyLandscape, id: string): string | undefined {
  const { applications, services, platforms } = cardRecords(landscape)
  if (services.has(id)) return nodeKey('service', id)
  if (platforms.has(id)) return nodeKey('platform', id)
  return applications.has(id) ? nodeKey('application', id) : undefined
}

/** Applications run on places; of any other platform they make use. */
export function isPlace(landscape: TechnologyLandscape, card: string): boolean {
  const { kind, id } = cardAt(card)
  return kind === 'platform' && cardRecords(landscape).platforms.get(id)?.archetype === 'place'
}
