import { isStandIn } from '#renderer/model/elements/standIns.ts'
import type { Decision } from '#renderer/model/kinds/decision.ts'
import { scopePathLabel } from '#renderer/model/kinds/scopePaths.ts'
import { decisionsOf, evaluationsOf, type Model, observationsOf } from '#renderer/model/kinds/workingModel.ts'
import { referablesIn } from '#renderer/model/references/referables.ts'
import type { TreeIndex } from '#renderer/model/treeIndex/treeIndex.ts'
import { blockPlace } from '#renderer/records/buildingBlocks/blockPlace.ts'
import type { PrinciplesAccess } from '#renderer/records/principles/principlesAccess.ts'
import { drawRef } from '#renderer/records/references/drawRef.tsx'
import type { ReferenceReads, StoodAt } from '#renderer/records/references/referenceReads.ts'
import type { ReferencesAccess } from '#renderer/records/references/referencesContext.ts'
import type { ShellMoves } from '#renderer/shell/parts/moves.ts'
import { readOnce } from '#shared/readOnce.ts'
import type { Translate } from '#shared/words/interpolate.ts'

interface ReferencesFrom {
  /** The path of the open scope. */
  readonly scope: string
  readonly model: Model
  /** Those of the scopes above hold here too, and are read here. */
  readonly decisionsAbove: readonly Decision[]
  readonly index: TreeIndex
  readonly principles: Pick<PrinciplesAccess, 'find' | 'inForce'>
  nameOfScope(path: string): string
  readonly go: ShellMoves['go']
  readonly stoodAt?: StoodAt
  readonly t: Translate
}

/** What texts of the open scope refer to: its own records as they stand now, those of other scopes as stored. */
export function scopeReferences(from: ReferencesFrom): ReferencesAccess {
  const { model, nameOfScope, go, t } = from
  const over = { over: true }

  const reads: ReferenceReads = {
    principle: (path, id) => principleNow(from, path, id)?.principle,
    openPrinciple: (path, id) =>
      go({ scope: principleNow(from, path, id)?.scope ?? path, page: 'principles', id }, over),
    block: (id) => overlaid(from).blocks.find(({ block }) => block.id === id),
    evaluation(blockId, path) {
      const now = scopeNow(from, path)
      return overlaid(from).evaluations.find(
        ({ scope: at, evaluation }) => at === now && evaluation.block.id === blockId,
      )
    },
    openBlock: (id, path) => go(blockPlace(id, path)),
    stoodAt: from.stoodAt,
    records: {
      decision: (id) => decisionsOf(model).get(id) ?? from.decisionsAbove.find((above) => above.id === id),
      observation: (id) => observationsOf(model).get(id),
      openDecision: (id) => go({ page: 'decisions', id }, over),
      openObservation: (id) => go({ page: 'observations', id }, over),
    },
  }

  return {
    referables: () => referablesFrom(from),
    draw: (fields) => drawRef(fields, reads, t, nameOfScope),
  }
}

/** Its scope may have been moved since it was referred to. */
function principleNow({ scope, index, principles }: ReferencesFrom, path: string, id: string) {
  for (const at of [path, scope, ...index.principleScopes()]) {
    const found = principles.find({ scope: at, id })
    if (found) return found
  }
  return undefined
}

/** The open scope may have been moved since a text in it named it. */
function scopeNow({ scope, index }: ReferencesFrom, path: string): string {
  const isMoved = !index.scopes().includes(path) && scopePathLabel(path) === scopePathLabel(scope)
  return isMoved ? scope : path
}

const referablesFrom = readOnce((from: ReferencesFrom) =>
  referablesIn({
    ...from,
    ...overlaid(from),
    principles: from.principles.inForce(),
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
