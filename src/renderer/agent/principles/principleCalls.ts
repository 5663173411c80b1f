/*
 * Turns the calls on principles into prepared commands for the open scope, and gathers them with
 * the aspect, citation and group calls in one table. A handler first finds the principles it is
 * about, then checks what is asked, and only then builds commands; a refusal on the way ends it.
 * Where several commands belong together they go into one transaction. The open scope is read from
 * the model and other scopes from the tree index, which matters for citations, removals and
 * relations.
 */
import { transaction } from '#renderer/model/commands/command.ts'
import type { Patch } from '#renderer/model/commands/recordChanges.ts'
import type { Principle, PrincipleReference, PrincipleRelation } from '#renderer/model/kinds/principle.ts'
import { isAbove } from '#renderer/model/kinds/scopePaths.ts'
import { citationList, principleList, principlesOf } from '#renderer/model/kinds/workingModel.ts'
import { nextPrincipleNumber } from '#renderer/model/principles/aspects.ts'
import { cites } from '#renderer/model/principles/citationRefusal.ts'
import { principleMerge } from '#renderer/model/principles/principleMerge.ts'
import { relationsWithout } from '#renderer/model/principles/principleRelations.ts'
import { type AgentAnswer, type AgentRefusal, refused } from '#shared/agentTools/agentAnswer.ts'

import { type CallArguments, type Calls, prepared, type Prepared } from '../calls/call.ts'
import type { WriteView } from '../session/toolView.ts'
import { recordNamed } from '../writes/recordNamed.ts'
import { scopeSaid } from '../writes/scopeSaid.ts'
import { missing, wrong } from '../writes/wrong.ts'
import { aspectCalls, aspectId } from './aspectCalls.ts'
import { citationCalls } from './citationCalls.ts'
import { filedUnder, setGroups } from './principleGroups.ts'
import { principleHere, withNote } from './principleHere.ts'

export const principleCalls = {
  ...aspectCalls,
  ...citationCalls,
  'principle.add': { change: addPrinciple },
  'principle.merge': { change: mergeInto },
  'principle.relate': { change: relate },
  'principle.remove': { change: removePrinciple },
  'principle.unrelate': { change: unrelate },
  'principle.update': { change: updatePrinciple },
  'principleGroups.set': { change: setGroups },
} satisfies Calls

function addPrinciple(args: CallArguments<'principle.add'>, view: WriteView): Prepared | AgentAnswer {
  // What is left in said are the optional texts: question, rationale and implications.
  const { title, statement, ...said } = textsOf(args)
  if (!title || !statement) return wrong('a principle needs a title and a statement')
  // Blank claims go before numbering, so [" ", "One source"] gives one aspect with number 1.
  const claims = (args.aspects ?? []).map((text) => text.trim()).filter((text) => text !== '')
  if (claims.length === 0) {
    return wrong('a principle needs at least one aspect: a part a record can follow or depart from')
  }
  const filed = filedUnder(args.groups ?? [], view)
  if ('refusal' in filed) return filed

  const id = view.makeId('pr')
  const status = args.status ?? 'candidate'
  // lastAspect starts at the count of claims, which is also the highest number given, so
  // aspect.add goes on from there.
  const principle: Principle = {
    id,
    number: nextPrincipleNumber(principleList(view.model)),
    title,
    statement,
    aspects: claims.map((text, at) => ({
      id: aspectId(id, at + 1),
      number: at + 1,
      text,
      nature: 'design',
    })),
    lastAspect: claims.length,
    groups: filed.ids,
    regime: args.regime ?? 'flexible',
    status,
    ...(status === 'accepted' && { acceptedOn: view.today }),
    ...said,
    ...(args.keywords?.length && { keywords: args.keywords }),
  }
  // The groups come first, since the principle may hold ids of groups that these commands make.
  return prepared(transaction([...filed.commands, { type: 'principle.add', principle }]), {
    id,
    number: principle.number,
    title,
    status,
    groups: args.groups ?? [],
  })
}

function updatePrinciple(args: CallArguments<'principle.update'>, view: WriteView): Prepared | AgentAnswer {
  const held = principleHere(args.id, view)
  if ('refusal' in held) return held
  const { groups, keywords, regime, status } = args
  // Undefined leaves the groups alone; null or an empty list takes the principle out of all of
  // them.
  const filed = groups === undefined ? undefined : filedUnder(groups ?? [], view)
  if (filed && 'refusal' in filed) return filed
  // The day of acceptance is set only once, so accepting again keeps the first. An empty list of
  // keywords puts undefined under its key, which still counts as a change below.
  const asked: Patch<Principle> = {
    ...textsOf(args),
    ...(regime && { regime }),
    ...(status && { status }),
    ...(status === 'accepted' && !held.acceptedOn && { acceptedOn: view.today }),
    ...(keywords && { keywords: keywords.length > 0 ? keywords : undefined }),
    ...(filed && { groups: filed.ids }),
  }
  // Taken before withNote adds to the patch, so a note alone is nothing to change.
  const changed = Object.keys(asked)
  if (changed.length === 0) return wrong('nothing to change')
  const update = {
    type: 'principle.update',
    id: held.id,
    patch: withNote(held, asked, args.note, view),
  }
  return prepared(transaction([...(filed?.commands ?? []), update]), { id: held.id, changed })
}

/**
 * Both the type and the loop in textsOf draw on this list, so a new text field is added here.
 */
const TEXTS = ['title', 'statement', 'question', 'rationale', 'implications'] as const
type Texts = { readonly [Field in (typeof TEXTS)[number]]?: string }

