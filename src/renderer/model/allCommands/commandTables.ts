import { ANALYSIS_COMMANDS } from '../analysis/analysisCommands.ts'
import { DIAGRAM_COMMANDS } from '../boards/boardCommands.ts'
import { GROUP_COMMANDS } from '../boards/groupCommands.ts'
import { MEMBER_COMMANDS } from '../boards/memberCommands.ts'
import { POSTER_COMMANDS } from '../boards/posterCommands.ts'
import { ROUTE_COMMANDS } from '../boards/routeCommands.ts'
import { CHECK_MARK_COMMANDS } from '../checkMarks/checkMarkCommands.ts'
import type { Command, CommandRow, CommandTable } from '../commands/command.ts'
import { COMMENT_COMMANDS } from '../comments/commentCommands.ts'
import { DECISION_COMMANDS } from '../decisions/decisionCommands.ts'
import { ELEMENT_COMMANDS } from '../elements/elementCommands.ts'
import { RELATION_COMMANDS } from '../elements/relationCommands.ts'
import { EVALUATION_COMMANDS } from '../evaluations/evaluationCommands.ts'
import { ASSIGNMENT_COMMANDS } from '../organisation/assignmentCommands.ts'
import { OPERATING_MODEL_COMMANDS } from '../organisation/operatingModelCommands.ts'
import { PLAN_COMMANDS } from '../plans/planCommands.ts'
import { CITATION_COMMANDS } from '../principles/citationCommands.ts'
import { PRINCIPLE_COMMANDS } from '../principles/principleCommands.ts'
import { PROJECT_COMMANDS } from './projectCommands.ts'
import { takingAlong } from './takingAlong.ts'

export const COMMANDS: CommandTable = takingAlong({
  ...ANALYSIS_COMMANDS,
  ...ASSIGNMENT_COMMANDS,
  ...CHECK_MARK_COMMANDS,
  ...CITATION_COMMANDS,
  ...COMMENT_COMMANDS,
  ...DECISION_COMMANDS,
  ...DIAGRAM_COMMANDS,
  ...ELEMENT_COMMANDS,
  ...EVALUATION_COMMANDS,
  ...GROUP_COMMANDS,
  ...MEMBER_COMMANDS,
  ...OPERATING_MODEL_COMMANDS,
  ...PLAN_COMMANDS,
  ...POSTER_COMMANDS,
  ...PRINCIPLE_COMMANDS,
  ...PROJECT_COMMANDS,
  ...RELATION_COMMANDS,
  ...ROUTE_COMMANDS,
})

export function rowOf(rows: CommandTable, type: unknown): CommandRow | undefined {
  return typeof type === 'string' && Object.hasOwn(rows, type) ? rows[type] : undefined
}

/** Whether the command carries what its row goes on to read. */
export function isReadable(row: CommandRow, command: Command): boolean {
  return Object.entries(row.carries).every(([field, holds]) => holds === true || holds(command[field]))
}
