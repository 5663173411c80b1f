import type { Command } from '../commands/command.ts'
import type { Relation } from '../kinds/relation.ts'
import type { Model } from '../kinds/workingModel.ts'
import { isPlainRecord } from '../lists/plainData.ts'
import type { ActivityLine } from './activityLine.ts'
import { lineOfLead } from './leadLines.ts'
import { operatingLine } from './operatingLines.ts'
import { plainLine } from './plainLines.ts'
import { EMPTY_LINE, elementName, type NameElsewhere, nameValue, type StepTold } from './stepTold.ts'

/** Tells in one line what a step did: a text key and values, so that everybody reads it in their own language. */
export function summariseCommands(
  commands: readonly Command[],
  before: Model,
  nameElsewhere?: NameElsewhere,
): ActivityLine {
  const said = commands.map((command) => saidLine(command)).find((line) => line)
  if (said) return said

  const all = flattened(commands)
  const [lead] = all
  if (!lead) return EMPTY_LINE
  const step: StepTold = { lead, all, before, nameElsewhere }
  return usesLine(step) ?? plainLine(step) ?? lineOfLead(step) ?? operatingLine(step) ?? EMPTY_LINE
}

/** A step that a whole restore or a choice between two versions made says so itself. */
function saidLine({ type, said, restored }: Command): ActivityLine | undefined {
  if (isPlainRecord(said) && said.key === 'hosted.activity.keptOver') {
    return { key: said.key, ...nameValue(said.name) }
  }
  if (type !== 'restore' || !isPlainRecord(restored)) return undefined
  const key = RESTORED.get(restored.what)
  if (!key) return undefined
  const { asOf } = restored
  return { key, ...nameValue(restored.name), ...(typeof asOf === 'string' && { asOf }) }
}

const RESTORED = new Map<unknown, string>([
  ['agentRun', 'activity.agentRunPutBack'],
  ['decision', 'activity.decisionRestored'],
  ['description', 'activity.descriptionRestored'],
  ['diagram', 'activity.diagramRestored'],
  ['project', 'activity.scopeRestored'],
])

function flattened(commands: readonly Command[]): Command[] {
  return commands.flatMap((command) =>
    command.type === 'transaction' ? flattened(command.commands as readonly Command[]) : [command],
  )
}

/** One application was given other platforms or services to use, whatever had to be made for that. */
function usesLine({ all, before }: StepTold): ActivityLine | undefined {
  const changes = all.filter(({ type }) => type !== 'element.create')
  const rows = changes.map((command) => {
    if (command.type === 'relation.create') return command.relation as Relation
    return command.type === 'relation.delete' ? before.relations.get(command.id as string) : undefined
  })
  const source = rows[0]?.sourceId
  if (source === undefined || !rows.every((row) => row?.type === 'uses' && row.sourceId === source)) {
    return undefined
  }
  const key = rows.length === 1 ? 'activity.usesSetOne' : 'activity.usesSet'
  return { key, name: elementName(before, source) ?? source, count: rows.length }
}
