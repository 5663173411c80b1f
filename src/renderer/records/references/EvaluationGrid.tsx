/*
 * Turns an evaluation into columns for LevelTable: the ranked solutions with their levels and
 * overall fit, then a last column with the levels needed.
 */
import { useStrings } from '#renderer/kit/language/useStrings.ts'
import { type Fit, needsOf, percent, ranking } from '#renderer/model/evaluations/blockFit.ts'
import type { Element } from '#renderer/model/kinds/element.ts'
import type { Evaluation } from '#renderer/model/kinds/evaluation.ts'
import type { Translate } from '#shared/words/interpolate.ts'

import { type LevelColumn, LevelTable } from './LevelTable.tsx'

/** How well the weighed solutions cover what a scope needs of a building block, the best first. */
export function EvaluationGrid({ block, evaluation }: { block: Element; evaluation: Evaluation }) {
  const { t } = useStrings()
  const needs = needsOf(block, evaluation.contexts)
  const coverage = new Map(Object.entries(evaluation.coverage))
  const options = ranking(block, evaluation).map(({ sbb: { id, name }, fit }): LevelColumn => {
    const cells = new Map(Object.entries(coverage.get(id) ?? {}))
    return {
      id,
      name,
      // A capability that the evaluation doesn't mention counts as level 0, as does a solution
      // without any coverage entry.
      levelOf: (capability) => cells.get(capability)?.level ?? 0,
      sum: `${fitWord(fit, t)}${id === evaluation.chosen ? ' ✓' : ''}`,
    }
  })
  const needed: LevelColumn = {
    id: '',
    name: t('blocks.neededHere'),
    levelOf: (capability) => needs.get(capability) ?? 0,
  }
  // Where the contexts need nothing in particular, the block's full list of capabilities is shown
  // instead of an empty table.
  return (
    <LevelTable
      label={t('blocks.evaluationGrid')}
      capabilities={(block.capabilities ?? []).filter(({ id }) => needs.size === 0 || needs.has(id))}
      columns={[...options, needed]}
    />
  )
}

function fitWord({ fit, failsMust }: Fit, t: Translate): string {
  // Comes before the percentage, so a solution that fails a must shows no figure, however well it
  // fits otherwise.
  if (failsMust.length > 0) return t('blocks.failsMust')
  // Compares with undefined, so a fit of 0 is still given as a percentage and not as a dash.
  return fit === undefined ? '—' : t('blocks.percent', { value: percent(fit) })
}
