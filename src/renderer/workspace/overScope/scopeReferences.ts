import { isStandIn } from '#renderer/model/elements/standIns.ts'
import type { Principle } from '#renderer/model/kinds/principle.ts'
import { ROOT_SCOPE } from '#renderer/model/kinds/scopePaths.ts'
import {
  decisionsOf,
  evaluationsOf,
  type Model,
  observationsOf,
  principleList,
} from '#renderer/model/kinds/workingModel.ts'
import { referablesIn } from '#renderer/model/references/referables.ts'
import { principleSources } from '#renderer/model/treeIndex/topics.ts'
import type { TreeIndex } from '#renderer/model/treeIndex/treeIndex.ts'
import { drawRef } from '#renderer/records/references/drawRef.tsx'
import type { ReferenceReads } from '#renderer/records/references/referenceReads.ts'
import type { ReferencesAccess } from '#renderer/records/references/referencesContext.ts'
import type { ShellMoves } from '#renderer/shell/parts/moves.ts'
import { readOnce } from '#shared/readOnce.ts'
import type { Translate } from '#shared/words/interpolate.ts'

interface ReferencesFrom {
  /** The path of the open scope. */
  readonly scope: string
  readonly model: Model
  readonly index: TreeIndex
  /** The topics in force here today. */
  readonly topics: readonly string[]
  scopeLabel(path: string): string
  readonly go: ShellMoves['go']
  readonly t: Translate
}

/** What texts of the open scope refer to: its own records as they stand now, those of other scopes as stored. */
export function scopeReferences(from: ReferencesFrom): ReferencesAccess {
  const { model, scopeLabel, go, t } = from
  const over = { over: true }

  const reads: ReferenceReads = {
    principle: (path, id) => principleNow(from, path, id)?.principle,
    openPrinciple: (path, id) =>
      go({ scope: principleNow(from, path, id)?.scope ?? path, page: 'principles', id }, over),
    block: (id) => overlaid(from).blocks.find(({ block }) => block.id === id),
    evaluation: (blockId, path) =>
      overlaid(from).evaluations.find(
        ({ scope: at, evaluation }) => at === path && evaluation.block.id === blockId,
      )?.evaluation,
    openBlock: (id) => go({ scope: ROOT_SCOPE, page: 'blocks', id }),
    records: {
      decision: (id) => decisionsOf(model).get(id),
      observation: (id) => observationsOf(model).get(id),
      openDecision: (id) => go({ page: 'decisions', id }, over),
      openObservation: (id) => go({ page: 'observations', id }, over),
    },
  }

  return {
    referables: () => referablesFrom(from),
    draw: (fields) => drawRef(fields, reads, t, scopeLabel),
  }
}

function principlesIn({ scope, model, index }: ReferencesFrom, path: string): readonly Principle[] {
  return path === scope ? principleList(model) : index.principlesAt(path).principles
}

/** Its scope may have been moved since it was referred to. */
function principleNow(from: ReferencesFrom, path: string, id: string) {
  for (const scope of [path, from.scope, ...from.index.principleScopes()]) {
    const principle = principlesIn(from, scope).find((each) => each.id === id)
    if (principle) return { scope, principle }
  }
  return undefined
}

const referablesFrom = readOnce((from: ReferencesFrom) =>
  referablesIn({
    ...from,
    ...overlaid(from),
    principles: principleSources(from.scope, from.topics).flatMap(({ scope }) =>
      principlesIn(from, scope).map((principle) => ({ scope, principle })),
    ),
  }),
)

/** The building blocks of all scopes and how these weighed them, with the open scope as it stands now. */
const overlaid = readOnce(({ scope, model, index }: ReferencesFrom) => {
  const isElsewhere = (each: { readonly scope: string }) => each.scope !== scope
  const own = [...model.elements.values()].filter(
    (element) => element.kind === 'buildingBlock' && !isStandIn(element),
  )
  return {
    blocks: [...index.buildingBlocks().filter(isElsewhere), ...own.map((block) => ({ scope, block }))],
    evaluations: [
      ...index.evaluations().filter(isElsewhere),
      ...Array.from(evaluationsOf(model).values(), (evaluation) => ({ scope, evaluation })),
    ],
  }
})
