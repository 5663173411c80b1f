/*
 * Wraps the handler that changes a decision or an observation, so that one call can also cite
 * principles. The wrapped handler runs first, its answer gives the record's id, and makeCitation
 * builds a citation for each principle named. All commands go into one transaction, so a refused
 * citation also drops the change of the record.
 */
import { type Command, transaction } from '#renderer/model/commands/command.ts'
import type { CitationStance } from '#renderer/model/kinds/citation.ts'
import { stancesOf } from '#renderer/model/principles/citable.ts'
import { type AgentAnswer, json, refused } from '#shared/agentTools/agentAnswer.ts'

import type { CallArguments, Prepared } from '../calls/call.ts'
import { jsonIn, withFields } from '../calls/jsonAnswer.ts'
import type { WriteView } from '../session/toolView.ts'
import { recordAbout } from '../writes/recordAbout.ts'
import { makeCitation } from './makeCitation.ts'

interface Citing {
  readonly id?: string | null
  readonly principles?: CallArguments<'decision.update'>['principles']
}

/** Lets a change of a record say in the same step which principles the record cites. */
export function citing<Args extends Citing>(
  kind: 'decision' | 'observation',
  change: (args: Args, view: WriteView) => Prepared | AgentAnswer,
): (args: Args, view: WriteView) => Prepared | AgentAnswer {
  return (args, view) => {
    const { id, principles } = args
    if (!principles?.length) return change(args, view)
    // A null counts as a change, an undefined does not. With only id and principles the handler is
    // skipped; without an id it runs in either case.
    const isChanged = Object.entries(args).some(
      ([field, value]) => value !== undefined && field !== 'id' && field !== 'principles',
    )
    const made = id && !isChanged ? heldRecord(kind, id, view) : change(args, view)
    if (!('command' in made)) return made

    // A new record has its id only in the answer of the handler, and is not in view.model yet.
    const about = { kind, id: String(jsonIn(made.answer)?.id) }
    // The first stance that the kind allows stands in where a principle is named without one.
    const [stance] = stancesOf(kind) as readonly [CitationStance]
    const commands: Command[] = []
    const cited: object[] = []
    for (const [at, said] of principles.entries()) {
      const principle = { scope: said.scope ?? view.scope, id: said.id ?? '' }
      const citation = makeCitation(about, { ...said, principle, stance: said.stance ?? stance }, view)
      if ('refusal' in citation) return refused(citation.refusal, `principles[${at}]: ${citation.detail}`)
      commands.push({ type: 'citation.add', citation })
      cited.push({ id: citation.id, principle, stance: citation.stance })
    }
    return {
      ...made,
      command: transaction([made.command, ...commands]),
      answer: withFields(made.answer, { cited }),
    }
  }
}

/** The record stays as it is, and is only cited for: also one that may not be changed any more. */
function heldRecord(
  kind: 'decision' | 'observation',
  said: string,
  { model }: WriteView,
): Prepared | AgentAnswer {
  const id = recordAbout(kind, said, model)
  if (id === undefined) return refused('agent.unknownId', `${kind} ${said}`)
  // An empty transaction gives the caller a command to build on, though nothing of the record
  // changes.
  return typeof id === 'string' ? { command: transaction([]), answer: json({ id }) } : id
}
