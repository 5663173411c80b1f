import type { Command } from '#renderer/model/commands/command.ts'
import { plainCommands } from '#renderer/model/commands/plainFamily.ts'
import { assignmentsOf, type Model } from '#renderer/model/kinds/workingModel.ts'
import { same } from '#renderer/model/lists/sameData.ts'

import type { OperatingException } from '../exceptions/operatingException.ts'

/** Takes the line out of a scope as that stands when it is written: others may have added lines since it was read. */
export function backToTheModel(row: OperatingException): ((model: Model) => readonly Command[]) | undefined {
  if (row.on === 'unit') {
    return (model) => {
      const lines = model.elements.get(row.unitId)?.reportingLines
      const left = lines?.filter((line) => !same(line, row.line))
      if (!left || left.length === lines?.length) return []
      const patch = { reportingLines: left.length > 0 ? left : undefined }
      return [{ type: 'element.update', id: row.unitId, patch }]
    }
  }
  if (row.on !== 'holder') return undefined
  return (model) => {
    const lines = assignmentsOf(model).get(row.assignmentId)?.reportsTo
    const left = lines?.filter((line) => !same(line, row.line))
    if (!left || left.length === lines?.length) return []
    const patch = { reportsTo: left.length > 0 ? left : undefined }
    return [plainCommands('assignments').update(row.assignmentId, patch)]
  }
}