/** Blank texts are not asked for. */
function textsOf(args: { readonly [Field in (typeof TEXTS)[number]]?: string | null }): Texts {
  return Object.fromEntries(
    TEXTS.flatMap((field) => {
      const text = args[field]?.trim()
      return text ? [[field, text]] : []
    }),
  )
}

/** Only a principle that no scope cites may go. */
function removePrinciple({ id }: CallArguments<'principle.remove'>, view: WriteView): Prepared | AgentAnswer {
  const { model, scope, tree } = view
  // A plain lookup in the model, not principleHere, which turns away a merged principle such as
  // "gone".
  const held = recordNamed('principle', id, (said) => principlesOf(model).get(said))
  if ('refusal' in held) return held
  const citing = citingScopes({ scope, id: held.id }, view)
  if (citing.length > 0)
    return refused('agent.principleCited', `cited in ${citing.map(scopeSaid).join(', ')}`)
  // A scope that was not read may hold a citation, so finding none is no proof while any is
  // unread. Known citations are told first, as they name the scopes at fault.
  const unread = tree.index().unread()
  if (unread.length > 0) return refused('agent.notAllRead', unread.map(scopeSaid).join(', '))
  return prepared({ type: 'principle.remove', id }, { id, removed: true })
}

function citingScopes(
  reference: PrincipleReference,
  { model, scope: here, tree }: WriteView,
): readonly string[] {
  const own = citationList(model).some((citation) => cites(citation, reference)) ? [here] : []
  // The index may list the open scope too; it is skipped because the model has already answered
  // for it.
  const others = tree
    .index()
    .citations()
    .flatMap(({ scope, citation }) => (scope !== here && cites(citation, reference) ? [scope] : []))
  // Several citations in one scope name it once.
  return [...new Set([...own, ...others])]
}

function mergeInto(
  { into, from: asked }: CallArguments<'principle.merge'>,
  view: WriteView,
): Prepared | AgentAnswer {
  const survivor = principleHere(into, view)
  if ('refusal' in survivor) return survivor
  const from = asked ?? []
  // All of them are checked before anything is built, so one bad id stops the whole merge.
  for (const id of from) {
    if (id === survivor.id) return wrong('a principle does not absorb itself')
    const absorbed = principleHere(id, view)
    if ('refusal' in absorbed) return absorbed
  }
  const { model, scope } = view
  const merge = principleMerge(model, scope, survivor.id, from)
  if (!merge) return wrong('nothing to merge')
  // Tells which other scopes cite an absorbed principle: "agreed" and "cited" folded into "open"
  // give care with "cited". The open scope is left out, since it is not elsewhere.
  const citedElsewhere = from.flatMap((principle) =>
    citingScopes({ scope, id: principle }, view).flatMap((citing) =>
      citing === scope ? [] : [{ scope: citing, principle }],
    ),
  )
  return prepared(transaction(merge.commands), {
    into,
    absorbed: from,
    renumbered: merge.renumbered,
    ...(citedElsewhere.length > 0 && { citedElsewhere }),
  })
}

/** The newest of what a principle says of others stands last. */
function relate(args: CallArguments<'principle.relate'>, view: WriteView): Prepared | AgentAnswer {
  const held = principleHere(args.id, view)
  if ('refusal' in held) return held
  const relation = relationOf(args, view)
  if ('refusal' in relation) return relation
  const refusal = relatedRefusal(held, relation.to, view)
  if (refusal) return refusal
  // Taking an equal relation out first keeps it single: refines, tension and refines again end as
  // tension, refines.
  return related(held, [...relationsWithout(held, relation), relation])
}

function unrelate(args: CallArguments<'principle.unrelate'>, view: WriteView): Prepared | AgentAnswer {
  const held = principleHere(args.id, view)
  if ('refusal' in held) return held
  const relation = relationOf(args, view)
  if ('refusal' in relation) return relation
  // The target is not looked up here, unlike in relate, so a relation can be taken off though its
  // target is gone.
  const relations = relationsWithout(held, relation)
  // An unchanged length means that nothing matched; a principle without relations counts as 0.
  return relations.length === (held.relations?.length ?? 0)
    ? refused('agent.unknownId', `no such relation on principle ${held.id}`)
    : related(held, relations)
}

function related({ id }: Principle, relations: readonly PrincipleRelation[]): Prepared {
  // The last relation to go leaves undefined in the patch, not an empty list, while the answer
  // still shows the empty list.
  const patch = { relations: relations.length > 0 ? relations : undefined }
  return prepared({ type: 'principle.update', id, patch }, { id, relations })
}

function relationOf(
  { kind, to }: CallArguments<'principle.relate'>,
  { scope }: WriteView,
): PrincipleRelation | AgentRefusal {
  // A target without a scope is in the open one. Whether it exists is not asked here.
  return kind ? { kind, to: { scope: to?.scope ?? scope, id: to?.id ?? '' } } : missing('kind')
}

function relatedRefusal(
  { id: ownId }: Principle,
  { scope, id }: PrincipleReference,
  { model, scope: here, tree }: WriteView,
): AgentRefusal | undefined {
  if (scope === here) {
    if (id === ownId) return wrong('a principle does not relate to itself')
    return principlesOf(model).has(id) ? undefined : refused('agent.unknownId', `principle ${id}`)
  }
  // From sales the root scope passes, but care beside it does not.
  if (!isAbove(scope, here)) return wrong('a principle relates to one here or in a scope above')
  const isKept = tree
    .index()
    .principlesAt(scope)
    .principles.some((principle) => principle.id === id)
  return isKept ? undefined : refused('agent.unknownId', `principle ${id} in ${scopeSaid(scope)}`)
}
