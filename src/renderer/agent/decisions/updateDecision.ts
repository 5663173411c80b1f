import type { Patch } from '#renderer/model/commands/recordChanges.ts'
import { patched } from '#renderer/model/commands/recordChanges.ts'
import { formatAdrNumber } from '#renderer/model/decisions/decisions.ts'
import { withSignedNames } from '#renderer/model/decisions/withSignedNames.ts'
import type { Decision } from '#renderer/model/kinds/decision.ts'
import { isDay } from '#renderer/model/kinds/storedDays.ts'
import type { AgentAnswer, AgentRefusal } from '#shared/agentTools/agentAnswer.ts'

import { type CallArguments, prepared, type Prepared } from '../calls/call.ts'
import type { WriteView } from '../session/toolView.ts'
import { personArgument } from '../writes/personArgument.ts'
import { wrong } from '../writes/wrong.ts'
import { openDecisionHere, signersArgument, supersedesArgument } from './decisionArguments.ts'

type Asked = CallArguments<'decision.update'>

/** Only while it is open: what was decided is not rewritten. */
export function updateDecision(args: Asked, view: WriteView): Prepared | AgentAnswer {
  const held = openDecisionHere(args.id, view)
  if ('refusal' in held) return held
  const said = saidOf(args, held, view)
  if ('refusal' in said) return said
  const patch =
    Object.hasOwn(said, 'signers') || Object.hasOwn(said, 'proposedBy') ? signed(said, held, view) : said
  return prepared(
    { type: 'decision.update', id: held.id, patch },
    { id: held.id, label: formatAdrNumber(held.number), changed: Object.keys(patch) },
  )
}

function saidOf(args: Asked, { id }: Decision, view: WriteView): Patch<Decision> | AgentRefusal {
  const { title, body, date } = args
  if (typeof title === 'string' && !title.trim()) return wrong('"title" must not be blank')
  if (date && !isDay(date)) return wrong('date must be yyyy-mm-dd')
  const signers = signersArgument(args.signers, view)
  if (signers && 'refusal' in signers) return signers
  const supersedes = supersedesArgument(args.supersedes, id, view)
  if (supersedes && 'refusal' in supersedes) return supersedes
  const proposed =
    args.proposedBy === undefined ? undefined : personArgument(args.proposedBy, view, 'proposedBy')
  if (proposed && 'refusal' in proposed) return proposed
  return {
    ...(title && { title: title.trim() }),
    ...(typeof body === 'string' && { body }),
    ...(date && { date }),
    ...(signers && { signers }),
    ...(supersedes && { supersedes: supersedes.length > 0 ? supersedes : undefined }),
    ...(proposed && { proposedBy: proposed.person }),
  }
}

/** People sign under the name that they have now. */
function signed(said: Patch<Decision>, held: Decision, { nameOf }: WriteView): Patch<Decision> {
  const next = withSignedNames(held, patched(held, said).record, nameOf)
  return {
    ...said,
    signers: next.signers,
    ...(next.proposedAs !== held.proposedAs && { proposedAs: next.proposedAs }),
  }
}
