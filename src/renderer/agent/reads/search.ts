import type { Decision } from '#renderer/model/kinds/decision.ts'
import { commentsOf, decisionsOf, type StoredModel, storedForm } from '#renderer/model/kinds/workingModel.ts'
import { searchAll, type SearchHit, type SearchSource } from '#renderer/model/search/ranking.ts'
import type { SearchedModel } from '#renderer/model/search/recordIndex.ts'
import { type AgentAnswer, json } from '#shared/agentTools/agentAnswer.ts'

import type { CallArguments } from '../calls/call.ts'
import type { ReadView } from '../session/toolView.ts'
import { decisionReach } from './recordLines.ts'

export async function search(
  { query, limit, kinds }: CallArguments<'search'>,
  view: ReadView,
): Promise<AgentAnswer> {
  // Whether names may be told is not known of a register that does not read, so that none is found by.
  const register = await view.register().catch(() => null)
  const hits = searchAll({
    sources: sourcesFor(view, register === null || register?.withhold === true),
    query: query ?? '',
    limitPerKind: limit ?? undefined,
    kinds: kinds?.map((kind) => (kind === 'adr' ? 'decision' : kind)),
    people: register?.matcher(),
  })
  return json({ hits: hits.map((hit) => hitLine(hit, view)) })
}

/** The scope, the decisions of those above, and what those below found out and plan. */
function sourcesFor({ scope, model, ancestorDecisions, tree }: ReadView, withhold: boolean): SearchSource[] {
  const shown = (decisions: readonly Decision[]) => (withhold ? decisions.map(withoutKeptNames) : decisions)
  const stored: StoredModel = storedForm(model)
  const below = new Map<string, SearchedModel>()
  for (const { scope: path, ...analysis } of tree.index().analysisBelow(scope)) below.set(path, analysis)
  for (const { scope: path, transition } of tree.index().initiativesBelow(scope)) {
    const held = below.get(path)
    below.set(path, { ...held, transitions: [...(held?.transitions ?? []), transition] })
  }
  return [
    { scope, model: stored.decisions ? { ...stored, decisions: shown(stored.decisions) } : stored },
    { model: { decisions: shown(ancestorDecisions) } },
    ...Array.from(below, ([path, searched]) => ({ scope: path, model: searched })),
  ]
}

/** Without the names that people bore when they signed. */
function withoutKeptNames({ proposedAs: _proposedAs, ...decision }: Decision): Decision {
  return { ...decision, signers: decision.signers.map(({ signedAs: _signedAs, ...signer }) => signer) }
}

function hitLine(hit: SearchHit, view: ReadView): object {
  const { kind, id, title, label, status, variant, detail, about, snippet, scope } = hit
  return {
    kind: kind === 'decision' ? 'adr' : kind,
    id,
    title,
    label,
    status,
    variant,
    detail,
    ...(about.length > 0 && { about }),
    ...(snippet && { snippet }),
    ...(scope !== view.scope && { scopePath: scope }),
    ...ofItsKind(hit, view),
  }
}

/** By these names the other tools take what was found. */
function ofItsKind({ kind, id, title, variant, about, snippet }: SearchHit, view: ReadView): object {
  switch (kind) {
    case 'element':
      return { elementId: id, name: title, elementKind: variant }
    case 'documentation':
      return { elementId: id, name: title, snippet }
    case 'plan':
      return { planId: id }
    case 'comment':
      return { commentAbout: commentsOf(view.model).get(id)?.about }
    case 'decision': {
      const own = decisionsOf(view.model).get(id)
      const decision = own ?? view.ancestorDecisions.find((each) => each.id === id)
      return {
        adrId: id,
        scope: decision && decisionReach(decision, !own),
        number: decision?.number,
        subjectId: decision?.subjectId,
        subjectName: decision?.subjectId === undefined ? undefined : about[0],
        snippet,
      }
    }
    default:
      return {}
  }
}
