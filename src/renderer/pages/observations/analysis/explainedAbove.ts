import { grouped } from '#renderer/model/lists/grouped.ts'
import { explanationsIn, type IndexedAnalysis } from '#renderer/model/repositories/analysisIndex.ts'
import type { TreeIndex } from '#renderer/model/treeIndex/treeIndex.ts'

import type { ExplainedAbove } from './openEnds.ts'

/** By scope, what causes above it explain there. Those of the open scope count as they stand now. */
export function explainedAboveIn(
  index: Pick<TreeIndex, 'explainedFromAbove'>,
  own: IndexedAnalysis,
): ExplainedAbove {
  const read = new Map<string, ReturnType<ExplainedAbove>>()
  return (scope) => {
    const held = read.get(scope)
    if (held) return held

    const stored = [...index.explainedFromAbove(scope)].flatMap(([id, causes]) =>
      causes.filter((each) => each.scope !== own.scope).map((explained) => ({ id, explained })),
    )
    const live = explanationsIn(own).filter(({ at }) => at === scope)
    const byRecord = grouped([...live, ...stored], ({ id }) => [id])
    const above = new Map(
      Array.from(byRecord, ([id, links]) => [id, links.map(({ explained }) => explained)] as const),
    )
    read.set(scope, above)
    return above
  }
}
