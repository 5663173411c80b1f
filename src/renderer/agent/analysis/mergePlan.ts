import type { ScopeAnalysis } from '#renderer/model/analysis/analysisWork.ts'
import type { MergeLink } from '#renderer/model/analysis/mergeLinks.ts'
import { type AgentAnswer, json } from '#shared/agentTools/agentAnswer.ts'
import { MERGE_LINK_SENTENCE, REFUSAL_SENTENCE } from '#shared/agentTools/refusalSentences.ts'

import type { CallArguments } from '../calls/call.ts'
import type { ReadView } from '../session/toolView.ts'
import { scopeSaid } from '../writes/scopeSaid.ts'
import { wrong } from '../writes/wrong.ts'
import { analysesSeen, named } from './analysesSeen.ts'
import { askedMerge, mergeRefusal, plannedMerge } from './mergeRequest.ts'

/** Says what a merge would do, and writes nothing. */
export async function mergePlan(args: CallArguments<'merge.plan'>, view: ReadView): Promise<AgentAnswer> {
  const { kind } = args
  if (!kind) return wrong('"kind" must be said')
  const register = await view.register()
  const people = register && [...register.entries.values()]
  const scopes = analysesSeen(view)
  const asked = askedMerge(kind, args, scopes, { scope: view.scope, people })
  if ('refusal' in asked) return asked

  const plan = plannedMerge(asked, scopes, '')
  const refusal = mergeRefusal(asked, plan, scopes)
  const merged = [asked.survivor, ...asked.absorbed].map(({ scope }) => scope)
  const unread = [...new Set(merged)].filter((path) => path !== view.scope)
  return json({
    kind,
    survivor: named(asked.survivor, scopes),
    absorb: asked.absorbed.map((each) => named(each, scopes)),
    ...(refusal && refusedPlan(refusal)),
    ...(!refusal &&
      plan.ok && {
        writes: plan.writes.map(({ scope }) => scope),
        elsewhere: plan.writes.some(({ scope }) => scope !== view.scope),
        ...(plan.comments > 0 && { comments: plan.comments }),
        ...(unread.length > 0 && {
          commentsNotCounted: unread.map(scopeSaid),
          commentsNote:
            'comments on records in these scopes are not read for a plan and not in its count; the merge carries their threads to the survivor and its answer counts them',
        }),
      }),
    links: plan.links.map((link) => linkSaid(link, scopes)),
  })
}

/** What stands in the way of a change that was only planned, and what to do about it. */
export function refusedPlan({ refusal, detail }: { readonly refusal: string; readonly detail?: string }) {
  return { refused: refusal, why: REFUSAL_SENTENCE[refusal], detail }
}

function linkSaid(link: MergeLink, scopes: readonly ScopeAnalysis[]): object {
  const { key, kind, holder, target, into, strength, offered, both, moves, refusal } = link
  return {
    key,
    kind,
    holder: named(holder, scopes),
    target: named(target, scopes),
    into: { holder: named(into.holder, scopes), target: named(into.target, scopes) },
    strength,
    offered,
    ...(both && { both }),
    moves,
    ...(refusal && { refusal, why: MERGE_LINK_SENTENCE[refusal] }),
  }
}
