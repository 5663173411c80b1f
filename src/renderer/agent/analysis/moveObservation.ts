import type { ScopeAnalysis } from '#renderer/model/analysis/analysisWork.ts'
import { findObservation, formatObservationNumber } from '#renderer/model/analysis/labels.ts'
import { type MovePlan, planMove, scopesForMove } from '#renderer/model/analysis/planMove.ts'
import { type AgentAnswer, type AgentRefusal, json, refused } from '#shared/agentTools/agentAnswer.ts'

import type { CallArguments } from '../calls/call.ts'
import { withRevision } from '../calls/landCommand.ts'
import { takesWrittenOn } from '../screen/draftOpen.ts'
import type { AgentSession } from '../session/agentSession.ts'
import { type AgentWindow, type ReadView, writeView } from '../session/toolView.ts'
import { scopeSaid } from '../writes/scopeSaid.ts'
import { analysesSeen, named, placeSaid } from './analysesSeen.ts'
import { landPlan } from './landPlan.ts'
import { refusedPlan } from './mergePlan.ts'

type Asked = ReturnType<typeof askedMove>

function askedMove({ id, to }: CallArguments<'move.plan'>, scope: string, scopes: readonly ScopeAnalysis[]) {
  const home = scopes.find((each) => each.scope === scope)
  const observation = findObservation(home?.observations ?? [], id ?? '')
  const from = { scope, id: observation?.id ?? id ?? '' }
  const target = to ?? ''
  const needed = scopesForMove(from, target, scopes)
  const paths = scopes.map((each) => each.scope).filter((path) => needed.includes(path))
  return { from, to: target, paths }
}

const plannedMove = ({ from, to, paths }: Asked, scopes: readonly ScopeAnalysis[], date: string) =>
  planMove({ from, to, date, scopes: scopes.filter(({ scope }) => paths.includes(scope)) })

function moveRefusal(
  { from, to }: Asked,
  plan: MovePlan,
  scopes: readonly ScopeAnalysis[],
): AgentRefusal | undefined {
  if (plan.ok) return undefined
  const place = placeSaid(from, scopes, scopeSaid(from.scope))
  switch (plan.refusal) {
    case 'missing':
      return refused('agent.unknownId', `observation ${place}: observations.list says what it holds`)
    case 'unknownScope':
      return refused('move.unknownScope', `${scopeSaid(to)}: scopes.list says which scopes there are`)
    case 'taken':
      return refused('move.taken', place)
    case 'archived':
    case 'merged':
    case 'moved':
    case 'sameScope':
      return refused(`move.${plan.refusal}`, place)
  }
}

const explainersSaid = (causes: MovePlan['cut'], scopes: readonly ScopeAnalysis[]) =>
  causes.map(({ holder, strength, solutions }) => ({
    cause: named(holder, scopes),
    strength,
    ...(solutions.length > 0 && { solutions: solutions.map((each) => named(each, scopes)) }),
  }))

/** Says what a move would do, and writes nothing. */
export function movePlan(args: CallArguments<'move.plan'>, view: ReadView): AgentAnswer {
  const scopes = analysesSeen(view)
  const asked = askedMove(args, view.scope, scopes)
  const plan = plannedMove(asked, scopes, '')
  const refusal = moveRefusal(asked, plan, scopes)
  return json({
    observation: named(asked.from, scopes),
    to: asked.to,
    ...(refusal && refusedPlan(refusal)),
    ...(plan.ok && {
      label: formatObservationNumber(plan.number),
      ...(plan.revived && { revived: true }),
      writes: plan.writes.map(({ scope }) => scope),
      ...(plan.comments > 0 && { comments: plan.comments }),
      ...(plan.restored.length > 0 && { restored: explainersSaid(plan.restored, scopes) }),
    }),
    cut: explainersSaid(plan.cut, scopes),
  })
}

export async function moveObservation(
  args: CallArguments<'observation.move'>,
  session: AgentSession,
  { shell }: AgentWindow,
): Promise<AgentAnswer> {
  const { scope, landAnalysis, inScript } = session
  const view = writeView(session, shell)
  const seen = analysesSeen(view)
  const asked = askedMove(args, scope, seen)
  const refusal = moveRefusal(asked, plannedMove(asked, seen, view.today), seen)
  if (refusal) return refusal
  const { from, to, paths } = asked
  const writtenOn = takesWrittenOn([from.id], session, shell)
  if (writtenOn) return writtenOn
  if (inScript) {
    return refused(
      'agent.notInScript',
      'a move writes two scopes, and a script tries one: use the plain tool',
    )
  }
  if (!landAnalysis) {
    return refused(
      'agent.scopeNotOpen',
      `a move writes ${scopeSaid(to)} as well as ${scopeSaid(scope)}, and this host writes only the scope open. move.plan says what it would do.`,
    )
  }

  const landed = await landPlan(landAnalysis, {
    paths,
    change: 'move',
    plan(scopes) {
      const plan = plannedMove(asked, scopes, view.today)
      return plan.ok ? plan : moveRefusal(asked, plan, scopes)!
    },
  })
  if ('refusal' in landed) {
    const isGone = landed.refusal === 'agent.unknownScope'
    return isGone ? refused('move.unknownScope', landed.detail) : landed
  }
  const { plan, scopes, wrote } = landed
  const { label } = named(from, scopes) as { readonly label?: string }
  const answer = json({
    id: from.id,
    label: formatObservationNumber(plan.number),
    scope: to,
    title: plan.observation.title,
    from: { scope, label },
    ...(plan.revived && { revived: true }),
    ...(plan.cut.length > 0 && { cut: explainersSaid(plan.cut, scopes) }),
    ...(plan.restored.length > 0 && { restored: explainersSaid(plan.restored, scopes) }),
    ...(plan.comments > 0 && { comments: plan.comments }),
    ...wrote,
  })
  return withRevision(answer, session)
}
