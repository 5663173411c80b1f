import type { RelevantLink } from '#renderer/model/scopes/relevantTo.ts'
import { isScopeBelow, isWithinScope } from '#renderer/model/scopes/scopePaths.ts'
import type { ScopeSummary } from '#renderer/model/scopes/scopeSummary.ts'

export function linkHolds({ from, until }: RelevantLink, day: string): boolean {
  return (from === undefined || from <= day) && (until === undefined || day <= until)
}

/** The topics that matter to a scope on a day; of those inside one another only the outermost. */
export function topicRowsAt(
  path: string,
  scopes: readonly ScopeSummary[],
  day: string,
): readonly ScopeSummary[] {
  const topics = topicsOf(scopes).filter((topic) => relevantPlaces(topic.path, scopes, day).has(path))
  return topics.filter((topic) => !topics.some((outer) => isScopeBelow(topic.path, outer.path)))
}

/** What says that it is a topic, and all below it. */
function topicsOf(scopes: readonly ScopeSummary[]): readonly ScopeSummary[] {
  const saying = scopes.filter(({ kind }) => kind === 'topic')
  return scopes.filter(({ path }) => saying.some((topic) => isWithinScope(path, topic.path)))
}

/** A topic inside another matters wherever that one does. */
function relevantPlaces(topic: string, scopes: readonly ScopeSummary[], day: string): ReadonlySet<string> {
  const links = topicsOf(scopes)
    .filter(({ path }) => isWithinScope(topic, path))
    .flatMap(({ relevantTo = [] }) => relevantTo)
  return new Set(links.filter((link) => linkHolds(link, day)).map(({ path }) => path))
}
