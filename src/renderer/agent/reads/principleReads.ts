/*
 * Lists, reads and suggests principles across the tree, not only in the open scope. Each call
 * starts from treeSeen, which gives the index, the scopes, the day and the open scope, if one is
 * open. Principles are kept per scope together with their groups, so a line is always made with
 * the groups of the scope that keeps the principle. Comments need the open session, and the
 * citations around a record need the model of its scope.
 */
import { commentCount } from '#renderer/model/comments/commentThreads.ts'
import type { Principle, PrincipleGroup } from '#renderer/model/kinds/principle.ts'
import type { RecordReference } from '#renderer/model/kinds/recordReference.ts'
import { recordsById } from '#renderer/model/kinds/remembered.ts'
import { citationList, commentList, type Model } from '#renderer/model/kinds/workingModel.ts'
import { isAboutRecord } from '#renderer/model/principles/citable.ts'
import { cites } from '#renderer/model/principles/citationRefusal.ts'
import { citedNearbyIn } from '#renderer/model/principles/citingRecords.ts'
import { isStanding } from '#renderer/model/principles/principleRefusal.ts'
import { principleUse } from '#renderer/model/principles/principleUse.ts'
import { suggestPrinciples } from '#renderer/model/principles/suggestPrinciples.ts'
import { treeRecords } from '#renderer/model/treeIndex/treeRecords.ts'
import { type AgentAnswer, json, refused } from '#shared/agentTools/agentAnswer.ts'

import type { CallArguments } from '../calls/call.ts'
import type { AgentWindow } from '../session/toolView.ts'
import { modelAt, treeSeen } from './treeSeen.ts'

/**
 * Answers in two shapes. A scope without own set to true gives the principles in force there,
 * wherever they are kept. Otherwise the answer goes by keeping scope: the one named, or each scope
 * that has principles.
 */
export function principlesList(
  { scope, own }: CallArguments<'principles.list'>,
  window: AgentWindow,
): AgentAnswer {
  const { index, scopes, today } = treeSeen(window)
  // The test is for a string and not for truth, so that an empty path still counts as a named
  // scope.
  if (typeof scope === 'string' && own !== true) {
    const inForce = treeRecords(index, scopes, today).inForce(scope)
    return json({
      scope,
      principles: inForce.map(({ scope: keptIn, via, principle }) => ({
        scope: keptIn,
        via,
        ...principleLine(principle, index.principlesAt(keptIn).groups),
      })),
    })
  }
  const keeping = typeof scope === 'string' ? [scope] : index.principleScopes()
  return json({
    scopes: keeping.map((path) => {
      const { principles, groups } = index.principlesAt(path)
      // Only standing principles are listed, while principleRead searches without this filter and
      // so finds the others by id as well.
      const standing = principles.filter(isStanding)
      return { scope: path, groups, principles: standing.map((each) => principleLine(each, groups)) }
    }),
  })
}

/**
 * The brief form that lists and the full read share. Empty aspects and groups are left out, and
 * aspects are cut down to number and text.
 */
function principleLine(principle: Principle, groups: readonly PrincipleGroup[]): object {
  const { id, number, title, statement, status, regime, aspects, rationale, implications } = principle
  // Groups are told by name. An id that the scope's groups do not hold is told as it is, so that
  // the filing is not lost.
  const filedUnder = principle.groups.map((group) => recordsById(groups).get(group)?.name ?? group)
  return {
    id,
    number,
    title,
    statement,
    status,
    regime,
    ...(aspects.length > 0 && { aspects: aspects.map((each) => ({ number: each.number, text: each.text })) }),
    ...(filedUnder.length > 0 && { groups: filedUnder }),
    rationale,
    implications,
  }
}

