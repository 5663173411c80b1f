import type { StoredDiagram } from '#renderer/model/kinds/diagram.ts'
import type { StoredModel } from '#renderer/model/kinds/workingModel.ts'

import type { BoardInputs } from './boardItems.ts'

const NONE: ReadonlySet<string> = new Set()

/** To build the cards and lines of a board on a day only to read what it draws. */
export function inputsToRead(
  model: StoredModel,
  diagram: StoredDiagram,
  asOfDay: string | undefined,
): BoardInputs {
  return {
    model,
    diagram,
    asOfDay,
    readOnly: true,
    selectedElementIds: NONE,
    selectedConnectionIds: NONE,
    showLifecycle: false,
  }
}
