/*
 * Turns a call that adds, rewords or drops an aspect into one principle.update command, whose
 * patch carries the whole new list of aspects. Each handler looks its principle up first and hands
 * back a refusal as soon as it meets one. The patch then passes through changed, which adds the
 * note by withNote and builds the answer. The held principle itself is not touched.
 */
import type { Patch } from '#renderer/model/commands/recordChanges.ts'
import type { Aspect, Principle } from '#renderer/model/kinds/principle.ts'
import { aspectByNumber, withAspect } from '#renderer/model/principles/aspects.ts'
import { type AgentAnswer, type AgentRefusal, refused } from '#shared/agentTools/agentAnswer.ts'

import { type CallArguments, type Calls, prepared, type Prepared } from '../calls/call.ts'
import type { WriteView } from '../session/toolView.ts'
import { principleHere, withNote } from './principleHere.ts'

export const aspectCalls = {
  'aspect.add': { change: addAspect },
  'aspect.remove': { change: removeAspect },
  'aspect.update': { change: updateAspect },
} satisfies Calls

/**
 * Principle "pr1" with number 4 gives "pr1-a4", so ids stay distinct only while a principle gives
 * no number twice.
 */
export function aspectId(principleId: string, number: number): string {
  return `${principleId}-a${number}`
}

function addAspect(args: CallArguments<'aspect.add'>, view: WriteView): Prepared | AgentAnswer {
  const held = principleHere(args.principle, view)
  if ('refusal' in held) return held
  const { text, nature = 'design', ...rest } = saidOf(args)
  if (!text) return refused('agent.badArguments', 'an aspect says something')
  // Counts on from lastAspect, not from the length of the list: one aspect left and lastAspect 3
  // gives number 4.
  const id = aspectId(held.id, held.lastAspect + 1)
  const { aspects, lastAspect } = withAspect(held, { id, text, nature, ...rest })
  return changed(held, { aspects, lastAspect }, { number: lastAspect, aspect: 'added' }, args.note, view)
}

function updateAspect(args: CallArguments<'aspect.update'>, view: WriteView): Prepared | AgentAnswer {
  const found = aspectHere(args, view)
  if ('refusal' in found) return found
  const { held, aspect } = found
  const said = saidOf(args)
  if (Object.keys(said).length === 0) return refused('agent.badArguments', 'nothing to change')
  // Compares by identity, so aspectHere has to return the very object in held.aspects; a copy
  // would match nothing.
  const aspects = held.aspects.map((each) => (each === aspect ? { ...each, ...said } : each))
  return changed(held, { aspects }, { number: aspect.number, aspect: 'updated' }, args.note, view)
}

/** Its number stays taken, since records may go on citing it. */
function removeAspect(args: CallArguments<'aspect.remove'>, view: WriteView): Prepared | AgentAnswer {
  const found = aspectHere(args, view)
  if ('refusal' in found) return found
  const { held, aspect } = found
  // The patch leaves lastAspect out, which is what keeps the number taken.
  const aspects = held.aspects.filter((each) => each !== aspect)
  return changed(held, { aspects }, { number: aspect.number, aspect: 'removed' }, args.note, view)
}

function aspectHere(
  { principle, number }: Pick<CallArguments<'aspect.remove'>, 'number' | 'principle'>,
  view: WriteView,
): { readonly held: Principle; readonly aspect: Aspect } | AgentRefusal {
  const held = principleHere(principle, view)
  if ('refusal' in held) return held
  const aspect = aspectByNumber(held, number ?? 0)
  return aspect ? { held, aspect } : refused('agent.unknownId', `aspect ${number} of principle ${held.id}`)
}

function changed(
  held: Principle,
  patch: Patch<Principle>,
  said: object,
  note: string | null | undefined,
  view: WriteView,
): Prepared {
  const { id } = held
  return prepared(
    { type: 'principle.update', id, patch: withNote(held, patch, note, view) },
    { principle: id, ...said },
  )
}

/** Blank texts are not asked for. */
function saidOf({
  text,
  nature,
  signal,
  steering,
}: Omit<CallArguments<'aspect.update'>, 'number' | 'principle'>): Partial<Aspect> {
  // Spreading an empty or undefined value adds no key, so in an update a blank or null field keeps
  // what the aspect has.
  return {
    ...(text?.trim() && { text: text.trim() }),
    ...(nature && { nature }),
    ...(signal?.trim() && { signal: signal.trim() }),
    ...(steering?.trim() && { steering: steering.trim() }),
  }
}
