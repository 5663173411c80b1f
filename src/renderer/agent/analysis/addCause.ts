import { linkCause } from '#renderer/model/analysis/causeLinks.ts'
import { newCause } from '#renderer/model/analysis/causes.ts'
import { nextCauseNumber } from '#renderer/model/analysis/labels.ts'
import type { Cause, CauseLink } from '#renderer/model/kinds/cause.ts'
import { causeList } from '#renderer/model/kinds/workingModel.ts'
import type { AgentAnswer } from '#shared/agentTools/agentAnswer.ts'

import type { CallArguments, Prepared } from '../calls/call.ts'
import type { WriteView } from '../session/toolView.ts'
import { wrong } from '../writes/wrong.ts'
import { causeSaid } from './analysisSaid.ts'
import { checkedLink, linkContext, linkTarget } from './causeLinkArgument.ts'
import { unverified } from './causeRules.ts'
import { changeAnalysis } from './changeAnalysis.ts'

export function addCause(args: CallArguments<'cause.add'>, view: WriteView): Prepared | AgentAnswer {
  const title = args.title?.trim()
  if (!title) return wrong('"title" must not be blank')
  const causes = causeList(view.model)
  const { body, state } = args
  const made = { number: nextCauseNumber(causes), ...(args.root && { root: true as const }) }
  const unproved = state === 'verified' ? unverified(made, body ?? '', view) : undefined
  if (unproved) return unproved

  const links: CauseLink[] = []
  for (const said of args.explains ?? []) {
    const target = linkTarget(said, view)
    if ('refusal' in target) return target
    const refusal = checkedLink(target, made, causes, view)
    if (refusal) return refusal
    links.push({ ...target, strength: said.strength ?? 'normal' })
  }

  const id = view.makeId('ca')
  const cause = newCause({ id, title, ...made, ...(body && { body }), t: view.translate })
  const added = [...causes, { ...cause, ...(state && { state }) }]
  const linked = links.reduce<readonly Cause[]>(
    (list, link) => linkCause(list, id, link, linkContext(view)),
    added,
  )
  return changeAnalysis(view, { causes: linked }, causeSaid(id))
}
