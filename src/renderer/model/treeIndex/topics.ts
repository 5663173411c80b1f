import { byId, byName } from '#shared/order.ts'

import type { Finding } from '../checks/finding.ts'
import { ancestorScopes, isScopeBelow, isWithinScope, scopeSegments } from '../kinds/scopePaths.ts'
import { linkHolds } from '../scopes/relevantTo.ts'
import type { ScopeSummary } from '../scopes/scopeSummary.ts'
import type { ReadsAt } from './principleFindings.ts'

/** The one scope under which topics are filed; it is no topic itself. */
export const TOPICS_PLACE = 'topics'

type Scopes = readonly Pick<ScopeSummary, 'kind' | 'path' | 'relevantTo'>[]

/** What says that it is a topic, and all below it. */
export function topicsOf<Scope extends Scopes[number]>(scopes: readonly Scope[]): readonly Scope[] {
  const saying = scopes.filter(({ kind, path }) => kind === 'topic' && path !== TOPICS_PLACE)
  return scopes
    .filter(({ path }) => saying.some((topic) => isWithinScope(path, topic.path)))
    .toSorted((one, other) => byName(one.path, other.path))
}

export function isTopic(path: string, scopes: Scopes): boolean {
  return topicsOf(scopes).some((topic) => topic.path === path)
}

/** The scopes to which a topic is relevant; one inside another is so wherever that one is. */
export function relevantPlaces(topic: string, scopes: Scopes, day: string): readonly string[] {
  return placesOf(topic, topicsOf(scopes), day)
}

function placesOf(topic: string, topics: Scopes, day: string): readonly string[] {
  const links = topics
    .filter(({ path }) => isWithinScope(topic, path))
    .flatMap(({ relevantTo = [] }) => relevantTo)
  return [...new Set(links.filter((link) => linkHolds(link, day)).map(({ path }) => path))].toSorted(byId)
}

/** The topics that are relevant to the scope itself. */
export function topicsRelevantAt(path: string, scopes: Scopes, day: string): readonly string[] {
  return topicsRelevantTo([path], scopes, day)
}

/** The topics that are relevant to the scope or to one above it. */
export function topicsInForce(path: string, scopes: Scopes, day: string): readonly string[] {
  return topicsRelevantTo([path, ...ancestorScopes(path)], scopes, day)
}

function topicsRelevantTo(paths: readonly string[], scopes: Scopes, day: string): readonly string[] {
  const topics = topicsOf(scopes)
  return topics
    .map(({ path }) => path)
    .filter((topic) => placesOf(topic, topics, day).some((place) => paths.includes(place)))
}

/** Of the topics relevant to a scope that lie inside one another only the outermost. */
export function topicRowsAt(path: string, scopes: Scopes, day: string): readonly string[] {
  const topics = topicsRelevantAt(path, scopes, day)
  return topics.filter((topic) => !topics.some((outer) => isScopeBelow(topic, outer)))
}

/** Where a new topic is filed when somebody asks for this place. */
export function topicFiledUnder(scopes: Scopes, parent: string): string {
  return isWithinScope(parent, TOPICS_PLACE) || isTopic(parent, scopes) ? parent : TOPICS_PLACE
}

export interface PrincipleSource {
  readonly scope: string
  readonly via: 'above' | 'here' | 'topic'
}

/** The places whose principles hold at a scope, given the topics in force there. */
export function principleSources(path: string, topics: readonly string[]): readonly PrincipleSource[] {
  const above = ancestorScopes(path)
  return [
    { scope: path, via: 'here' },
    ...above.map((scope) => ({ scope, via: 'above' }) as const),
    ...topics
      .filter((topic) => topic !== path && !above.includes(topic))
      .map((scope) => ({ scope, via: 'topic' }) as const),
  ]
}

/** Whether a scope goes by the principles that another one keeps, on a day. */
export function principleReadsAt(scopes: Scopes, day: string): ReadsAt {
  const known = new Map<string, ReadonlySet<string>>()
  return (scope, keeper) => {
    const sources =
      known.get(scope) ??
      new Set(principleSources(scope, topicsInForce(scope, scopes, day)).map((source) => source.scope))
    known.set(scope, sources)
    return sources.has(keeper)
  }
}

/** The scopes that a topic is said to be relevant to, and that are gone. */
export function topicFindings(scopes: Scopes): readonly Finding[] {
  const paths = new Set(scopes.map(({ path }) => path))
  return scopes.flatMap(({ path: scope, relevantTo = [] }) => {
    const gone = new Set(relevantTo.map(({ path }) => path).filter((path) => !paths.has(path)))
    return Array.from(gone, (path) => ({
      key: 'check.relevantGone' as const,
      scope,
      id: path,
      name: path,
      fields: [path],
    }))
  })
}

export interface ScopeChoice {
  readonly path: string
  readonly name: string
  readonly depth: number
  readonly topic?: true
}

/** The scopes from which a person chooses; topics are offered first, where they are wanted. */
export function choosableScopes(
  scopes: Scopes,
  nameOf: (path: string) => string,
  { withTopics = false }: { readonly withTopics?: boolean } = {},
): readonly ScopeChoice[] {
  const topics = topicsOf(scopes).map(({ path }) => path)
  const others = scopes
    .map(({ path }) => path)
    .filter((path) => path !== TOPICS_PLACE && !topics.includes(path))
  const depthOf = (path: string) => scopeSegments(path).length
  const underPlace = depthOf(TOPICS_PLACE) + 1
  return [
    ...(withTopics ? topics : []).map((path) => ({
      path,
      name: nameOf(path),
      depth: Math.max(0, depthOf(path) - underPlace),
      topic: true as const,
    })),
    ...others.map((path) => ({ path, name: nameOf(path), depth: depthOf(path) })),
  ]
}
