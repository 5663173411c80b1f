import { relationRefusal, technologyEndsRefusal } from '#renderer/model/elements/relationRefusals.ts'
import type { Relation } from '#renderer/model/kinds/relation.ts'
import { type AgentRefusal, refused } from '#shared/agentTools/agentAnswer.ts'

import type { WriteView } from '../session/toolView.ts'
import { wrong } from '../writes/wrong.ts'

/** Why no relation of this type may join these two. One end may be of another scope. */
export function relationEndsRefusal(
  relation: Pick<Relation, 'id' | 'sourceId' | 'targetId' | 'type'>,
  { model, tree }: Pick<WriteView, 'model' | 'tree'>,
): AgentRefusal | undefined {
  const { type, sourceId, targetId } = relation
  const { elements } = model
  const ends = [sourceId, targetId]
  const unknown = ends.find((id) => !elements.has(id) && !tree.index().lookup(id))
  if (unknown !== undefined) return refused('agent.unknownId', `element ${unknown}`)
  if (!ends.some((id) => elements.has(id))) return wrong('a relation needs at least one end this scope holds')
  if (sourceId === targetId) return wrong('a relation needs two different elements')

  const said = `${sourceId} → ${targetId}`
  if (type !== 'hostedOn' && technologyEndsRefusal(relation, elements)) {
    const [source, target] = ends.map((id) => elements.get(id)?.kind ?? 'unknown')
    return wrong(`${type} does not run ${source} → ${target}`)
  }
  const refusal = relationRefusal(model, relation)
  if (!refusal) return undefined
  return refused(
    refusal,
    refusal === 'command.hostedOnContainers'
      ? `${sourceId} has components; write the row from one of them`
      : said,
  )
}
