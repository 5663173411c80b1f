/*
 * Adds a citation of a principle by a record, or takes one back by its id. Adding settles the
 * record first and leaves the rules about principle, stance and reason to makeCitation. Both end
 * in a single prepared command, or in the first refusal met.
 */
import { citationsOf } from '#renderer/model/kinds/workingModel.ts'
import { type AgentAnswer, refused } from '#shared/agentTools/agentAnswer.ts'

import { type CallArguments, type Calls, prepared, type Prepared } from '../calls/call.ts'
import type { WriteView } from '../session/toolView.ts'
import { recordAbout } from '../writes/recordAbout.ts'
import { recordNamed } from '../writes/recordNamed.ts'
import { makeCitation } from './makeCitation.ts'

export const citationCalls = {
  'citation.add': { change: addCitation },
  'principle.uncite': { change: removeCitation },
} satisfies Calls

function addCitation(args: CallArguments<'citation.add'>, view: WriteView): Prepared | AgentAnswer {
  const { stance, principle: said, aspect, reason } = args
  const { kind, id } = args.about ?? {}
  if (!kind || !id) return refused('agent.badArguments', '"about" names the kind and the id of a record')
  if (!stance) return refused('agent.badArguments', '"stance" says how the record stands to the principle')
  const principle = { scope: said?.scope ?? view.scope, id: said?.id ?? '' }
  // recordAbout gives an id, a refusal or undefined, and the last becomes a refusal here. From
  // then on only the string counts: a decision may be named by its label, and the citation holds
  // its id.
  const about = recordAbout(kind, id, view.model) ?? refused('agent.unknownId', `${kind} ${id}`)
  if (typeof about !== 'string') return about
  const citation = makeCitation({ kind, id: about }, { principle, stance, aspect, reason }, view)
  if ('refusal' in citation) return citation
  return prepared(
    { type: 'citation.add', citation },
    { id: citation.id, about: citation.about, principle, stance },
  )
}

function removeCitation({ id }: CallArguments<'principle.uncite'>, view: WriteView): Prepared | AgentAnswer {
  const held = recordNamed('citation', id, (said) => citationsOf(view.model).get(said))
  if ('refusal' in held) return held
  const { about, principle } = held
  return prepared({ type: 'citation.remove', id }, { id, about, principle, removed: true })
}