export function principleRead(
  { id, scope: asked }: CallArguments<'principle.read'>,
  window: AgentWindow,
): AgentAnswer {
  const { index, open } = treeSeen(window)
  const { session } = window
  // A named scope is the only one searched. Otherwise the open scope comes first, so if the same
  // id exists there and elsewhere, the open one is read. It may come up again in the index's list,
  // which does no harm, as the search stops at the first hit.
  const searched =
    typeof asked === 'string' ? [asked] : [...(open === undefined ? [] : [open]), ...index.principleScopes()]
  const principleAt = (path: string) => index.principlesAt(path).principles.find((each) => each.id === id)
  const scope = searched.find(principleAt)
  const principle = scope === undefined ? undefined : principleAt(scope)
  // A scope that was found implies a principle; the second test is there to narrow the type.
  if (scope === undefined || !principle) return refused('agent.unknownId', `principle ${id}`)

  // An id is looked up per scope, so the reference needs both parts to pick out the right
  // citations from those of the whole tree.
  const reference = { scope, id: principle.id }
  const citations = index.citations().filter(({ citation }) => cites(citation, reference))
  const {
    lastAspect,
    aspects,
    keywords = [],
    question,
    acceptedOn,
    relations = [],
    sharpened = [],
    mergedInto,
  } = principle
  // The full aspects come after the brief line in order to replace its shortened ones. In each
  // citation the citing scope is likewise set last, so it wins over a scope that the citation
  // itself may hold.
  return json({
    scope,
    ...principleLine(principle, index.principlesAt(scope).groups),
    lastAspect,
    aspects,
    ...(keywords.length > 0 && { keywords }),
    question,
    acceptedOn,
    ...(relations.length > 0 && { relations }),
    ...(sharpened.length > 0 && { sharpened }),
    mergedInto,
    use: principleUse(
      reference,
      citations.map(({ citation }) => citation),
    ),
    citations: citations.map(({ scope: citing, citation }) => ({ ...citation, scope: citing })),
    ...(session?.scope === scope && commentsSaid(session.indexed(), principle.id)),
  })
}

/** Comments are read only where their scope is open. */
function commentsSaid(model: Model, id: string) {
  // A count of zero gives an empty object, so the spread in the caller adds no key.
  const comments = commentCount(commentList(model), { kind: 'principle', id })
  return comments > 0 ? { comments } : {}
}

/** What the record cites already is left out; what others about the same subject cite comes first. */
export async function principlesSuggest(
  { text, about, limit, scope: asked }: CallArguments<'principles.suggest'>,
  window: AgentWindow,
): Promise<AgentAnswer> {
  const { index, scopes, today, open } = treeSeen(window)
  const scope = asked ?? open
  // Only undefined means that no scope is known; an empty path passes. With no scope given, the
  // open one is used.
  if (scope === undefined) {
    return refused('agent.badArguments', 'nothing is open: say which scope with scope')
  }
  // The citations around a record are fetched only when about has both kind and id. If that scope
  // has no model, the spread adds nothing and the suggestions rest on the text and the principles
  // in force. A limit of 0 counts as not given.
  const found = suggestPrinciples({
    text: text ?? '',
    inForce: treeRecords(index, scopes, today)
      .inForce(scope)
      .map((each) => ({ ...each, groups: index.principlesAt(each.scope).groups })),
    ...(about?.kind && about.id && (await citedAround({ kind: about.kind, id: about.id }, scope, window))),
    ...(limit && { limit }),
  })
  return json({
    scope,
    suggestions: found.map(({ ref, principle: { number, title, regime }, aspect, matched, why }) => ({
      ...ref,
      number,
      title,
      regime,
      aspect: aspect?.number,
      matched,
      why,
    })),
  })
}

/**
 * Two lists from the same citations: those made by the record itself, and those that citedNearbyIn
 * finds around it.
 */
async function citedAround(about: RecordReference, scope: string, window: AgentWindow) {
  const model = await modelAt(scope, window)
  if (!model) return undefined
  const citations = citationList(model)
  return {
    alreadyCited: citations.filter((each) => isAboutRecord(each, about)).map(({ principle }) => principle),
    citedNearby: citedNearbyIn(model, citations, about),
  }
}
