import { isBlockLevel } from '../buildingBlocks/blockFields.ts'
import type { Command, RefusalKey } from '../commands/command.ts'
import { plainCommands, plainFamily } from '../commands/plainFamily.ts'
import type { Decision } from '../kinds/decision.ts'
import type { BlockReference, Evaluation } from '../kinds/evaluation.ts'
import { isPlainRecord, isText, isTextList } from '../lists/plainData.ts'
import { evaluationId } from './evaluationId.ts'

/** Why an evaluation cannot be kept as written. */
function evaluationRefusal(evaluation: Evaluation): RefusalKey | undefined {
  const { id, block, contexts, options, coverage, chosen } = evaluation
  const holds =
    isBlockReference(block) &&
    id === evaluationId(block) &&
    isTextList(contexts) &&
    isTextList(options) &&
    new Set(options).size === options.length &&
    isCoverage(coverage) &&
    (chosen === undefined || options.includes(chosen))
  return holds ? undefined : 'command.badEvaluation'
}

function isBlockReference(value: unknown): value is BlockReference {
  return isPlainRecord(value) && isText(value.scope) && isText(value.id) && value.id !== ''
}

function isCoverage(value: unknown): boolean {
  const rowsOf = (record: unknown) => (isPlainRecord(record) ? Object.values(record) : [undefined])
  return rowsOf(value).every((cells) =>
    rowsOf(cells).every((cell) => isPlainRecord(cell) && isBlockLevel(cell.level)),
  )
}

export const EVALUATION_COMMANDS = plainFamily('evaluations', {
  fields: { block: true, contexts: true, options: true, coverage: true, chosen: true, decidedBy: true },
  refuses: ({ next }) => evaluationRefusal(next),
})

/** Begins with what a copied one weighed and found. */
export function startedEvaluation(
  block: BlockReference,
  contexts: readonly string[],
  copied?: Evaluation,
): Evaluation {
  const { options = [], coverage = {} } = copied ?? {}
  return {
    id: evaluationId(block),
    block: { scope: block.scope, id: block.id },
    contexts,
    options,
    coverage,
  }
}

/** What the decisions that became accepted choose, for the step that accepts them. */
export function choicesAccepted(
  evaluations: ReadonlyMap<string, Evaluation>,
  before: readonly Decision[],
  after: readonly Decision[],
): Command[] {
  const accepted = new Set(before.filter(({ status }) => status === 'accepted').map(({ id }) => id))
  return after.flatMap(({ id, status, chooses }) => {
    if (!chooses || status !== 'accepted' || accepted.has(id)) return []
    const { evaluation, option } = chooses
    const held = evaluations.get(evaluation)
    if (!held?.options.includes(option)) return []
    if (held.chosen === option && held.decidedBy === id) return []
    return [plainCommands('evaluations').update(evaluation, { chosen: option, decidedBy: id })]
  })
}
