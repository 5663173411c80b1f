/*
 * Turns choices about a board into edits with a single `diagram.update` command, or into undefined
 * where the choice already holds, so that no empty step arises.
 */
import type { StepFields } from '#renderer/model/commands/command.ts'
import type { Patch } from '#renderer/model/commands/recordChanges.ts'
import type { DiagramDefinition, StoredDiagram } from '#renderer/model/kinds/diagram.ts'

import type { BoardEdit, OpenBoard } from './boardEdit.ts'

type OnBoard = Pick<OpenBoard, 'diagram'>

/** Steps through the days of a board are undone as one. */
export function setAsOf({ diagram }: OnBoard, asOf?: string): BoardEdit | undefined {
  if (diagram.asOf === asOf) return undefined
  // The key carries the id of the board, so steps on two boards are not merged under one key.
  return updates(diagram, { asOf }, { coalesce: `asOf:${diagram.id}` })
}

/**
 * An absent flag counts as false: switching it off on a board that never had it yields no edit,
 * switching it on does.
 */
export function setAutoRoute({ diagram }: OnBoard, autoRoute: boolean): BoardEdit | undefined {
  return (diagram.autoRoute ?? false) === autoRoute ? undefined : updates(diagram, { autoRoute }, BESIDE_UNDO)
}

export function setShowDeployment({ diagram }: OnBoard, showDeployment: boolean): BoardEdit | undefined {
  if ((diagram.showDeployment ?? false) === showDeployment) return undefined
  return updates(diagram, { showDeployment }, BESIDE_UNDO)
}

export function setColourBy({ diagram }: OnBoard, colourBy?: string): BoardEdit | undefined {
  return diagram.colourBy === colourBy ? undefined : updates(diagram, { colourBy }, BESIDE_UNDO)
}

/** How a board is looked at is no work that somebody would want to take back. */
const BESIDE_UNDO: StepFields = { undoable: false }

function updates({ id }: StoredDiagram, patch: Patch<DiagramDefinition>, step: StepFields): BoardEdit {
  return { commands: [{ type: 'diagram.update', id, patch }], step }
}
