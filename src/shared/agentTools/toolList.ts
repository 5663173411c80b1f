import { addedArguments } from './addedArguments.ts'
import type { ArgumentsIn } from './argumentForms.ts'
import { TOOL_NAMES } from './toolNames.ts'
import type { ToolName } from './toolNames.ts'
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
import type { ToolRow, ToolSpec } from './toolSpec.ts'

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
} satisfies { readonly [Name in ToolName]: ToolRow }

/** What a call of this tool is given once its arguments were checked, but for those that all tools of its sort take. */
export type ArgumentsOf<Name extends ToolName> = ArgumentsIn<(typeof BY_NAME)[Name]['inputSchema']>

/** Every tool as agents are told of it, and as its calls are checked. */
export const TOOLS: readonly ToolSpec[] = TOOL_NAMES.map((name) => {
  const row: ToolRow = BY_NAME[name]
  const { tier, description, rules, inputSchema } = row
  const properties = { ...inputSchema.properties, ...addedArguments(name, tier) }
  return {
    ...row,
    name,
    description: rules ? `${description} (rules.read)` : description,
    inputSchema: { ...inputSchema, properties },
  }
})

const SPECS = new Map<string, ToolSpec>(TOOLS.map((tool) => [tool.name, tool]))

export function toolSpec(name: string): ToolSpec | undefined {
  return SPECS.get(name)
}

/** They work with the screen and change nothing, so a client may call them as freely as a read. */
export const LISTED_READ_ONLY: readonly string[] = ['diagram.inspect', 'diagram.render']
