/*
 * Builds a decision about an element and the citation by which that decision deviates from a
 * principle, joined into one command. Nothing is checked or dispatched here: the caller asks
 * citationRefusal first, then dispatches the command and passes on the decision's id.
 */
import { type Command, transaction } from '#renderer/model/commands/command.ts'
import { plainCommands } from '#renderer/model/commands/plainFamily.ts'
import { newAdr, nextAdrNumber } from '#renderer/model/decisions/decisions.ts'
import type { Principle, PrincipleReference } from '#renderer/model/kinds/principle.ts'
import { decisionList, type Model } from '#renderer/model/kinds/workingModel.ts'
import { formatPrincipleNumber } from '#renderer/model/principles/aspects.ts'
import type { Translate } from '#shared/words/interpolate.ts'

interface Departure {
  readonly elementId: string
  readonly reference: PrincipleReference
  readonly principle: Pick<Principle, 'number' | 'title'>
  readonly aspect?: number | undefined
  readonly reason: string
}

interface Given {
  readonly makeId: (prefix: string) => string
  readonly today: string
  readonly t: Translate
}

/** An element departs from a principle by a decision that says why: the id of that decision, and what makes it. */
export function deviateIn(
  model: Model,
  { elementId, reference, principle, aspect, reason }: Departure,
  { makeId, today, t }: Given,
): { readonly decision: string; readonly command: Command } {
  // The number follows from the decisions in `model`, so this has to be the current one. An
  // element that the model lacks is named by its id.
  const decision = newAdr({
    id: makeId('adr'),
    number: nextAdrNumber(decisionList(model)),
    date: today,
    subjectId: elementId,
    title: t('principles.deviateDecision', {
      name: model.elements.get(elementId)?.name ?? elementId,
      principle: `${formatPrincipleNumber(principle.number)} ${principle.title}`,
    }),
    t,
  })
  // The citation is about the decision, not the element, so the decision needs its id first.
  // Without an aspect the key is left out altogether.
  const citation = {
    id: makeId('ci'),
    about: { kind: 'decision', id: decision.id },
    principle: reference,
    ...(aspect !== undefined && { aspect }),
    stance: 'deviates',
    reason: reason.trim(),
    on: today,
  } as const
  const commands = [plainCommands('decisions').add(decision), plainCommands('citations').add(citation)]
  return { decision: decision.id, command: transaction(commands) }
}
