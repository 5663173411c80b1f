import type { Command } from '../commands/command.ts'
import type { ActivityLine } from '../history/activityLine.ts'
import { summariseCommands } from '../history/summariseCommands.ts'
import { fromArrays } from '../kinds/workingModel.ts'
import { isScopeStep } from '../scopes/scopeSteps.ts'

/** Holds nothing, so that only what the commands carry can name things. */
const NO_MODEL = fromArrays({ name: '', elements: [], relations: [], diagrams: [] })

/** Tells what steps were that no session remembers. */
export function stepsSummary(commands: readonly Command[]): ActivityLine {
  const ofModel = commands.filter((command) => !isScopeStep(command))
  if (ofModel.length === 0) return { key: 'activity.projectSettings' }
  try {
    return summariseCommands(ofModel, NO_MODEL)
  } catch {
    return { key: 'work.refusedChange' }
  }
}
