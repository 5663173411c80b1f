/*
 * Keeps each evaluation in a file of its own, named for the block that it weighs. Reading works
 * the id out from the block and compares it with the file's name; writing goes the other way, from
 * the ids to the paths. Options are settled before the choice is checked against them.
 */
import { evaluationId } from '#renderer/model/evaluations/evaluationId.ts'
import { BLOCK_LEVELS } from '#renderer/model/kinds/buildingBlock.ts'
import type { BlockReference, CoverageCell, Evaluation } from '#renderer/model/kinds/evaluation.ts'
import { ROOT_SCOPE } from '#renderer/model/kinds/scopePaths.ts'
import { stableJson } from '#shared/files/stableJson.ts'
import { byId } from '#shared/order.ts'

import { fileNamesOf, isNamedFor } from '../fileNameOf.ts'
import { jsonIn } from '../jsonIn.ts'
import { EVALUATIONS_FOLDER, isEvaluationPath, jsonFileName } from '../layout.ts'
import type { RecordForm } from '../records/recordForm.ts'
import { filledText, listOf, oneOf, or, recordsBy, rowOf, saidText, text } from './readers.ts'

/**
 * No field is required: an unknown level such as 9 becomes 0, and so does a missing one.
 */
const cellOf = rowOf<CoverageCell>({ level: or(oneOf(BLOCK_LEVELS), 0), how: saidText }, [])

const evaluationRow = rowOf<Evaluation>(
  {
    id: filledText,
    block: rowOf<BlockReference>({ scope: or(text, ROOT_SCOPE), id: filledText }, ['id']),
    contexts: or(listOf(text), []),
    // Always gives a list, because a Set made from undefined is empty; read relies on that when it
    // looks for the chosen option. ['a', 'a'] becomes ['a'].
    options: (value) => [...new Set(listOf(text)(value))],
    coverage: or(recordsBy(recordsBy(cellOf)), {}),
    chosen: text,
    decidedBy: filledText,
  },
  ['block'],
)

export const EVALUATION_FORM: RecordForm<Evaluation> = {
  holds: isEvaluationPath,
  read(file, path) {
    const evaluation = evaluationRow(jsonIn(file))
    // The id follows from the block, so one written in the file is overruled. A copy under another
    // block's name is not read, which keeps two files from giving the same evaluation.
    const id = evaluation && evaluationId(evaluation.block)
    if (!id || !isNamedFor(jsonFileName(path), id)) return undefined

    // The choice is taken out first and put back only if it is among the options: with options
    // ['a'], a chosen 'b' disappears and the rest stays.
    const { chosen, ...rest } = evaluation
    return { ...rest, id, ...(chosen !== undefined && rest.options.includes(chosen) && { chosen }) }
  },
  write: stableJson,
  // The paths stand in the order of the evaluations given, one for each.
  paths(evaluations) {
    const names = fileNamesOf(evaluations.map(({ id }) => id))
    return evaluations.map(({ id }) => `${EVALUATIONS_FOLDER}/${names.get(id)}.json`)
  },
  order: (one, other) => byId(one.id, other.id),
}
