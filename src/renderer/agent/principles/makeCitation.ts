/*
 * Builds a citation from a record reference and what is said of a principle, or says why it may
 * not stand. The principle is looked up first, then the stance and reason are checked against it,
 * then the aspect. The result is only returned; callers wrap it in a command. The record reference
 * is taken as it comes, so callers must settle its id before.
 */
import type { Citation, CitationStance } from '#renderer/model/kinds/citation.ts'
import type { Principle, PrincipleReference } from '#renderer/model/kinds/principle.ts'
import type { RecordReference } from '#renderer/model/kinds/recordReference.ts'
import { citationsOf, principlesOf } from '#renderer/model/kinds/workingModel.ts'
import { aspectByNumber } from '#renderer/model/principles/aspects.ts'
import { type CitationRefusal, citationRefusal } from '#renderer/model/principles/citationRefusal.ts'
import { principleReadsAt } from '#renderer/model/treeIndex/topics.ts'
import { type AgentRefusal, refused } from '#shared/agentTools/agentAnswer.ts'
import { given } from '#shared/given.ts'

import { scopesIn } from '../reads/treeSeen.ts'
import type { WriteView } from '../session/toolView.ts'
import { freshId } from '../writes/freshId.ts'
import { scopeSaid } from '../writes/scopeSaid.ts'

interface Said {
  readonly principle: PrincipleReference
  readonly stance: CitationStance
  readonly aspect?: number | null | undefined
  readonly reason?: string | null | undefined
}

/**
 * The mapped type asks for a text for each CitationRefusal, so a new one does not compile until it
 * is worded here.
 */
const REASONS: { readonly [refusal in CitationRefusal]: string } = {
  principleFixed: 'the principle is fixed, so no record deviates from it',
  principleRetired: 'the principle is retired or merged, and is cited no more',
  reasonMissing: 'a record that deviates says why, in reason',
  stanceNotHere: 'a record of this kind does not take that stance',
}

/** What a record of the open scope says of a principle, by the rules that hold for a person. */
export function makeCitation(
  about: RecordReference,
  { principle: reference, stance, aspect, reason }: Said,
  view: WriteView,
): Citation | AgentRefusal {
  const principle = principleInForce(reference, view)
  if ('refusal' in principle) return principle
  // Trimmed before the rules are asked, so a reason of spaces counts as none.
  const why = reason?.trim() || undefined
  const refusal = citationRefusal(principle, about.kind, stance, why)
  if (refusal) return refused('agent.badArguments', REASONS[refusal])
  if (aspect && !aspectByNumber(principle, aspect)) {
    return refused('agent.badArguments', `principle ${reference.id} has no aspect ${aspect}`)
  }
  const held = citationsOf(view.model)
  // Holds the reference of scope and id, not the principle found, and the day from the view.
  return {
    id: freshId('ci', view, (id) => held.has(id)),
    about,
    principle: reference,
    stance,
    on: view.today,
    ...given({ aspect: aspect ?? undefined, reason: why }),
  }
}

/**
 * Checks that the principle exists and reads here; whether its status allows a citation is left to
 * citationRefusal.
 */
function principleInForce({ scope, id }: PrincipleReference, view: WriteView): Principle | AgentRefusal {
  const { model, scope: here, today, tree } = view
  // The open scope is read from the model, other scopes from the tree index.
  if (scope === here) return principlesOf(model).get(id) ?? refused('agent.unknownId', `principle ${id}`)
  const index = tree.index()
  const principle = index.principlesAt(scope).principles.find((each) => each.id === id)
  if (!principle) return refused('agent.unknownId', `principle ${id} in ${scopeSaid(scope)}`)
  // Being found is not enough: from sales, "beside" in care exists but is refused, since it does
  // not hold there.
  return principleReadsAt(scopesIn(tree), today)(here, scope)
    ? principle
    : refused(
        'agent.badArguments',
        `principle ${id} does not hold here: principles.list with scope says which do`,
      )
}
