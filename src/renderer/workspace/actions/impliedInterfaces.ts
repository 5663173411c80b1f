import { type Command, transaction } from '#renderer/model/commands/command.ts'
import type { Model } from '#renderer/model/lists/workingModel.ts'
import { isContainerLine, isFlow } from '#renderer/model/relations/landings.ts'
import type { Relation } from '#renderer/model/relations/relation.ts'

/** An interface between two applications that nobody wrote down, and that lines between their containers show. */
export interface ImpliedInterface {
  readonly sourceId: string
  readonly targetId: string
  readonly isBidirectional: boolean
  /** The lines that show it. */
  readonly relations: readonly Relation[]
}

type Records = Pick<Model, 'elements' | 'order' | 'relations'>

export function impliedInterfaces({ elements, relations, order }: Records): readonly ImpliedInterface[] {
  const applicationOf = (id: string) => {
    const element = elements.get(id)
    return (element?.kind === 'component' && element.parentId) || id
  }
  const flows = order.relations.map((id) => relations.get(id)!).filter(isFlow)
  const written = new Set(
    flows
      .filter((line) => !isContainerLine(line, elements))
      .map(({ sourceId, targetId }) => pairOf(sourceId, targetId)),
  )
  const found = new Map<string, ImpliedInterface>()
  for (const line of flows) {
    const sourceId = applicationOf(line.sourceId)
    const targetId = applicationOf(line.targetId)
    const pair = pairOf(sourceId, targetId)
    const isShowing = isContainerLine(line, elements) && line.refines === undefined && sourceId !== targetId
    if (!isShowing || written.has(pair)) continue

    const before = found.get(pair)
    const runsBack = before !== undefined && before.sourceId !== sourceId
    found.set(pair, {
      ...(before ?? { sourceId, targetId }),
      isBidirectional: (before?.isBidirectional ?? false) || runsBack || line.isBidirectional === true,
      relations: [...(before?.relations ?? []), line],
    })
  }
  return [...found.values()]
}

/** Writes the interface down, with its lines as refinements of it. */
export function acceptImplied(
  { sourceId, targetId, isBidirectional, relations }: ImpliedInterface,
  id: string,
  { elements }: Records,
): Command {
  const nameOf = (end: string) => elements.get(end)?.name ?? end
  const label = relations.find((line) => line.label)?.label ?? `${nameOf(sourceId)} → ${nameOf(targetId)}`
  const relation: Relation = {
    id,
    type: 'flow',
    sourceId,
    targetId,
    label,
    ...(isBidirectional && { isBidirectional }),
  }
  // A line can only refine one that is there.
  return transaction([
    { type: 'relation.create', relation },
    ...relations.map((line) => ({ type: 'relation.update', id: line.id, patch: { refines: id } })),
  ])
}

const pairOf = (one: string, other: string) => JSON.stringify([one, other].toSorted())
