import { type Command, transaction } from '#renderer/model/commands/command.ts'
import { formatAdrNumber, newAdr, nextAdrNumber } from '#renderer/model/decisions/decisions.ts'
import { withSignedNames } from '#renderer/model/decisions/withSignedNames.ts'
import type { Decision } from '#renderer/model/kinds/decision.ts'
import { decisionList } from '#renderer/model/kinds/workingModel.ts'
import { type AgentAnswer, refused } from '#shared/agentTools/agentAnswer.ts'
import { given } from '#shared/given.ts'

import { type CallArguments, prepared, type Prepared } from '../calls/call.ts'
import type { WriteView } from '../session/toolView.ts'
import { elementNotHere } from '../writes/elementNotHere.ts'
import { personArgument } from '../writes/personArgument.ts'
import { planNamed } from '../writes/planNamed.ts'
import { signersArgument, supersedesArgument } from './decisionArguments.ts'

export function proposeDecision(
  args: CallArguments<'decision.propose'>,
  view: WriteView,
): Prepared | AgentAnswer {
  const { model, makeId, nameOf, today, translate: t } = view
  const title = args.title?.trim()
  if (!title) return refused('agent.badArguments', '"title" must not be blank')
  const subjectId = (args.subjectId ?? args.applicationId) || undefined
  if (subjectId && !model.elements.has(subjectId)) return elementNotHere(subjectId, view)

  const id = makeId('adr')
  const signers = signersArgument(args.signers, view)
  if (signers && 'refusal' in signers) return signers
  const supersedes = supersedesArgument(args.supersedes, id, view)
  if (supersedes && 'refusal' in supersedes) return supersedes
  const proposed = personArgument(args.proposedBy, view, 'proposedBy')
  if ('refusal' in proposed) return proposed

  const number = nextAdrNumber(decisionList(model))
  const drafted: Decision = {
    ...newAdr({ id, number, title, date: today, t, subjectId }),
    ...(args.body?.trim() && { body: args.body }),
    ...(signers && { signers }),
    ...(supersedes?.length && { supersedes }),
    ...given({ proposedBy: proposed.person }),
  }
  const links: Command[] = []
  for (const said of args.planIds ?? []) {
    const plan = planNamed(said, model)
    if ('refusal' in plan) return plan
    const { decisions } = plan
    if (links.some((link) => link.id === plan.id)) continue
    links.push({ type: 'transition.update', id: plan.id, patch: { decisions: [...decisions, id] } })
  }
  return prepared(
    transaction([{ type: 'decision.add', decision: withSignedNames(undefined, drafted, nameOf) }, ...links]),
    {
      id,
      number,
      label: formatAdrNumber(number),
      title,
      status: drafted.status,
      subjectId,
      ...(links.length > 0 && { plans: links.map((link) => link.id) }),
    },
  )
}
