import type { ArgumentsIn } from './argumentForms.ts'
import { TOOL_NAMES } from './toolNames.ts'
import { appTools } from './tools/appTools.ts'
import { assignmentTools } from './tools/assignmentTools.ts'
import { buildingBlockTools } from './tools/buildingBlockTools.ts'
import { causeTools } from './tools/causeTools.ts'
import { commentTools } from './tools/commentTools.ts'
import { decisionTools } from './tools/decisionTools.ts'
import { elementTools } from './tools/elementTools.ts'
import { evaluationTools } from './tools/evaluationTools.ts'
import { experimentTools } from './tools/experimentTools.ts'
import { milestoneTools } from './tools/milestoneTools.ts'
import { observationTools } from './tools/observationTools.ts'
import { operatingModelTools } from './tools/operatingModelTools.ts'
import { peopleTools } from './tools/peopleTools.ts'
import { placementTools } from './tools/placementTools.ts'
import { planTools } from './tools/planTools.ts'
import { principleTools } from './tools/principleTools.ts'
import { registerTools } from './tools/registerTools.ts'
import { relationTools } from './tools/relationTools.ts'
import { reportingLineTools } from './tools/reportingLineTools.ts'
import { scopeTools } from './tools/scopeTools.ts'
import { sessionTools } from './tools/sessionTools.ts'
import { sheetTools } from './tools/sheetTools.ts'
import { solutionTools } from './tools/solutionTools.ts'
import { topicTools } from './tools/topicTools.ts'
import { viewTools } from './tools/viewTools.ts'
import type { ToolFamily, ToolSpec } from './toolSpec.ts'

const BY_NAME = {
  ...appTools,
  ...assignmentTools,
  ...buildingBlockTools,
  ...causeTools,
  ...commentTools,
  ...decisionTools,
  ...elementTools,
  ...evaluationTools,
  ...experimentTools,
  ...milestoneTools,
  ...observationTools,
  ...operatingModelTools,
  ...peopleTools,
  ...placementTools,
  ...planTools,
  ...principleTools,
  ...registerTools,
  ...relationTools,
  ...reportingLineTools,
  ...scopeTools,
  ...sessionTools,
  ...sheetTools,
  ...solutionTools,
  ...topicTools,
  ...viewTools,
}

/** What a call of this tool is given once its arguments were checked. */
export type ArgumentsOf<Name extends keyof typeof BY_NAME> = ArgumentsIn<
  (typeof BY_NAME)[Name]['inputSchema']
>

/** Every tool as its family describes it, in the order in which agents are told of them. */
export const SPECS: readonly ToolSpec[] = TOOL_NAMES.flatMap((name) => {
  const tool = (BY_NAME as ToolFamily)[name]
  return tool ? [{ name, ...tool }] : []
})
