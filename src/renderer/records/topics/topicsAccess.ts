import { formatPrincipleNumber } from '#renderer/model/principles/aspects.ts'
import { isStanding } from '#renderer/model/principles/principleRefusal.ts'
import type { ListedScopes } from '#renderer/model/repositories/readScopes.ts'
import { flattenScopes } from '#renderer/model/treeIndex/scopeTree.ts'
import {
  choosableScopes,
  topicRowsAt,
  TOPICS_PLACE,
  topicsRelevantAt,
} from '#renderer/model/treeIndex/topics.ts'
import type { TreeIndex } from '#renderer/model/treeIndex/treeIndex.ts'
import { treeRecords } from '#renderer/model/treeIndex/treeRecords.ts'

import { type TopicChangesGiven, topicChanges } from './topicChanges.ts'

export interface TopicsGiven extends TopicChangesGiven {
  readonly tree: ListedScopes
  readonly index: TreeIndex
}

export type TopicsAccess = ReturnType<typeof topicsAccess>

/** A topic, named by the path of its scope. */
export type Topic = TopicsAccess['list'][number]

/** The topics of the whole organisation, and all that is changed of them. */
export function topicsAccess(given: TopicsGiven) {
  const { tree, index, today, writable, nameOfScope } = given
  const listed = flattenScopes(tree)
  const descriptions = new Map(listed.map(({ path, description }) => [path, description]))
  const list = treeRecords(index, listed, today).topics.map((topic) => ({
    ...topic,
    name: topic.name.trim() || topic.path,
    description: descriptions.get(topic.path) ?? '',
  }))
  const byPath = new Map(list.map((topic) => [topic.path, topic]))
  const get = (path: string) => byPath.get(path)
  const named = (paths: readonly string[]) => paths.flatMap((path) => get(path) ?? [])

  const keeps = (path: string) => ({
    principles: index.principlesAt(path).principles.length,
    blocks: index.buildingBlocks().filter(({ scope }) => scope === path).length,
    subtopics: list.filter(({ parent }) => parent === path).length,
  })

  return {
    today,
    nameOfScope,
    /** By path. */
    list,
    get,
    /** Those relevant to exactly this scope today. */
    relevantAt: (path: string) => named(topicsRelevantAt(path, listed, today)),
    /** Of those that lie inside one another only the outermost. */
    outermostAt: (path: string) => named(topicRowsAt(path, listed, today)),
    mayWrite: writable,
    mayCreate: writable(TOPICS_PLACE),
    keeps,
    principlesOf: (path: string) =>
      index
        .principlesAt(path)
        .principles.filter(isStanding)
        .map(({ id, number, title }) => ({ id, label: `${formatPrincipleNumber(number)} ${title}` })),
    /** The scopes to which a topic can be relevant. */
    places: choosableScopes(listed, nameOfScope),
    ...topicChanges(given, get),
  }
}
