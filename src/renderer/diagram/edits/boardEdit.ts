import type { Command, StepFields } from '#renderer/model/commands/command.ts'
import type { StoredDiagram } from '#renderer/model/kinds/diagram.ts'
import type { StoredModel } from '#renderer/model/kinds/workingModel.ts'
import type { IdPolicy } from '#renderer/model/lists/ids.ts'

import type { BoardSelection } from './boardSelection.ts'

/** The board that a person works on, in the model as the change before left it. */
export interface OpenBoard {
  readonly model: StoredModel
  readonly diagram: StoredDiagram
  readonly ids: IdPolicy
}

/** What one gesture changes: all of it lands as one undo step, or none. An edit with nothing to do is no edit. */
export interface BoardEdit {
  readonly commands: readonly Command[]
  readonly step?: StepFields
  /** Things moved, came or went, so the canvas has to read their places and lead lines anew. */
  readonly movesThings?: boolean
  /** What is selected afterwards; absent leaves the selection alone. */
  readonly selection?: BoardSelection
}
