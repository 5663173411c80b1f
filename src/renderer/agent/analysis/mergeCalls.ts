import type { RecordAddress, ScopeAnalysis } from '#renderer/model/analysis/analysisWork.ts'
import { findObservation } from '#renderer/model/analysis/labels.ts'
import { absorbFromBelow } from '#renderer/model/analysis/observations.ts'
import type { MergePlan } from '#renderer/model/analysis/planMerge.ts'
import { causeList, observationList } from '#renderer/model/kinds/workingModel.ts'
import { type AgentAnswer, json, refused } from '#shared/agentTools/agentAnswer.ts'

import type { CallArguments, ChangeCall, Prepared } from '../calls/call.ts'
import { takesWrittenOn } from '../screen/draftOpen.ts'
import type { WriteView } from '../session/toolView.ts'
import { recordNamed } from '../writes/recordNamed.ts'
import { scopeSaid } from '../writes/scopeSaid.ts'
import { wrong } from '../writes/wrong.ts'
import { analysesSeen, named } from './analysesSeen.ts'
import { causeSaid, observationSaid } from './analysisSaid.ts'
import { changeAnalysis } from './changeAnalysis.ts'
import { landPlan } from './landPlan.ts'
import {
  askedMerge,
  type AskedMerge,
  mergedPaths,
  type MergeKind,
  mergeRefusal,
  plannedMerge,
  type SaidMerge,
} from './mergeRequest.ts'

/** Older callers name one observation of a scope below, which then stays as it is. */
type Said = SaidMerge & Pick<CallArguments<'observation.merge'>, 'fromScope'>

const isFromBelow = ({ fromScope, absorb }: Said) => typeof fromScope === 'string' && !absorb

/** Merges records of the open scope. */
export function mergeHere(kind: MergeKind): ChangeCall<Said>['change'] {
  return (args, view) => {
    if (isFromBelow(args)) return fromBelow(args, view)
    const scopes = analysesSeen(view)
    const asked = askedMerge(kind, args, scopes, view)
    if ('refusal' in asked) return asked
    const plan = plannedMerge(asked, scopes, view.today)
    const refusal = mergeRefusal(asked, plan, scopes)
    if (refusal || !plan.ok) return refusal ?? wrong('nothing changed')

    const elsewhere = plan.writes.flatMap(({ scope }) => (scope === view.scope ? [] : scopeSaid(scope)))
    const own = plan.writes.find(({ scope }) => scope === view.scope)
    if (elsewhere.length > 0 || !own) {
      return refused(
        'agent.scopeNotOpen',
        `this merge writes ${elsewhere.join(', ')} as well as ${scopeSaid(view.scope)}, and this host writes only the scope open. merge.plan says which links reach another scope; links with move false keeps one where it is.`,
      )
    }
    const { scope: _scope, ...lists } = own
    const said = kind === 'cause' ? causeSaid : observationSaid
    return changeAnalysis(view, lists, (after) => ({
      ...said(asked.survivor.id)(after),
      ...mergedSaid(asked, plan, scopes),
    }))
  }
}

/** Merges records of several scopes, all at once; nothing where the open scope alone changes. */
export function mergeAcross(kind: MergeKind): NonNullable<ChangeCall<Said>['across']> {
  return (args, view, session, shell) => {
    if (isFromBelow(args)) return undefined
    const seen = analysesSeen(view)
    const asked = askedMerge(kind, args, seen, view)
    if ('refusal' in asked) return undefined
    const planned = plannedMerge(asked, seen, view.today)
    const reachesOut = planned.ok && planned.writes.some(({ scope }) => scope !== view.scope)
    if (!reachesOut || mergeRefusal(asked, planned, seen)) return undefined
    if (session.inScript) {
      return refused(
        'agent.notInScript',
        `${kind}.merge here also writes another scope, and a script tries one scope at a time: use the plain tool, or call`,
      )
    }
    const here = asked.absorbed.flatMap(({ scope, id }) => (scope === view.scope ? [id] : []))
    const refusal = takesWrittenOn(here, session, shell)
    if (refusal) return refusal
    const { landAnalysis } = session
    return landAnalysis && mergeIn(asked, mergedPaths(asked, seen), landAnalysis, view)
  }
}

async function mergeIn(
  asked: AskedMerge,
  paths: readonly string[],
  landAnalysis: Parameters<typeof landPlan>[0],
  { today }: WriteView,
): Promise<AgentAnswer> {
  const landed = await landPlan(landAnalysis, {
    paths,
    change: 'merge',
    plan(scopes) {
      const plan = plannedMerge(asked, scopes, today)
      const refusal = mergeRefusal(asked, plan, scopes)
      return refusal ?? (plan.ok ? plan : wrong('nothing changed'))
    },
  })
  if ('refusal' in landed) return landed
  const { plan, scopes, wrote } = landed
  // It may have got other words, and a cause another label.
  return json({ ...named(asked.survivor, plan.writes), ...mergedSaid(asked, plan, scopes), ...wrote })
}

/** What went into the record that stays, and which links did not. */
function mergedSaid(
  { absorbed }: { readonly absorbed: readonly RecordAddress[] },
  { links, comments }: Extract<MergePlan, { readonly ok: true }>,
  scopes: readonly ScopeAnalysis[],
): object {
  const stayed = links
    .filter(({ moves }) => !moves)
    .map(({ key, refusal }) => ({ key, ...(refusal ? { refusal } : { unticked: true }) }))
  return {
    absorbed: absorbed.map((each) => named(each, scopes)),
    ...(stayed.length > 0 && { stayed }),
    ...(comments > 0 && { comments }),
  }
}

function fromBelow({ into, id, fromScope }: Said, view: WriteView): Prepared | AgentAnswer {
  const { model, scope, today, tree } = view
  const analysis = { observations: observationList(model), causes: causeList(model) }
  const survivor = recordNamed('observation', into, (said) => findObservation(analysis.observations, said))
  if ('refusal' in survivor) return survivor
  const below = tree.index().analysisBelow(scope)
  const from = below.find((lists) => lists.scope === fromScope)
  const observation = from && findObservation(from.observations, id ?? '')
  if (!observation) return refused('agent.unknownId', `observation ${id} in ${fromScope}`)

  const merged = absorbFromBelow(analysis, { scope: from.scope, observation }, survivor.id, today)
  if (merged === analysis) return wrong(`${observation.id} cannot be merged into ${survivor.id}`)
  return changeAnalysis(view, merged, observationSaid(survivor.id))
}
