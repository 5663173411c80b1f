import { type AgentAnswer, refused } from '#shared/agentTools/agentAnswer.ts'
import { readArguments } from '#shared/agentTools/checkArguments.ts'
import { toolSpec } from '#shared/agentTools/toolList.ts'

import { causeCalls } from '../analysis/causeCalls.ts'
import { experimentCalls } from '../analysis/experimentCalls.ts'
import { observationCalls } from '../analysis/observationCalls.ts'
import { solutionCalls } from '../analysis/solutionCalls.ts'
import { assignmentCalls } from '../assignments/assignmentCalls.ts'
import { boardCalls } from '../boards/boardCalls.ts'
import { buildingBlockCalls } from '../buildingBlocks/buildingBlockCalls.ts'
import { commentCalls } from '../comments/commentCalls.ts'
import { decisionCalls } from '../decisions/decisionCalls.ts'
import { imageCalls } from '../documents/imageCalls.ts'
import { elementCalls } from '../elements/elementCalls.ts'
import { historyCalls } from '../history/historyCalls.ts'
import { operatingModelCalls } from '../operatingModel/operatingModelCalls.ts'
import { peopleCalls } from '../people/peopleCalls.ts'
import { planCalls } from '../plans/planCalls.ts'
import { principleCalls } from '../principles/principleCalls.ts'
import { analysisReads } from '../reads/analysisReads.ts'
import { scopeReads } from '../reads/scopeReads.ts'
import { treeReads } from '../reads/treeReads.ts'
import { relationCalls } from '../relations/relationCalls.ts'
import { scopeCalls } from '../scopes/scopeCalls.ts'
import { screenCalls } from '../screen/screenCalls.ts'
import { sessionCalls } from '../session/sessionCalls.ts'
import type { WriteView } from '../session/toolView.ts'
import { posterItemCalls } from '../sheets/posterItemCalls.ts'
import { viewCalls } from '../views/viewCalls.ts'
import type { Call, Calls, Prepared } from './call.ts'

const BY_NAME: Required<Omit<Calls, 'batch'>> = {
  ...analysisReads,
  ...assignmentCalls,
  ...boardCalls,
  ...buildingBlockCalls,
  ...causeCalls,
  ...commentCalls,
  ...decisionCalls,
  ...elementCalls,
  ...experimentCalls,
  ...historyCalls,
  ...imageCalls,
  ...observationCalls,
  ...operatingModelCalls,
  ...peopleCalls,
  ...planCalls,
  ...principleCalls,
  ...relationCalls,
  ...scopeCalls,
  ...scopeReads,
  ...screenCalls,
  ...sessionCalls,
  ...posterItemCalls,
  ...solutionCalls,
  ...treeReads,
  ...viewCalls,
}

const CALLS = new Map<string, Call<object>>(Object.entries(BY_NAME))

/** How a tool is answered; nothing for a name that is no tool, and for a batch. */
export function callOf(tool: string): Call<object> | undefined {
  return CALLS.get(tool)
}

/** The change that a call asks of the open scope, worked out and not yet made. */
export function commandFor(tool: string, args: unknown, view: WriteView): Prepared | AgentAnswer {
  const spec = toolSpec(tool)
  const call = callOf(tool)
  if (!spec || !call || !('change' in call)) return refused('agent.unknownTool', tool)
  const read = readArguments(spec.inputSchema, args)
  if ('complaint' in read) return refused('agent.badArguments', read.complaint)
  return call.change(withoutAdded(read.args), view)
}

/** What every tool takes is read before the tool is asked; it would count as something to change. */
export function withoutAdded<Args extends object>(args: Args): Args {
  const { ifRevision: _guard, scope: _scope, ...own } = args as { ifRevision?: unknown; scope?: unknown }
  return own as Args
}
