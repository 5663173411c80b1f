import type { Principle } from '../kinds/principle.ts'
import { parentScope } from '../kinds/scopePaths.ts'
import type { ScopeSummary } from '../scopes/scopeSummary.ts'
import { type PrincipleSource, principleSources, relevantPlaces, topicsInForce, topicsOf } from './topics.ts'
import type { TreeIndex } from './treeIndex.ts'

/** The principles, topics and building blocks of the whole organisation on a day. */
export interface TreeRecords extends Pick<TreeIndex, 'principleScopes' | 'principlesAt'> {
  /** Those kept at the scope first, then those from above, then those of topics. */
  inForce(path: string): readonly PrincipleInForce[]
  readonly topics: readonly TopicRow[]
  readonly blocks: ReturnType<TreeIndex['buildingBlocks']>
  readonly evaluations: ReturnType<TreeIndex['evaluations']>
  readonly citations: ReturnType<TreeIndex['citations']>
}

interface PrincipleInForce extends PrincipleSource {
  readonly principle: Principle
}

interface TopicRow extends Pick<ScopeSummary, 'name' | 'path'> {
  /** The topic under which it is filed. */
  readonly parent?: string
  /** As they are stored, for any day. */
  readonly links: NonNullable<ScopeSummary['relevantTo']>
  /** The places of the day. */
  readonly relevantTo: readonly string[]
}

export function treeRecords(index: TreeIndex, scopes: readonly ScopeSummary[], day: string): TreeRecords {
  return {
    principleScopes: index.principleScopes,
    principlesAt: index.principlesAt,
    inForce: (path) =>
      principleSources(path, topicsInForce(path, scopes, day)).flatMap((source) =>
        index
          .principlesAt(source.scope)
          .principles.filter(({ mergedInto }) => !mergedInto)
          .map((principle) => ({ ...source, principle })),
      ),
    topics: topicRows(scopes, day),
    blocks: index.buildingBlocks(),
    evaluations: index.evaluations(),
    citations: index.citations(),
  }
}

function topicRows(scopes: readonly ScopeSummary[], day: string): readonly TopicRow[] {
  const topics = topicsOf(scopes)
  const paths = new Set(topics.map(({ path }) => path))
  return topics.map(({ path, name, relevantTo: links = [] }) => {
    const parent = parentScope(path)
    return {
      path,
      name: name || path,
      ...(parent !== undefined && paths.has(parent) && { parent }),
      links,
      relevantTo: relevantPlaces(path, scopes, day),
    }
  })
}
