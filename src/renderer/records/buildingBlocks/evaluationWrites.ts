import { plainCommands } from '#renderer/model/commands/plainFamily.ts'
import { replacement } from '#renderer/model/commands/recordChanges.ts'
import { blockDecision, supportsCopied } from '#renderer/model/evaluations/blockDecision.ts'
import { startedEvaluation } from '#renderer/model/evaluations/evaluationCommands.ts'
import type { Evaluation } from '#renderer/model/kinds/evaluation.ts'

import { type BlockWriteGiven, landIn } from './blockWrites.ts'
import type { Meanwhile } from './writtenMeanwhile.ts'

/** A change to an evaluation as it stands when the change lands. */
export type EvaluationChange = (evaluation: Evaluation) => Evaluation

const evaluations = plainCommands('evaluations')

/** How scopes compare the options of building blocks. Each answer says whether the change stands. */
export function evaluationWrites(given: BlockWriteGiven) {
  const { index, makeId, nameOfScope, t, today } = given
  const keptBlock = (id: string) => index.buildingBlocks().findLast(({ block }) => block.id === id)
  const evaluationAt = (path: string, id: string) =>
    index.evaluations().find(({ scope, evaluation }) => scope === path && evaluation.block.id === id)
      ?.evaluation

  return {
    async evaluate(
      id: string,
      path: string,
      contexts: readonly string[],
      copyFrom?: string,
    ): Promise<boolean> {
      const kept = keptBlock(id)
      if (!kept) return landIn(given, undefined, () => undefined)
      const copied = copyFrom === undefined ? undefined : evaluationAt(copyFrom, id)
      const started = startedEvaluation({ scope: kept.scope, id }, contexts, copied)
      return landIn(given, path, () => [evaluations.add(started)])
    },

    updateEvaluation: (
      path: string,
      id: string,
      change: EvaluationChange,
      meanwhile?: Meanwhile<Evaluation>,
    ): Promise<boolean> =>
      landIn(given, path, ({ model }) => {
        const held = model.evaluations?.find((evaluation) => evaluation.id === id)
        if (!held) return undefined
        const met = meanwhile?.(held)
        if (met !== undefined) return met
        const patch = replacement(held, change(held))
        return Object.keys(patch).length > 0 ? [evaluations.update(id, patch)] : []
      }),

    removeEvaluation: (path: string, id: string): Promise<boolean> =>
      landIn(given, path, () => [evaluations.remove(id)]),

    /** Drafts the decision for an option, from the ratings as they stand now; answers its id once it is there. */
    async propose(path: string, evaluation: string, option: string): Promise<string | undefined> {
      const id = makeId('adr')
      const landed = await landIn(given, path, ({ model, revision }) => {
        const held = model.evaluations?.find((each) => each.id === evaluation)
        const kept = held && keptBlock(held.block.id)
        if (!held?.options.includes(option) || !kept) return undefined
        const { block } = kept
        const decision = blockDecision({
          block,
          evaluation: held,
          option,
          id,
          date: today,
          t,
          scope: {
            path,
            name: nameOfScope(path),
            decisions: model.decisions ?? [],
            keepsBlock: model.elements.some((element) => element.id === block.id),
            revision,
          },
        })
        return [
          plainCommands('decisions').add(decision),
          ...supportsCopied(index.citations(), held.block, id, makeId, today),
        ]
      })
      return landed ? id : undefined
    },
  }
}
