import { isFlow } from '#renderer/model/elements/landings.ts'
import { livenessOf, phaseAt } from '#renderer/model/elements/liveness.ts'
import { transitionsForElement } from '#renderer/model/plans/planElements.ts'
import type { Translate } from '#shared/words/interpolate.ts'

import type { ElementInspectorProps } from './inspectorArguments.ts'

/** What is first worth knowing of an element, in one line. Its lines are those of the day. */
export function elementFacts(
  { element, model, plans }: Pick<ElementInspectorProps, 'element' | 'model' | 'plans'>,
  day: string,
  t: Translate,
): string {
  const { id, certainty } = element
  const { thereOn } = livenessOf(model)
  const lines = model.relations.filter(
    (line) => isFlow(line) && (line.sourceId === id || line.targetId === id) && thereOn(line, day),
  ).length
  const touching = transitionsForElement(plans?.list ?? [], id).length
  return [
    t(`lifecycle.${phaseAt(element, day)}`),
    certainty && t(`certainty.${certainty}`),
    lines > 0 && t(lines === 1 ? 'inspector.linesOne' : 'inspector.linesOther', { count: lines }),
    touching > 0 && t(touching === 1 ? 'inspector.plansOne' : 'inspector.plansOther', { count: touching }),
  ]
    .filter(Boolean)
    .join(' · ')
}
