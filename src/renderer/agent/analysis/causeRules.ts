import { causeEvidence } from '#renderer/model/analysis/bodySections.ts'
import { causeLabel, formatSolutionNumber } from '#renderer/model/analysis/labels.ts'
import { makeCause, makeRootCause } from '#renderer/model/analysis/rootRefusal.ts'
import type { Cause } from '#renderer/model/kinds/cause.ts'
import { solutionList } from '#renderer/model/kinds/workingModel.ts'
import type { AgentRefusal } from '#shared/agentTools/agentAnswer.ts'

import type { WriteView } from '../session/toolView.ts'
import { scopeSaid } from '../writes/scopeSaid.ts'
import { wrong } from '../writes/wrong.ts'

/** Refuses to verify a cause whose text does not say what confirmed it. */
export function unverified(
  cause: Pick<Cause, 'number' | 'root'>,
  body: string,
  { translate: t }: Pick<WriteView, 'translate'>,
): AgentRefusal | undefined {
  if (causeEvidence(body).complete) return undefined
  return wrong(
    `${causeLabel(cause)} cannot be verified yet: its body must say, under "${t('observation.tplWhy')}" and under "${t('observation.tplVerify')}", why the team thinks so and what confirmed it, with the day. Ask the person what confirmed it, write that into "body" in the same call, then mark it verified.`,
  )
}

/** The causes with one of them as a root cause, or as one no more. */
export function withRoot(
  causes: readonly Cause[],
  cause: Cause,
  root: boolean,
  { scope, model, tree }: WriteView,
): readonly Cause[] | AgentRefusal {
  const { id } = cause
  const label = causeLabel(cause)
  if (root) {
    const made = makeRootCause(causes, id, tree.index().explainedFromAbove(scope).get(id))
    if (made.ok) return made.causes
    const names = [
      ...made.causes.map((each) => `${causeLabel(each)} ${each.title}`),
      ...made.above.map(
        (each) => `${causeLabel(each.cause)} ${each.cause.title} (in ${scopeSaid(each.scope)})`,
      ),
    ]
    return wrong(
      `${label} is explained by ${names.join(', ')}. A root cause ends the chain: unlink that first (cause.unlink), or make that one the root cause instead.`,
    )
  }
  const made = makeCause(causes, id, solutionList(model))
  if (made.ok) return made.causes
  const names = made.solutions.map(({ number, title }) => `${formatSolutionNumber(number)} ${title}`)
  return wrong(
    `${label} is addressed by ${names.join(', ')}, and a solution addresses root causes only. Move it to another root cause (solution.address, then solution.unaddress), or unaddress it, first.`,
  )
}
